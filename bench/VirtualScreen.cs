using System.Diagnostics;

namespace Ostrelle.Bench;

/// <summary>Figures that draw need a screen: where there is none, the program runs again on a virtual one.</summary>
internal static class VirtualScreen
{
    public static bool IsNeeded => OperatingSystem.IsLinux()
        && string.IsNullOrEmpty(Environment.GetEnvironmentVariable("DISPLAY") + Environment.GetEnvironmentVariable("WAYLAND_DISPLAY"));

    public static int RunAgain(string[] arguments)
    {
        using var process = Process.Start("xvfb-run", ["-a", "-s", "-screen 0 1280x1024x24", Environment.ProcessPath!, .. arguments]);
        process.WaitForExit();
        return process.ExitCode;
    }
}
