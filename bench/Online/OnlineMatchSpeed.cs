using System.Diagnostics;
using System.Globalization;
using System.Reflection;

namespace Ostrelle.Bench;

/// <summary>
/// How many times faster than in reality two whole games play a match against each other. Both run in one process of the tests,
/// which know how to keep several games apart.
/// </summary>
internal sealed class OnlineMatchSpeed : Figure
{
    public override string Name => "online-match-speed";

    public override double Aim => 200;

    public override double Measure()
    {
        var tests = typeof(OnlineMatchSpeed).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(static data => data.Key == "GameTests").Value!;
        using var run = Process.Start(new ProcessStartInfo("dotnet", [tests, "match-speed"]) { RedirectStandardOutput = true })!;
        var output = run.StandardOutput.ReadToEnd().Trim();
        run.WaitForExit();
        return double.Parse(output[(output.LastIndexOf('\n') + 1)..], CultureInfo.InvariantCulture);
    }
}
