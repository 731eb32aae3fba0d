namespace Ostrelle.Game.Tests;

/// <summary>
/// Someone who can't wait: he presses everything twice, hits Escape in the middle of it, kicks as soon as he may and closes
/// the window whenever he likes. The game always has to leave him something to do, and what he owns.
/// </summary>
public sealed class RestlessPlayerTests : FlowTest
{
    private const int Acts = 100;

    /// <summary>With kicks, with points, against the clock, and of two rounds.</summary>
    private static readonly int[] levels = [0, 2, 7, 9];

    /// <summary>So often he presses anything before he does what a lesson asks for.</summary>
    private const int Defiance = 6;

    /// <summary>So many seconds may pass without anything to press or to kick.</summary>
    private const float Patience = 20;

    private readonly List<string> story = [];
    private Random chance;
    private ScriptedInput input;
    private (string Name, int Acts) lesson;

    private static bool CanKick => Choices.Ball is not null;

    private static bool IsFreeAtMenu => IsAtMenu && UiMainMenu.Instance.isShown && UiMainMenu.Instance.isInteractive && !GuiManager.pProcessing && !ZVUI.pCurrentExclusiveUI;

    private static (int, int) Money => (UserData.pInstance.SoftCurrency, UserData.pInstance.HardCurrency);

    [Theory]
    [InlineData("level", true, 13)]
    [InlineData("level", false, 2)]
    [InlineData("blitz", true, 3)]
    [InlineData("cards", true, 4)]
    [InlineData("cards", false, 5)]
    [InlineData("free kick", true, 6)]
    [InlineData("locker room", false, 11)]
    [InlineData("lessons", true, 19)]
    [InlineData("lessons", true, 192)]
    [InlineData("anywhere", true, 1)]
    public void Never_stands_still_and_loses_nothing(string mode, bool isOnline, int seed)
    {
        chance = new Random(seed);
        Begin(isOnline, mode == "lessons");
        UserData.pInstance.AddHardCurrency(500);
        if (mode == "anywhere") (UserData.pInstance.SoftCurrency, UserData.pInstance.TotalMedals) = (5000, 200);
        for (var act = 0; act < Acts; act++)
        {
            if (IsFreeAtMenu && mode is not ("lessons" or "anywhere")) Enter(mode);
            else if (!Obeys()) Act();
            var pause = chance.NextSingle() * 1.5f;
            WaitUntil(waited => Application.HasQuit || (waited > pause && (CanKick || IsFreeAtMenu || Choices.FindButtons().Count > 0)));
            if (!Application.HasQuit) continue;
            var money = Money;
            Begin(isOnline, mode == "lessons");
            Assert.True(money == Money, $"He had {money} and has {Money}.\n{Tell()}");
        }
        Assert.True(!Logged.Exists(static l => l.Kind == LogKind.Exception), Tell());
    }

    /// <param name="isTaught">He has played one match and is led through all the rest.</param>
    private void Begin(bool isOnline, bool isTaught)
    {
        Launch("", () =>
        {
            Clock.Device = Wall;
            ReachabilityVerifier.ForcedStatus = isOnline ? ReachabilityStatus.NetVerified : ReachabilityStatus.Offline;
            if (!isTaught || Preferences.Has("PMSAFB")) return;
            Preferences.Set("PMSAFB", 1);
            MakeVeteran();
        }, isTaught);
        input = ScriptedInput.Install();
        if (isTaught) ComeInAsGuest();
        PlayUntil(static () => IsAtMenu, 10);
        GameDataConfig.SetBool("EnableCutscene", false);
    }

    private void Enter(string mode)
    {
        story.Add("enters " + mode);
        PlayerIOManager.Energy.AddEnergy(20, clamp: true);
        switch (mode)
        {
            case "level": SinglePlayerLogic.PlayLevel(levels[chance.Next(levels.Length)]); break;
            case "blitz": GraskFSM.pInstance.ChangeState(States.BlitzPreMatch); break;
            case "cards": UiMainMenu.Instance.HandleOnMiniGameClicked(); break;
            case "free kick":
                FreeKickManager.pIsMiniGame = false;
                FreeKickManager.Instance.InitializeFreeKick();
                break;
            default: GraskFSM.pInstance.ChangeState(States.LockerRoom); break;
        }
    }

    /// <summary>Whatever he has pressed before, the way that a lesson shows must be open.</summary>
    private bool Obeys()
    {
        var name = TutorialManager.GetActiveTutorialName();
        lesson = (name, name == lesson.Name ? lesson.Acts + 1 : 0);
        if (lesson.Acts < Defiance || Choices.Lesson is not { } place) return false;
        story.Add("does what he is told: " + name);
        input.Tap(place);
        StepSeconds(1);
        Assert.True(lesson.Acts < 2 * Defiance, "The lesson can't be done.\n" + Tell());
        return true;
    }

    private void Act()
    {
        var (roll, buttons) = (chance.Next(100), Choices.FindButtons());
        if (roll < 3)
        {
            story.Add("closes the window");
            Application.Quit();
        }
        else if (roll < 18)
        {
            story.Add("Escape");
            input.Hit(Key.Escape);
            if (roll < 8) input.Hit(Key.Escape);
        }
        else if (CanKick && (roll < 70 || buttons.Count == 0)) Kick();
        else if (buttons.Count > 0)
        {
            var (button, place) = buttons[chance.Next(buttons.Count)];
            story.Add("presses " + button.Path);
            input.Tap(place).Wait(4).Tap(place);
        }
    }

    private void Kick()
    {
        story.Add("kicks");
        var start = Choices.Ball.Value;
        input.Press(start).Move(start + new Vector2(chance.NextSingle() * 0.6f - 0.3f, 0.5f) * Screen.Size, 12).Release();
    }

    private void WaitUntil(Predicate<float> isOver)
    {
        for (var waited = 0f; !isOver(waited); waited += 6 * FrameTime)
        {
            Assert.True(waited < Patience, "Nothing can be done any more.\n" + Tell());
            Wall.Now += TimeSpan.FromSeconds(6 * FrameTime);
            for (var frame = 0; frame < 6 && !Application.HasQuit; frame++) Step();
        }
    }

    private string Tell() => string.Join('\n', story.TakeLast(25)) + "\n\n"
        + string.Join('\n', Logged.Where(static l => l.Kind == LogKind.Exception).Select(static l => l.Text).Take(3)) + $"\nstate {GraskFSM.pInstance.current.name}";
}
