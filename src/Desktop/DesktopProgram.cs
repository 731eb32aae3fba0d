using System.Diagnostics;
using System.Runtime.InteropServices;

namespace Ostrelle.Desktop;

/// <summary>
/// Opens the window and runs the frame loop until the player leaves or the picture is taken. It shows the game itself, or
/// one scene that a developer wants to see.
/// </summary>
internal sealed class DesktopProgram(CommandLine line)
{
    private const float CaptureStep = 1f / 60;
    private const int LoadingRate = 250;

    /// <summary>For how many seconds a picture waits until there is something to see.</summary>
    private const float BlankTime = 30;

    /// <summary>A terminal that is closed says so twice: the second time must not break off what comes after the farewell.</summary>
    private static PosixSignalRegistration? hangUp;

    /// <summary>There is nothing else to see.</summary>
    private static bool IsLoading => ResourceManager.IsCovered && GuiPanel._ExclusiveCount == 0;

    /// <summary>Behind a loading screen, the game's steps wait neither for the next picture nor for the monitor.</summary>
    private static float FrameRate => IsLoading ? LoadingRate : Clock.Pace;

    public int Run()
    {
        if (line.WantsHelp)
        {
            Console.WriteLine(CommandLine.Usage);
            return 0;
        }
        if (line.Error is not null) return Fail(2, line.Error + "\n" + CommandLine.Usage);
        GameCulture.Install();
        Log.ListenToCrashes();
        using var claim = line.IsPlayed ? FolderClaim.Take(line.Folder) : null;
        if (line.IsPlayed && claim is null)
        {
            Console.WriteLine(ProgramTexts.Get("runs_already"));
            return 0;
        }
        UserFolder.Enter(line.Folder);
        if (line.IsPlayed) RunLog.Begin(Path.Combine(UserFolder.Home, "logs"));
        Preferences.Set("Language", line.ChooseLanguage(Preferences.GetText("Language")));
        var exitCode = Show(claim);
        UserFolder.Leave();
        return exitCode;
    }

    private int Show(FolderClaim? claim)
    {
        var hasErrors = false;
        Log.Written.Add((_, _, kind) => hasErrors |= kind == LogKind.Error);
        // The game gets ready while the window opens: each takes a quarter of a second.
        var preparing = Task.Run(Prepare);
        using var window = GameWindow.Open("Ostrelle", line.Width, line.Height, hidden: line.Png is not null, out var problem);
        using var ownService = preparing.GetAwaiter().GetResult();
        if (line.Scene is not null && !Scenes.IsDefined(line.Scene)) return Fail(2, $"There is no scene '{line.Scene}', but {Showcase.ListNames()}.");
        if (window is null) return Fail(1, string.Format(ProgramTexts.Get("no_graphics"), problem));
        if (BuiltIn.Get<Texture>("Icon") is { } icon) window.SetIcon(icon);
        if (line.Png is not null) ownService?.Wait();
        if (line.Scene is not null) Scenes.Load(line.Scene);

        // The scene takes over at the end of a frame: this first one has nothing to show.
        FrameLoop.Step(0);
        if (Scenes.Current.Length == 0) return Fail(1, ProgramTexts.Get("data_missing"));
        var visit = line.Level > 0 || line.State.Length > 0 ? Visit.Begin(line.Level, line.State, kicks: line.Png is not null) : null;
        // Who goes straight somewhere, or wants a picture of the menu, needs no lessons.
        TutorialManager.Teaches = !visit && line.Png is null;
        // A screen with a mistake in it may look right, or like nothing at all.
        if (line.Png is not null) return TakePicture(window, line.Png, visit) && !(hasErrors && line.Screen is not null) ? 0 : 1;
        Play(window, claim, ownService);
        // As long as the folder is this run's own.
        RunLog.End();
        return 0;
    }

    private static int Fail(int exitCode, string reason)
    {
        Terminal.Complain(reason);
        return exitCode;
    }

    /// <summary>All that needs no window yet.</summary>
    /// <returns>The service that this run has to itself, if it is to have one.</returns>
    private OwnService? Prepare()
    {
        Startup.Prepare();
        Rendering.Expect();
        if (line.Scene is not null)
        {
            Showcase.Define(line.Scene, line.Clips, line.Png is not null);
            if (line.Screen is not null) Scenes.Define("screen", () => ScreenScene.Build(line.Screen));
            return null;
        }
        Startup.ReadAhead();
        var address = line.IsOffline ? "" : line.Service ?? ProductSettings.pInstance._ServiceAddress;
        var ownService = !line.IsOffline && address.Length == 0 ? new OwnService() : null;
        if (ownService is not null) RoomNetwork.Route = ownService.Rooms;
        Startup.Begin(ownService?.Address ?? address, line.IsPractice ? "Practice" : null);
        return ownService;
    }

    private void Play(GameWindow window, FolderClaim? claim, OwnService? service)
    {
        var isOver = false;
        using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
        using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
        hangUp = PosixSignalRegistration.Create(PosixSignal.SIGHUP, End);
        var pacer = new FramePacer();
        var teller = line.Tells ? new Teller(window) : null;
        while (!isOver && !window.ShouldClose && !Application.HasQuit)
        {
            if (claim?.IsCalled() == true) window.ComeForward();
            window.Hurries = IsLoading;
            FollowMonitor(window);
            var delta = pacer.Next(line.FrameRate > 0 ? line.FrameRate : FrameRate, window.Pace);
            if (!window.BeginFrame(delta))
            {
                window.Rest();
                continue;
            }
            service?.Follow();
            Step(delta);
            window.Present();
            teller?.Follow();
        }
        Application.Quit();

        // A system that shuts down gets the same farewell as the window's X, and so does a terminal that is closed. Whoever asks again
        // doesn't wait for it, but a terminal says everything twice.
        void End(PosixSignalContext signal) => (signal.Cancel, isOver) = (!isOver || signal.Signal == PosixSignal.SIGHUP, true);
    }

    /// <summary>Motion is even where each frame stays on the monitor for equally long. A processor that draws has no time for more frames.</summary>
    private void FollowMonitor(GameWindow window)
    {
        var rate = line.FrameRate > 0 || IsLoading || Clock.IsRateExact || Quality.IsDrawnByProcessor ? 0 : window.RefreshRate;
        window.PicturesPerFrame = rate > 0 ? FramePacer.CountPictures(rate, Clock.TargetFrameRate) : 1;
        Clock.Pace = rate / window.PicturesPerFrame;
    }

    private static void Step(float delta)
    {
        FrameLoop.Step(delta);
        StartReport.Follow();
    }

    /// <summary>A single scene runs as fast as it can, and so does what is visited; the game itself keeps to real time, for it waits for its service.</summary>
    private bool TakePicture(GameWindow window, string file, Visit? visit)
    {
        var (pacer, keepsTime) = (new FramePacer(), line.Scene is null && !visit);
        window.Hurries = true;
        while (visit && !visit!.HasBegun) Step(pacer.Next(FrameRate, 0));
        void Advance() => Step(keepsTime ? pacer.Next(FrameRate, 0) : CaptureStep);
        var start = visit ? Clock.PreciseRealTime : 0;
        var film = new FilmStrip();
        if (line.Pointer is var (x, y)) ScriptedInput.Install().Move(new(x, Screen.Height - y));
        for (var moment = 0; moment < line.Moments; moment++)
        {
            var time = line.Moments == 1 ? line.Seconds : Maths.Lerp(line.Start, line.Seconds, moment / (line.Moments - 1f));
            while (Clock.Frame < 2 || Clock.PreciseRealTime < start + time) Advance();
            // A busy machine may not have got as far as to draw something, or all of it: then the time begins with what there is to see.
            for (var waiting = Stopwatch.StartNew(); moment == 0 && (GuiManager.IsOpening || IsBlank(window.Capture())); start = Clock.PreciseRealTime)
            {
                if (waiting.Elapsed.TotalSeconds > BlankTime)
                {
                    Terminal.Complain("There is no picture: nothing has been drawn.");
                    return false;
                }
                Advance();
            }
            while (Clock.PreciseRealTime < start + time) Advance();
            film.Add(window.Capture());
        }
        try
        {
            film.Save(file, line.Seconds - line.Start);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Terminal.Complain($"The picture can't be saved: {e.Message}");
            return false;
        }
    }

    private static bool IsBlank(Texture picture)
    {
        var pixels = picture.Pixels.AsSpan();
        return pixels[4..].SequenceEqual(pixels[..^4]);
    }
}
