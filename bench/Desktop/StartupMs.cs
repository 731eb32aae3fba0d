using System.Diagnostics;
using System.Reflection;

namespace Ostrelle.Bench;

/// <summary>From the start of the process to the first frame that shows a scene, as the program itself tells it.</summary>
internal sealed class StartupMs : Figure
{
    private const string Line = "First frame after ";

    public override string Name => "startup-ms";

    public override double Aim => 1500;

    public override double Measure() => Enumerable.Range(0, 3).Min(static _ => Start());

    private static double Start()
    {
        var program = Assembly.GetExecutingAssembly().GetCustomAttributes<AssemblyMetadataAttribute>().First(static a => a.Key == "Program").Value!;
        var picture = Path.GetTempFileName();
        string[] command = [program, "--png", picture, "--seconds", "0"];
        if (OperatingSystem.IsLinux() && Environment.GetEnvironmentVariable("DISPLAY") is null or "")
            command = ["xvfb-run", "-a", "-s", "-screen 0 1280x1024x24", .. command];
        using var process = Process.Start(new ProcessStartInfo(command[0], command[1..]) { RedirectStandardOutput = true })!;
        var said = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        File.Delete(picture);
        var start = said.IndexOf(Line, StringComparison.Ordinal);
        if (start < 0) throw new InvalidOperationException($"the game showed no frame: {said.Trim()}");
        return double.Parse(said.AsSpan(start + Line.Length, said.IndexOf(" ms", start, StringComparison.Ordinal) - start - Line.Length));
    }
}
