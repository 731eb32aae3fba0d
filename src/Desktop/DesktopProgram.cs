using System.Diagnostics;

namespace Ostrelle.Desktop;

/// <summary>Opens the window and runs the frame loop until the player leaves or the picture is taken.</summary>
internal sealed class DesktopProgram(CommandLine line)
{
    private const float CaptureStep = 1f / 60;

    public int Run()
    {
        if (line.WantsHelp)
        {
            Console.WriteLine(CommandLine.Usage);
            return 0;
        }
        if (line.Error is not null)
        {
            Console.Error.WriteLine(line.Error + "\n" + CommandLine.Usage);
            return 2;
        }
        GameCulture.Install();
        Log.ListenToCrashes();
        UserFolder.Enter(line.Png is null ? null : Path.Combine(Path.GetTempPath(), "ostrelle-pictures"));
        ComponentTypes.Register(typeof(Startup).Assembly);
        Showcase.Define(line.Clips);
        if (line.Screen is not null) Scenes.Define("screen", () => ScreenScene.Build(line.Screen));
        var scene = line.Scene ?? "blank";
        if (!Scenes.IsDefined(scene))
        {
            Console.Error.WriteLine($"There is no scene '{scene}'.");
            return 2;
        }
        using var window = GameWindow.Open("Ostrelle", line.Width, line.Height, hidden: line.Png is not null);
        Scenes.Load(scene);
        if (line.Png is null) Play(window);
        else TakePicture(window, line.Png);
        return 0;
    }

    private static void Play(GameWindow window)
    {
        var pacer = new FramePacer();
        while (!window.ShouldClose && !Application.HasQuit)
        {
            var delta = pacer.Next(Clock.TargetFrameRate, window.RefreshRate);
            if (!window.BeginFrame())
            {
                GameWindow.Rest();
                continue;
            }
            Step(delta);
            window.Present();
        }
        Application.Quit();
    }

    /// <summary>The scene is loaded at the end of the first frame, so the second is the first that shows it.</summary>
    private static void Step(float delta)
    {
        FrameLoop.Step(delta);
        if (Clock.Frame == 2) Log.Message($"First frame after {(DateTime.Now - Process.GetCurrentProcess().StartTime).TotalMilliseconds:0} ms");
    }

    private void TakePicture(GameWindow window, string file)
    {
        var frames = 2 + (int)(line.Seconds / CaptureStep);
        for (var i = 0; i < frames; i++) Step(CaptureStep);
        File.WriteAllBytes(file, Picture.EncodePng(window.Capture()));
    }
}
