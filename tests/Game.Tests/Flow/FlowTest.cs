using Ostrelle.Engine.Tests;

namespace Ostrelle.Game.Tests;

/// <summary>Plays the whole game without a window, from its first scene, in a player's folder that outlives restarts.</summary>
[Collection(TestQueue.Long)]
public abstract class FlowTest : GameTest
{
    private readonly string home = Environment.CurrentDirectory;

    protected string Folder { get; } = Directory.CreateTempSubdirectory("ostrelle-").FullName;

    protected static bool IsAtMenu =>
        GraskFSM.pInstance && GraskFSM.pInstance.current.name == States.MainMenu && UiMainMenu.HasInstance() && !Scenes.FindFirst<UiLoadingScreen>();

    /// <summary>The clock on the wall for tests that give it to the game: rooms and matches go by it.</summary>
    private protected HandClock Wall { get; } = new();

    /// <summary>All cities stand, and nothing covers them.</summary>
    protected static bool IsAtMap =>
        GraskFSM.pInstance.current.name == States.CareerMap && CareerMap.MapSlots.Count == CareerMap.LevelCount && !GuiManager.pProcessing;

    public override void Dispose()
    {
        Preferences.File = null;
        Environment.CurrentDirectory = home;
        Directory.Delete(Folder, recursive: true);
        base.Dispose();
    }

    /// <summary>Starts the game, anew if it is running; <paramref name="prepare"/> comes between.</summary>
    /// <param name="teaches">A new player is taken by the hand before he sees the menu.</param>
    protected void Launch(string service, Action prepare = null, bool teaches = false)
    {
        Restart();
        Transfer.ReadsInPlace = true;
        TutorialManager.Teaches = teaches;
        prepare?.Invoke();
        Startup.Begin(service);
    }

    /// <summary>For a start without the first lessons on the pitch.</summary>
    protected static void MakeVeteran(int sessions = 1)
    {
        var user = UserData.Load();
        (user.CustomData["FirstLaunch"], user.CustomData["RestartBasicTutorials"], user.SessionCount) = (133, 1, sessions);
        UserData.SaveLocal();
    }

    /// <summary>Who knows the game is asked how to log in, unless he has connected an account.</summary>
    protected void ComeInAsGuest()
    {
        PlayUntil(static () => IsAtMenu || Scenes.FindFirst<HomeLogic>() is { } home && home && home._LoginUI.isInteractive, 20);
        if (!IsAtMenu) Scenes.FindFirst<HomeLogic>().OnClickGuestPlay();
    }

    /// <summary>Leaves of the last run only what it has written down, and a window of the same shape.</summary>
    protected void Restart()
    {
        var (width, height) = (Screen.Width, Screen.Height);
        Preferences.File = null;
        ClassState.Reset();
        (Screen.Width, Screen.Height) = (width, height);
        Log.ToConsole = false;
        Log.Written.Add((text, trace, kind) => Logged.Add((kind, text + trace)));
        UserFolder.Enter(Folder);
    }

    /// <summary>Lets the game's time run as fast as it can.</summary>
    protected void PlayUntil(Func<bool> isReached, float seconds)
    {
        for (var frame = 0; frame < seconds / FrameTime && !isReached(); frame++)
        {
            Wall.Now += TimeSpan.FromSeconds(FrameTime);
            Step();
        }
        Check(isReached);
    }

    /// <summary>Keeps to real time, so that a real service has the time that it would have.</summary>
    protected void PlayInRealTimeUntil(Func<bool> isReached)
    {
        CleanEngine.StepInRealTimeUntil(isReached);
        Check(isReached);
    }

    private void Check(Func<bool> isReached) =>
        Assert.True(isReached(), $"The game stands in '{Scenes.Current}'.\n{string.Join('\n', Logged.TakeLast(20).Select(l => l.Text))}");
}
