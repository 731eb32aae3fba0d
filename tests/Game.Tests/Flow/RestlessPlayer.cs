/*
 * Plays the game with random input that a seed makes repeatable. Play starts the game and goes
 * through a fixed number of acts: it enters a mode from the free menu, follows a lesson or presses
 * something by chance, and then WaitUntil steps the frames until there is something to do again.
 * When the game has quit, Begin starts it anew and the money has to be the same. What was done is
 * collected in story, which Tell puts into the message of a failure. Subclasses can change frames,
 * pauses, presses and the check at the menu by overriding the virtual methods.
 */
namespace Ostrelle.Game.Tests;

/// <summary>
/// Someone who can't wait: he presses everything twice, hits Escape in the middle of it, kicks as soon as he may and closes
/// the window whenever he likes. The game always has to leave him something to do, and what he owns.
/// </summary>
public abstract class RestlessPlayer : FlowTest
{
    private const int Acts = 100;

    /// <summary>With kicks, with points, against the clock, and of two rounds.</summary>
    private static readonly int[] levels = [0, 2, 7, 9];

    /// <summary>Whoever goes from one to the other finds what the last one has left behind.</summary>
    private static readonly string[] visits = ["level", "next level", "map", "blitz", "cards"];

    /// <summary>So often he presses anything before he does what a lesson asks for.</summary>
    private const int Defiance = 6;

    /// <summary>So many seconds may pass without anything to press or to kick.</summary>
    private const float Patience = 20;

    private readonly List<string> story = [];
    /// <summary>
    /// Belongs to one launch; Begin installs a new one after each.
    /// </summary>
    private ScriptedInput input;
    /// <summary>
    /// The lesson seen last and how many acts it has lasted; Obeys keeps both.
    /// </summary>
    private (string Name, int Acts) lesson;

    /// <summary>
    /// Made in Play from the seed. A draw added or left out changes everything that follows, so a
    /// known seed then plays another game.
    /// </summary>
    protected Random Chance { get; private set; }

    /// <summary>
    /// Sets the length of a frame and that of a kick, and must be above zero.
    /// </summary>
    protected int FramesASecond { get; set; } = 60;

    protected static bool CanKick => Choices.Ball is not null;

    /// <summary>
    /// Being shown isn't enough: while something covers the menu or has it to itself, Enter would
    /// change the state beneath it.
    /// </summary>
    protected static bool IsFreeAtMenu => IsAtMenu && UiMainMenu.Instance.isShown && UiMainMenu.Instance.isInteractive && !GuiManager.pProcessing && !ZVUI.pCurrentExclusiveUI;

    private static (int, int) Money => (UserData.pInstance.SoftCurrency, UserData.pInstance.HardCurrency);

    protected void Play(string mode, bool isOnline, int seed)
    {
        Chance = new Random(seed);
        Begin(isOnline, mode == "lessons");
        UserData.pInstance.AddHardCurrency(500);
        // In this mode he isn't sent anywhere, so cash and medals have to open the ways that he
        // finds himself.
        if (mode == "anywhere") (UserData.pInstance.SoftCurrency, UserData.pInstance.TotalMedals) = (5000, 200);
        for (var act = 0; act < Acts; act++)
        {
            if (IsFreeAtMenu && mode is not ("lessons" or "anywhere")) Enter(mode);
            else if (!Obeys()) Act();
            var pause = ChoosePause();
            // Waits out the pause and then for something to press or kick; a closed game ends the
            // wait at once.
            WaitUntil(waited => Application.HasQuit || (waited > pause && (CanKick || IsFreeAtMenu || FindButtons().Count > 0)));
            if (!Application.HasQuit)
            {
                if (IsFreeAtMenu) CheckMenu();
                continue;
            }
            // Read from the closed game before Begin loads the profile again, as there would be
            // nothing to compare with afterwards.
            var money = Money;
            Begin(isOnline, mode == "lessons");
            Assert.True(money == Money, $"He had {money} and has {Money}.\n{Tell()}");
        }
        Assert.True(!Logged.Exists(static l => l.Kind == LogKind.Exception), Tell());
    }

    /// <summary>Seconds.</summary>
    protected virtual float NextFrame() => 1f / FramesASecond;

    protected virtual float ChoosePause() => Chance.NextSingle() * 1.5f;

    protected virtual void Press(List<(string Name, Vector2 Place)> buttons)
    {
        var (name, place) = buttons[Chance.Next(buttons.Count)];
        PressAt(name, place, 2, gap: 4);
    }

    protected void PressAt(string name, Vector2 place, int times, int gap)
    {
        story.Add($"presses {name} {times} times, every {gap} frames");
        for (var i = 0; i < times; i++) input.Tap(place).Wait(gap);
    }

    protected void PressEscape(int times = 1)
    {
        story.Add("Escape");
        for (var i = 0; i < times; i++) input.Hit(Key.Escape);
    }

    protected virtual void CheckMenu() { }

    protected virtual List<(string Name, Vector2 Place)> FindButtons() =>
        Choices.FindButtons().ConvertAll(static found => (found.Button.Path, found.Place));

    protected string Tell() => string.Join('\n', story.TakeLast(25)) + "\n\n"
        + string.Join('\n', Logged.Where(static l => l.Kind == LogKind.Exception).Select(static l => l.Text).Take(3))
        + $"\nstate {GraskFSM.pInstance.current.name}, {(GuiManager.pProcessing ? "covered" : "open")}, lesson '{TutorialManager.GetActiveTutorialName()}'";

    /// <param name="isTaught">He has played one match and is led through all the rest.</param>
    private void Begin(bool isOnline, bool isTaught)
    {
        Launch("", () =>
        {
            // Ties the game's device clock to the one that WaitUntil moves.
            Clock.Device = Wall;
            ReachabilityVerifier.ForcedStatus = isOnline ? ReachabilityStatus.NetVerified : ReachabilityStatus.Offline;
            // The key marks a veteran made by an earlier start; later ones must go on with his
            // progress instead of making him anew.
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
        if (mode == "in turn") mode = visits[Chance.Next(visits.Length)];
        story.Add("enters " + mode);
        // Enough energy for another match, so that a long run doesn't end for want of it.
        PlayerIOManager.Energy.AddEnergy(20, clamp: true);
        switch (mode)
        {
            case "level": SinglePlayerLogic.PlayLevel(levels[Chance.Next(levels.Length)]); break;
            case "map": GraskFSM.pInstance.ChangeState(States.CareerMap); break;
            case "next level":
                var won = UserData.pInstance.pCareerProgress;
                // Adds a won match at the next index, with 4 won the index 4, so that the map has
                // a step to lead him.
                UserData.pInstance.pCareerProgress = [.. won, new MatchInfo { index = won.Count, highScore = 300, matchBalls = [true, false, false] }];
                CareerMap.pMovePlayer = true;
                GraskFSM.pInstance.ChangeState(States.CareerMap);
                break;
            case "shop": UiShop.ShowUi("Store", ""); break;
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
        // Counts on while the lesson stays the same and begins at 0 with another.
        lesson = (name, name == lesson.Name ? lesson.Acts + 1 : 0);
        if (lesson.Acts < Defiance || Choices.Lesson is not { } place) return false;
        story.Add("does what he is told: " + name);
        input.Tap(place);
        StepSeconds(1);
        // With a Defiance of 6, acts 0 to 5 are left to chance and from the sixth on he taps where
        // the lesson points. If it is still there after the tap of act 12, it counts as stuck.
        Assert.True(lesson.Acts < 2 * Defiance, "The lesson can't be done.\n" + Tell());
        return true;
    }

    private void Act()
    {
        // Of 100 rolls 3 close the window, 5 hit Escape twice and 10 once. With a ball the next 52
        // kick and the last 30 press a button, or kick if there is none; without a ball all 82
        // press.
        var (roll, buttons) = (Chance.Next(100), FindButtons());
        if (roll < 3)
        {
            story.Add("closes the window");
            Application.Quit();
        }
        else if (roll < 18) PressEscape(roll < 8 ? 2 : 1);
        else if (CanKick && (roll < 70 || buttons.Count == 0)) Kick();
        else if (buttons.Count > 0) Press(buttons);
    }

    private void Kick()
    {
        story.Add("kicks");
        var start = Choices.Ball.Value;
        // Swipes half the screen's height along and up to 0.3 of its width to either side within a
        // fifth of a second, 12 frames at 60.
        input.Press(start).Move(start + new Vector2(Chance.NextSingle() * 0.6f - 0.3f, 0.5f) * Screen.Size, FramesASecond / 5).Release();
    }

    /// <summary>
    /// Asks the condition every six frames. After a quit no frame is stepped and the time stands
    /// still, so a condition has to be true then by itself.
    /// </summary>
    protected void WaitUntil(Predicate<float> isOver, float patience = Patience)
    {
        var waited = 0f;
        while (!isOver(waited))
        {
            Assert.True(waited < patience, "Nothing can be done any more.\n" + Tell());
            for (var frame = 0; frame < 6 && !Application.HasQuit; frame++)
            {
                var length = NextFrame();
                waited += length;
                // The wall clock goes the same length as the frame, so that timers on either clock
                // agree.
                Wall.Now += TimeSpan.FromSeconds(length);
                Step(1, length);
            }
        }
    }
}
