/*
 * Plays from the menu into a street level and checks the film, the shots, the sounds, the pause
 * menu and the way back. EnterFirstLevel does the common part and stops where its condition says,
 * either at the film or at the first shot that accepts a swipe. Leave and FlickWithTheMouse stand
 * in for the player's clicks and flicks. Two tests replace the static Rendering.Rehearser to see
 * or delay what is prepared for drawing, and set it back to null before their last checks.
 */
namespace Ostrelle.Game.Tests;

/// <summary>From the menu into a level of the street and back, with all that ships.</summary>
public sealed class LevelFlowTests : PlayedLevelTest
{
    private void EnterFirstLevel(Func<bool> hasCome)
    {
        Launch("");
        PlayUntil(() => IsAtMenu, 10);
        Shorten();
        SinglePlayerLogic.PlayLevel(KickLevel);
        PlayUntil(hasCome, 30);
    }

    [Fact]
    public void The_play_button_leads_into_the_stadium_and_a_result_back()
    {
        EnterFirstLevel(() => Shots && Shots.AcceptingSwipes);
        Assert.True(Camera.Main && Camera.Main.IsOn);
        Assert.True(ScoringSystem.GetMaxComboAllowed() > 1);
        FlickWithTheMouse();
        var shots = StageManager.matchStateData.ScenariosPerMatch;
        // Starts at 1 because the flick with the mouse has already used the first shot; a match of
        // 5 shots leaves 4 here.
        for (var i = 1; i < shots; i++)
        {
            PlayUntil(() => Shots.AcceptingSwipes, 20);
            // Raises the kick directly, without a gesture. The shots go wide to x = 8, so the
            // match ends in the panels of a failure.
            Shots.Get<FlickInterpreter>().OnKick.Raise(new KickData { isValid = true, worldTarget = new Vector3(8, 2, 0) });
            PlayUntil(() => Shots.IsOver, 10);
        }
        // The offer of more kicks comes first, and the result appears only after it has been
        // turned down.
        Leave<OutOfKicksPanel>(static offer => offer._GiveUpBtn);
        Leave<PostMatchFailPanel>(static result => result.mCloseBtn);
        PlayUntil(() => IsAtMap, 5);
        Assert.False(Camera.Main && Camera.Main.IsOn);
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    [Fact]
    public void A_film_goes_with_the_level_that_it_opens()
    {
        EnterFirstLevel(CutsceneManager.IsMovieAlive);
        GraskFSM.pInstance.ChangeState(States.CareerMap);
        PlayUntil(() => IsAtMap, 30);
        // Gives a film that outlived the change of state time to show itself.
        StepSeconds(5);
        Assert.False(CutsceneManager.IsMovieAlive());
    }

    /// <summary>It ran while its men were drawn out of sight: the menu was seen in its place.</summary>
    [Fact]
    public void A_slow_machine_shows_the_whole_film()
    {
        Launch("");
        PlayUntil(() => IsAtMenu, 10);
        var ready = new Queue<Action>();
        // Keeps the callbacks instead of calling them, which acts like a machine that is slow to
        // draw. The game goes on only when the test calls them.
        Rendering.Rehearser = (_, _, then) => ready.Enqueue(then);
        SinglePlayerLogic.PlayLevel(0);
        // The two preparations are held back for 1 and 9 seconds. A film that already ran in that
        // time would be past its first part below.
        foreach (var seconds in new[] { 1, 9 })
        {
            PlayUntil(() => ready.Count > 0, 30);
            StepSeconds(seconds);
            ready.Dequeue()();
        }
        Rendering.Rehearser = null;
        StepSeconds(2);
        // After 2 seconds the first part must still be on, and after 4 the second. Together they
        // show that the film began only when everything was ready.
        Assert.True(CutsceneManager.GetCurrentMovie<CutsceneMatchStart>());
        StepSeconds(2);
        Assert.True(CutsceneManager.GetCurrentMovie<CutSceneWarmup>());
    }

    /// <summary>The first shot with an item stood still until the item could be drawn.</summary>
    [Fact]
    public void What_hangs_in_a_levels_shots_is_made_ready_with_its_stadium()
    {
        const int levelOfItems = 3;
        Launch("");
        PlayUntil(() => IsAtMenu, 10);
        var isReady = false;
        Rendering.Rehearser = (_, hidden, then) =>
        {
            // Looks through inactive objects too and remembers a find across several calls, as
            // items may be in any one of them.
            isReady |= Array.Exists(hidden, static tree => tree && tree.GetInChildren<Collectibles>(includeInactive: true));
            // Called at once so that loading is not held up.
            then();
        };
        SinglePlayerLogic.PlayLevel(levelOfItems);
        PlayUntil(() => Shots && Shots.AcceptingSwipes, 30);
        Rendering.Rehearser = null;
        Assert.True(isReady);
    }

    /// <summary>Both were made and never connected.</summary>
    [Fact]
    public void A_clowns_steps_and_a_collected_item_are_heard()
    {
        const int levelOfItems = 3;
        Launch("");
        PlayUntil(() => IsAtMenu, 10);
        Mannequin.Instance.shoes = (Shoes)CatalogueManager.GetArticleByID("Clown_01_Shoes");
        var heard = new HashSet<string>();
        // Listens before the level starts so that the steps on the way to the first shot are
        // included.
        SoundSystem.Started.Add(source => heard.Add(source.Clip.Name));
        SinglePlayerLogic.PlayLevel(levelOfItems);
        PlayUntil(() => Shots && Shots.AcceptingSwipes, 30);
        Assert.Contains(heard, static name => name.StartsWith("ClownFootstep", StringComparison.Ordinal));
        // "ClownFootstep" does not begin with "Footstep", so this catches ordinary steps played
        // beside the clown's.
        Assert.DoesNotContain(heard, static name => name.StartsWith("Footstep", StringComparison.Ordinal));
        Scenes.FindFirst<Collectibles>().OnCollect();
        Assert.Contains("CollectItem", heard);
    }

    [Fact]
    public void The_back_key_ends_the_film_and_pauses_nothing()
    {
        EnterFirstLevel(CutsceneManager.IsMovieAlive);
        var input = ScriptedInput.Install();
        // Behind the cover it means nothing: a second press on "Play" ended a film that nobody had seen.
        Assert.True(GuiManager.pProcessing);
        input.Hit(Key.Escape);
        PlayUntil(static () => !GuiManager.pProcessing, 5);
        Assert.True(CutsceneManager.IsMovieAlive());
        input.Hit(Key.Escape);
        StepSeconds(0.2f);
        Assert.False(CutsceneManager.IsMovieAlive());
        Assert.False(Scenes.FindFirst<PauseMenu>() is { isShown: true });
    }

    /// <summary>The menu's evening flashed up before the film.</summary>
    [Fact]
    public void Who_begins_again_keeps_the_stadium_in_sight()
    {
        EnterFirstLevel(() => Shots && Shots.AcceptingSwipes);
        // The pause menu is inactive during play and would not be found otherwise.
        var menu = GuiManager.Instance.GetInChildren<PauseMenu>(includeInactive: true);
        menu.Show(true);
        StepSeconds(1);
        menu._RestartBtn.Object.Send("OnClick");
        var (camera, isSeen) = (Scenes.FindFirst<MatchLogic>().mainCamera, true);
        PlayUntil(() =>
        {
            // Checked on every poll until the film begins, so a single moment with the camera off
            // fails the test.
            isSeen &= camera.IsOn;
            return CutsceneManager.IsMovieAlive();
        }, 10);
        Assert.True(isSeen);
    }

    /// <summary>
    /// Waits for the panel, gives it a second to settle on either side of the click, and presses
    /// the button that the caller picks.
    /// </summary>
    private void Leave<T>(Func<T, Component> button) where T : GuiPanel
    {
        PlayUntil(static () => Scenes.FindFirst<T>() is { isShown: true }, 20);
        StepSeconds(1);
        button(Scenes.FindFirst<T>()).Object.Send("OnClick");
        StepSeconds(1);
    }

    /// <summary>No panel may lie in the finger's way.</summary>
    private void FlickWithTheMouse()
    {
        var input = ScriptedInput.Install();
        var ball = Camera.Main.WorldToViewport(Shots.player.GhostBallPosition);
        // Viewport coordinates run from 0 to 1, so multiplying by the screen's size gives pixels:
        // 0.5 of a width of 1000 is 500.
        var start = new Vector2(ball.X, ball.Y) * Screen.Size;
        StepSeconds(0.6f);
        // A level flick, 0.4 of the width and no height, must bring the advice to flick upwards
        // and no kick.
        input.Press(start).Move(start + new Vector2(0.4f, 0) * Screen.Size, 14).Release();
        var feedback = Scenes.FindFirst<ShotFeedbackPanel>();
        PlayUntil(() => feedback._Advice.Active, 2);
        Assert.Equal(Localization.Get("flick_up"), feedback._AdviceLabel.Text);
        StepSeconds(1);
        // The same start with half the screen's height added counts as a kick.
        input.Press(start).Move(start + new Vector2(0.35f, 0.5f) * Screen.Size, 14).Release();
        PlayUntil(static () => Shots.Kicked, 3);
        PlayUntil(static () => Shots.IsOver, 10);
    }
}
