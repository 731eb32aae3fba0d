using System.Diagnostics;
using System.Reflection;

namespace Ostrelle.Engine.Tests;

/// <summary>
/// What every test of engine and game begins with: first values in all classes, the same chances, an empty folder
/// for the player's files and local files that are there by the next frame.
/// </summary>
internal static class CleanEngine
{
    /// <summary>Once for each test program, before anything else runs.</summary>
    public static void Prepare(params ReadOnlySpan<Assembly> assemblies)
    {
        GameCulture.Install();
        var folder = Directory.CreateTempSubdirectory("ostrelle-tests-").FullName;
        Environment.CurrentDirectory = folder;
        AppDomain.CurrentDomain.ProcessExit += (_, _) => DeleteFolder(folder);
        ClassState.Capture(assemblies);
        foreach (var assembly in assemblies) ComponentTypes.Register(assembly);
    }

    public static void Reset()
    {
        // What workers of the last test have said is none of this one's business.
        Log.Deliver();
        ClassState.Reset();
        Chance.Seed(1);
        Transfer.ReadsInPlace = true;
        Files.DeleteFolder(Files.Data);
    }

    /// <summary>For what runs beside the frames. They keep to real time, so that nothing is given up early, and a busy machine has a minute.</summary>
    public static void StepInRealTimeUntil(Func<bool> isDone)
    {
        var start = Stopwatch.StartNew();
        for (var last = start.Elapsed; start.Elapsed.TotalSeconds < 60 && !isDone(); Thread.Sleep(1))
        {
            var now = start.Elapsed;
            FrameLoop.Step((float)(now - last).TotalSeconds);
            last = now;
        }
    }

    /// <summary>Windows doesn't delete the folder that a program stands in.</summary>
    private static void DeleteFolder(string folder)
    {
        Environment.CurrentDirectory = Path.GetTempPath();
        Directory.Delete(folder, recursive: true);
    }
}
