using System.Diagnostics;
using System.Reflection;
using System.Runtime.InteropServices;

namespace Ostrelle.Bench;

/// <summary>The game as players get it: compiled beforehand, it is in its menu sooner than a developer's build. It is made when a figure first needs it.</summary>
internal static class PublishedGame
{
    private static readonly Lazy<string> program = new(Publish);

    /// <summary>Starts it in a window; what it says can be read.</summary>
    public static Process Start(params string[] arguments) =>
        Process.Start(new ProcessStartInfo(program.Value, arguments) { RedirectStandardOutput = true })!;

    private static string Publish()
    {
        var project = Assembly.GetExecutingAssembly().GetCustomAttributes<AssemblyMetadataAttribute>().First(static a => a.Key == "Desktop").Value!;
        var folder = Path.Combine(AppContext.BaseDirectory, "game");
        using var process = Process.Start("dotnet", ["publish", project, "-c", "Release", "-v", "q", "-r", RuntimeInformation.RuntimeIdentifier, "-o", folder]);
        process.WaitForExit();
        if (process.ExitCode != 0) throw new InvalidOperationException("the game can't be published");
        return Path.Combine(folder, "Ostrelle");
    }
}
