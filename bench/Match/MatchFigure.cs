namespace Ostrelle.Bench;

/// <summary>Plays levels of the career from the main menu on, without a window.</summary>
internal abstract class MatchFigure : Figure
{
    protected const float Frame = 1 / 60f;

    /// <summary>
    /// In the processor's time, for frames take next to none of the game's while files are read beside them. On a busy machine this program may
    /// hardly get a turn for minutes.
    /// </summary>
    private static readonly TimeSpan patience = TimeSpan.FromSeconds(60);

    protected static ScenarioLogic Shots => Scenes.FindFirst<ScenarioLogic>()!;

    public override double Measure()
    {
        var folder = Directory.CreateTempSubdirectory("ostrelle-bench-").FullName;
        var home = Environment.CurrentDirectory;
        try
        {
            UserFolder.Enter(folder);
            // A new player would be led through his first shots before he sees the menu.
            TutorialManager.Teaches = false;
            // Frames without a picture take next to none: by the game's clock every file would be late, and count as damaged.
            GameDataConfig.OnReady.Add(static () => GameDataConfig.SetFloat("DafaultWaitTime", float.MaxValue));
            Startup.Begin("");
            // Behind the loading screen the levels may still be read.
            StepUntil(static () => UiMainMenu.HasInstance() && UiMainMenu.Instance.isShown && !Scenes.FindFirst<UiLoadingScreen>());
            return MeasureFromMenu();
        }
        finally
        {
            Preferences.File = null;
            Environment.CurrentDirectory = home;
            Directory.Delete(folder, recursive: true);
        }
    }

    protected abstract double MeasureFromMenu();

    protected static void StepUntil(Func<bool> isReached)
    {
        var end = Environment.CpuUsage.TotalTime + patience;
        while (!isReached())
        {
            if (Environment.CpuUsage.TotalTime > end) throw new InvalidOperationException("the match stands still");
            FrameLoop.Step(Frame);
        }
    }

    protected static void WaitForFlick() => StepUntil(static () => Shots && Shots.AcceptingSwipes);

    protected static void Kick(Vector3 target) => Shots.Get<FlickInterpreter>()!.OnKick.Raise(new KickData { isValid = true, worldTarget = target });
}
