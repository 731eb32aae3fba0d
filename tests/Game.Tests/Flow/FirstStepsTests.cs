namespace Ostrelle.Game.Tests;

/// <summary>The first minutes of a new player, from the launch to the menu.</summary>
public sealed class FirstStepsTests : FlowTest
{
    /// <summary>After a miss the host says what to change.</summary>
    private const string Missed = "TutorialMissed";

    private readonly List<string> taught = [];

    private readonly Vendor vendor = new();

    private static ScenarioLogic Shots => Scenes.FindFirst<ScenarioLogic>();

    /// <summary>From his shots he comes straight into a match, and from there to the menu: if he has won, over a bag.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void He_is_greeted_scores_five_times_meets_a_bot_and_reaches_the_menu_for_good(bool wins)
    {
        Begin();
        Tap("TutorialWelcomeGuest");
        Shoot(isGoal: false);
        Assert.Equal(Missed, taught[^1]);
        Shoot(isGoal: true);
        Shoot(isGoal: true);
        PlayUntil(static () => TutorialManager.GetActiveTutorialName() == "TutorialIntroduceGoals", 30);
        Shoot(isGoal: true);
        Shoot(isGoal: false);
        Shoot(isGoal: true);
        Shoot(isGoal: true);
        Tap("TutorialvsBot");
        PlayFirstMatch(wins);
        PlayUntil(() => IsAtMenu, 20);
        Assert.Equal(wins, MenuLessons.HasWonFirstMatch);
        Assert.Equal(["TutorialWelcomeGuest", "TutorialSwipe", "TutorialCurl", "TutorialIntroduceGoals", "TutorialvsBot"], taught.Where(static lesson => lesson != Missed));
        Assert.False(GuiManager.Instance.tutorialPanel.isShown);
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
        var steps = ZVAnalyticEventsData.pInstance._Funnels[0]._Events.TakeWhile(static step => step != "match_15s_over").ToArray();
        Assert.Equal(22, steps.Length);
        Assert.Equal(steps, vendor.Reports.Intersect(steps));
        Assert.Equal(wins, vendor.Reports.Contains("bag_progression"));

        var first = BasicsTutorialFlowManager.GetFTUEMatchData();
        Assert.Equal((20, MatchData.Type.FTUE), (first.scenarios.Count, first.type));
        Assert.NotNull(BasicsTutorialFlowManager.GetBotTextureFor(BasicsTutorialFlowManager.GetRandomBotInfo()._BotName));

        Begin();
        ComeInAsGuest();
        PlayUntil(() => IsAtMenu, 20);
        Assert.DoesNotContain("TutorialWelcomeGuest", taught);
    }

    /// <summary>Closed in the middle, the game begins with the welcome again.</summary>
    [Fact]
    public void Who_leaves_early_begins_anew()
    {
        Begin();
        Tap("TutorialWelcomeGuest");
        Shoot(isGoal: true);
        Begin();
        Tap("TutorialWelcomeGuest");
        Shoot(isGoal: true);
        PlayUntil(() => taught.Contains("TutorialCurl"), 20);
    }

    /// <summary>It does what a press does, and takes away the words that no press ends.</summary>
    [Fact]
    public void The_back_key_leads_on()
    {
        Begin();
        foreach (var lesson in (string[])["TutorialWelcomeGuest", "TutorialSwipe"])
        {
            PlayUntil(() => TutorialManager.GetActiveTutorialName() == lesson, 30);
            StepSeconds(5);
            ScriptedInput.Install().Hit(Key.Escape);
            StepSeconds(1);
        }
        Assert.Equal((false, false), (TutorialManager.IsTutorialActive, GuiManager.Instance.tutorialPanel._MiniInstructionsWindow.Object.Active));
        Shoot(isGoal: true);
        PlayUntil(() => taught.Contains("TutorialCurl"), 20);
    }

    /// <summary>Nobody may learn from the hand how to hit the wall.</summary>
    [Theory]
    [InlineData(0.2f)]
    [InlineData(0.9f)]
    public void Who_draws_what_the_hand_draws_scores(float seconds)
    {
        Begin();
        Tap("TutorialWelcomeGuest");
        foreach (var lesson in (string[])["TutorialSwipe", "TutorialCurl"])
        {
            PlayUntil(() => Shots && Shots.AcceptingSwipes, 30);
            Assert.Equal(lesson, taught[^1]);
            var way = GuiManager.Instance.tutorialPanel._TutorialAnim._Dots.Children
                .Select(static dot => WidgetCamera.Current.Camera.WorldToScreen(dot.Transform.Position)).Select(static p => new Vector2(p.X, p.Y)).ToArray();
            var input = ScriptedInput.Install().Press(way[0] * 2 - way[1]);
            foreach (var place in way) input.Move(place, (int)MathF.Ceiling(seconds / FrameTime / way.Length));
            input.Release();
            PlayUntil(static () => Shots.IsOver, 10);
            Assert.True(Goal.goal, lesson);
        }
    }

    private void Begin()
    {
        taught.Clear();
        Launch("", () =>
        {
            Clock.Device = Wall;
            ZVAnalyticsManager.Tell(vendor);
            TutorialManager.OnTutorialStarted.Add(lesson => taught.Add(lesson.Name));
        }, teaches: true);
    }

    private void PlayFirstMatch(bool wins)
    {
        PlayUntil(static () => ZVMatch.mLocalMatch?.GetStatus() == ZVMatch.Status.Started, 40);
        var bot = PlayerManager.Players.OfType<KOTournamentBotPlayer>().First();
        // Three goals beat him, also those of somebody who misses as often. In three matches of a thousand a row of goals brings him more than 140.
        Assert.InRange(Duels.Score(bot.GetProperty(KOTournamentBotPlayer.ScoringSequenceKey, "").FromJson<BotScoringShot[]>()), 20, 220);
        if (wins)
        {
            bot.SetProperty(KOTournamentBotPlayer.ScoringSequenceKey, "[]");
            Shoot(isGoal: true);
            // The clock runs: nobody waits for cheers.
            PlayUntil(static () => Shots.AcceptingSwipes, 3.5f);
        }
        PlayUntil(static () => UiOneVsOnePostMatch.Instance is { } result && result && result.isShown && result.isInteractive, 100);
        var boosters = UserData.pInstance.PlayerOwnedItems.Count;
        UiOneVsOnePostMatch.Instance._Continue.Send("OnClick");
        if (!wins) return;
        PlayUntil(static () => UiRewardsBagScreen.Instance is { } bag && bag && bag.isShown, 20);
        Assert.NotEqual(boosters, UserData.pInstance.PlayerOwnedItems.Count);
        UiRewardsBagScreen.Instance.Hide(false);
    }

    /// <summary>A double click is what an impatient player does.</summary>
    private void Tap(string lesson)
    {
        PlayUntil(() => TutorialManager.GetActiveTutorialName() == lesson, 30);
        StepSeconds(0.5f);
        for (var i = 0; i < 2; i++) GuiManager.Instance.tutorialPanel.HandleOnSkipTutorial();
        Assert.NotEqual(lesson, TutorialManager.GetActiveTutorialName());
    }

    /// <summary>The wall or the keeper may be in the way of one corner, but not of all.</summary>
    private void Shoot(bool isGoal)
    {
        for (var kick = 0; kick < 8; kick++)
        {
            PlayUntil(static () => Shots && Shots.AcceptingSwipes, 30);
            var target = isGoal ? new Vector3(kick % 2 == 0 ? 3.2f : -3.2f, kick % 4 < 2 ? 2 : 0.6f, 0) : new Vector3(9, 2, 0);
            Shots.Get<FlickInterpreter>().OnKick.Raise(new KickData { isValid = true, worldTarget = target });
            PlayUntil(static () => Shots.IsOver, 10);
            if (Goal.goal == isGoal) return;
        }
        Assert.Fail("No ball went in.");
    }
}
