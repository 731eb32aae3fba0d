/*
 * Plays whole levels in the launched game and checks what a win leaves behind: the result panel,
 * the money, the career progress and the next level. Each test launches, waits for the menu and
 * starts a level, mostly through Win, which hands over to the two PlayToTheEnd overloads. These
 * raise kicks in place of touches until the match is over, and the checks then read the game's own
 * static state. That order matters, since a level is started from the menu and the panel is read
 * once it is shown.
 */
using Ostrelle.Backend;

namespace Ostrelle.Game.Tests;

/// <summary>From the first shot of a level over its result into the next one, with all that ships.</summary>
public sealed class WonLevelTests : FlowTest
{
    /// <summary>
    /// Looked up anew at each use and also while inactive, so it finds the hidden panel and still
    /// holds after a second launch.
    /// </summary>
    private static PostMatchPanel Result => GuiManager.Instance.GetInChildren<PostMatchPanel>(includeInactive: true);

    private static int Money => UserData.pInstance.SoftCurrency;

    /// <summary>
    /// Null until the panel exists and takes input, so waiting for it also waits out its opening.
    /// </summary>
    private static PreLevelPanel LevelScreen => Scenes.FindFirst<PreLevelPanel>() is { } screen && screen && screen.isInteractive ? screen : null;

    /// <summary>The result shows at once, pays once, and a double click leads one level on.</summary>
    [Fact]
    public void Without_a_service()
    {
        Launch("");
        PlayUntil(static () => IsAtMenu, 10);
        // Taken before the win, because the reward is measured as a difference.
        var before = Money;
        Win();
        Assert.Equal((1f, true), (Result.panel.Alpha, Result.panel.TakesTouches));
        var earned = Money - before;
        Assert.True(earned > 0);
        // The balls are compared with the match's count after the animation has ended, when their
        // fill is final.
        PlayUntil(static () => Result.countLabelAnimator.pHasFinished, 5);
        Assert.Equal(StageManager.CurrentMatchBalls, Result._OnBalls.Count(static ball => ball._Sprite.FillAmount >= 1));
        // Hiding and showing the panel again must not pay again: the money stays at before +
        // earned.
        Result.Hide(true);
        StepSeconds(1);
        Result.Show(true);
        StepSeconds(1);
        Assert.Equal((before + earned, 1f), (Money, Result.panel.Alpha));
        // Both calls come without a step between them, as in a double click. From level 0 the
        // current match must become 1, not 2.
        Result.Next();
        Result.Next();
        PlayUntil(static () => LevelScreen, 20);
        Assert.True(CareerMap.pInstance._CoinsParticles.Active);
        LevelScreen._PlayBtn.Object.Send("OnClick");
        PlayUntil(static () => IsPlaying, 30);
        Assert.Equal((1, 0, before + earned), (StageManager.currentMatch, StageManager.pCurrentRound, Money));
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    /// <summary>The service keeps the score, and who else has played the level is on the screen. Below them one row leads to friends.</summary>
    [Theory]
    [InlineData(true, 3)]
    [InlineData(false, 2)]
    public async Task With_a_service(bool hasRivals, int rows)
    {
        // Secret and scramble key come from the game's own settings, so both sides work with the
        // same ones.
        await using var service = await GameService.StartAsync(new ServiceOptions
        {
            Secret = ProductSettings.pInstance._SecretKey, ScrambleKey = ProductSettings.pInstance._ScrambleKey, Database = Path.Combine(Folder, "service.db"), HasRivals = hasRivals,
        });
        Launch(service.Address);
        PlayInRealTimeUntil(static () => IsAtMenu && ConnectivityMonitor.pIsInternetAvailable);
        Win();
        PlayInRealTimeUntil(static () => Result._FriendListPanel._Grid.Object.Children.Count > 0);
        Assert.Equal(rows, Result._FriendListPanel._Grid.Object.Children.Count);
        // The player's own row must carry the high score of match 0, the level just won.
        Assert.Contains(Result._FriendListPanel.GetAllInChildren<UiLeaderboardItem>(), static row =>
            row.mLeaderboardItem is { } entry && Utilities.IsLocalPlayerID(entry.member) && entry.score == StageManager.Instance.GetMatchHighScore(0));

        // He doesn't wait for the end of the count, which used to come with the next result.
        Result.Replay();
        PlayToTheEnd();
        Step(2);
        // The new result starts over: the first ball is empty again and the panel is at most half
        // faded in.
        Assert.Equal((0, 0f), (StageManager.currentMatch, Result._OnBalls[0]._Sprite.FillAmount));
        Assert.InRange(Result.panel.Alpha, 0, 0.5f);
    }

    [Fact]
    public void The_bag_stands_beside_the_rewards()
    {
        Launch("");
        PlayUntil(static () => IsAtMenu, 10);
        Win();
        PlayUntil(static () => Result._Rewards.ActiveSelf, 5);
        // Switched on by hand, so the check doesn't depend on this win showing it.
        Result._BagWidget.Object.SetActive(true);
        StepSeconds(2);
        var (reward, bag) = (Result.rewardsList.GetInChildren<ItemListSlot>().Object.Transform, Result._BagWidget.Area);
        // The bag's left edge must lie beyond the slot's right edge; merely touching fails.
        Assert.True(bag.WorldBounds.Min.X > ((WidgetTransform)reward).WorldBounds.Max.X);
    }

    /// <summary>The balls went by the score alone, and he has none.</summary>
    [Fact]
    public void Who_wins_without_a_goal_has_the_first_golden_ball()
    {
        const int levelOfItems = 3;
        Launch("");
        PlayUntil(static () => IsAtMenu, 10);
        GameDataConfig.SetBool("EnableCutscene", false);
        SinglePlayerLogic.PlayLevel(levelOfItems);
        // On the next kick each item is reported as often as the round demands, so its goal is met
        // without a ball in the net.
        ScenarioLogic.OnKick.AddForNext(static () =>
        {
            foreach (var item in QuestManager.CurrentRound.CollectData)
                for (var i = 0; i < item._CollectCount; i++) QuestManager.Instance.ItemCollected(null, item._Type, Vector3.Zero, null);
        });
        // At 9 from the middle the balls bring no score, as the 0 below confirms.
        PlayToTheEnd(side: 9);
        PlayUntil(static () => Result.countLabelAnimator.pHasFinished, 5);
        // The three fill amounts are joined to one text: 1, 0 and 0 give "100".
        Assert.Equal((0, "100"), (StageManager.matchStateData.matchScoreRecord.Score, string.Concat(Result._OnBalls.Select(static ball => ball._Sprite.FillAmount))));
        Assert.Equal([true, false, false], UserData.pInstance.pCareerProgress[levelOfItems].matchBalls);
    }

    /// <summary>The bonus shot comes after the win: whoever closes the game before it used to lose the level.</summary>
    [Fact]
    public void A_won_level_is_kept_before_its_bonus_shot()
    {
        Launch("");
        PlayUntil(static () => IsAtMenu, 10);
        var before = Money;
        GameDataConfig.SetBool("EnableCutscene", false);
        SinglePlayerLogic.PlayLevel(0);
        // Stops as soon as progress is recorded, while the state is still SinglePlayer and the
        // match goes on.
        PlayToTheEnd(static () => UserData.pInstance.pCareerProgress.Count > 0);
        Assert.Equal(States.SinglePlayer, GraskFSM.pInstance.current.name);
        var earned = Money - before;
        Assert.True(earned > 0);
        var saved = Path.Combine(Folder, "power cut");
        Step(2);
        // Flushed first, so the copied file holds the win as it stands before the bonus shot.
        Preferences.Flush();
        File.Copy(Preferences.File, saved);
        PlayToTheEnd();
        var inTheEnd = Money;

        // The second launch reads the copy, as if the game had been cut off there.
        Launch("", () => Preferences.File = saved);
        PlayUntil(static () => IsAtMenu, 10);
        Assert.Equal((1, before + earned), (UserData.pInstance.pCareerProgress.Count, Money));
        Win();
        // Winning again adds just what the cut-off run lacked, so both ways end with the same sum.
        Assert.Equal(inTheEnd, Money);
    }

    /// <summary>
    /// The state is tested first, so the scenario is looked up just while a level is being played.
    /// </summary>
    private static bool IsPlaying => GraskFSM.pInstance.current.name == States.SinglePlayer && Scenes.FindFirst<ScenarioLogic>().AcceptingSwipes;

    private void Win()
    {
        GameDataConfig.SetBool("EnableCutscene", false);
        SinglePlayerLogic.PlayLevel(0);
        PlayToTheEnd();
        PlayUntil(static () => Result.panel.Alpha >= 1, 2);
    }

    private void PlayToTheEnd(float side = 2.9f)
    {
        PlayToTheEnd(static () => GraskFSM.pInstance.current.name == States.PostMatch, side);
        PlayUntil(static () => Result.isShown, 5);
    }

    /// <param name="side">How far from the middle each ball crosses the goal's line, once on the right and once on the left.</param>
    private void PlayToTheEnd(Func<bool> isOver, float side = 2.9f)
    {
        for (; !isOver(); side = -side)
        {
            // The match may end while this waits, so the condition is tested again before a kick
            // is raised.
            PlayUntil(() => isOver() || Scenes.FindFirst<ScenarioLogic>() is { AcceptingSwipes: true }, 30);
            if (isOver()) break;
            Scenes.FindFirst<ScenarioLogic>().Get<FlickInterpreter>().OnKick.Raise(new KickData { isValid = true, worldTarget = new Vector3(side, 2, 0) });
            // Waits for the shot to end, so that the next pass doesn't kick into the same one.
            PlayUntil(static () => Scenes.FindFirst<ScenarioLogic>().IsOver, 10);
        }
    }
}
