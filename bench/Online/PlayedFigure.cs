using System.Diagnostics;
using System.Globalization;
using System.Reflection;

namespace Ostrelle.Bench;

/// <summary>What players measure whom the tests know how to simulate, in a process of their own.</summary>
/// <param name="tests">The name that the project gives to their program.</param>
internal abstract class PlayedFigure(string tests, params string[] question) : Figure
{
    public override double Measure()
    {
        var program = typeof(PlayedFigure).Assembly.GetCustomAttributes<AssemblyMetadataAttribute>().First(data => data.Key == tests).Value!;
        using var run = Process.Start(new ProcessStartInfo("dotnet", [program, .. question]) { RedirectStandardOutput = true })!;
        var output = run.StandardOutput.ReadToEnd().Trim();
        run.WaitForExit();
        return double.Parse(output[(output.LastIndexOf('\n') + 1)..], CultureInfo.InvariantCulture);
    }
}
