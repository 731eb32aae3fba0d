/*
 * Plays levels up to the moment that decides a round, then presses boosters, retake, pause or
 * store buttons and checks gold, stock, misses and result. Enter, Kick and Miss bring a level to
 * the wanted point, and the private helpers send presses straight to the buttons of the Hud. Tests
 * that depend on the clock first let WatchClock copy the timer into secondsLeft, which
 * LetTimeRunOut and the store test then read.
 */
namespace Ostrelle.Game.Tests;

/// <summary>The moments in which a round is decided, and a player who presses everything meanwhile.</summary>
public sealed class LastSecondTests : PlayedLevelTest
{
    /// <summary>
    /// Last value reported by the quest timer; it stays 0 until WatchClock is hooked up and the
    /// timer has reported once.
    /// </summary>
    private float secondsLeft;

    private static Hud Hud => Find<Hud>();

    /// <summary>A fire ball or a retake that no shot could use any more used to be sold.</summary>
    [Theory]
    [InlineData("time is up")]
    [InlineData("given up")]
    [InlineData("round won")]
    [InlineData("level won")]
    public void Nothing_is_sold_once_a_round_is_decided(string moment)
    {
        Enter(moment switch { "time is up" => TimeLevel, "round won" => LevelOfTwoRounds, _ => KickLevel });
        UserData.pInstance.AddHardCurrency(100);
        switch (moment)
        {
            case "time is up":
                Kick(9);
                Kick(null);
                LetTimeRunOut();
                break;
            case "given up":
                Kick(9);
                Kick(null);
                Hud._PauseMenu.Show(true);
                StepSeconds(1);
                Press(Hud._PauseMenu._GiveUpBtn);
                break;
            case "round won":
                // With nobody left to stop the ball, the kick decides the round.
                Shots.goalieController.Object.SetActive(false);
                Shots.RemoveDefendersAndTeammates();
                Kick(2.9f);
                break;
            default:
                Kick(2.9f);
                Kick(-2.9f);
                break;
        }
        // Taken after the round is decided, so that only what the presses below cost would show.
        var gold = Gold;
        // Forty rounds of 0.1 seconds press everything for four seconds, through whatever follows
        // the decision.
        for (var i = 0; i < 40; i++)
        {
            PressPowerups();
            StepSeconds(0.1f);
        }
        Assert.Equal(gold, Gold);
        Assert.Empty(PowerupManager.ActivePowerups);
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);
    }

    /// <summary>The shot for which it was bought never came.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(2)]
    public void A_fire_ball_that_is_not_shot_in_time_stays_the_players(int owned)
    {
        Enter(TimeLevel);
        Kick(9);
        Kick(null);
        // Enough for the price of 5, so a lack of gold can't be what stops the purchase.
        UserData.pInstance.AddHardCurrency(100);
        BoosterManager.AddQuantityToInventory(owned, PowerupType.FireBall, inSave: true);
        PowerupManager.Instance.HandlePowerUpButtonPressed(PowerupType.FireBall, price: 5);
        Assert.True(PowerupManager.PowerupIsActive(PowerupType.FireBall));
        LetTimeRunOut();
        PlayUntil(static () => Offer.isShown || Result.isShown, 20);
        StepSeconds(1);
        // With none owned, the one just bought remains, which makes 1; with 2 owned, the one
        // switched on counts as unused and 2 remain.
        Assert.Equal(Math.Max(1, owned), BoosterManager.GetQuantityForItem(PowerupType.FireBall));
    }

    /// <summary>Escape and "Stop here" right after the deciding goal used to end in "Not this time".</summary>
    [Theory]
    [InlineData(0, true, 0)]
    [InlineData(0, true, 0.3f)]
    [InlineData(3, true, 0)]
    [InlineData(3, true, 1.5f)]
    [InlineData(3, true, 2.5f)]
    [InlineData(0, false, 0)]
    [InlineData(3, false, 1.5f)]
    public void A_won_level_leads_to_its_result_whatever_is_pressed(int misses, bool givesUp, float seconds)
    {
        Enter(KickLevel);
        Miss(misses);
        Kick(2.9f);
        Kick(-2.9f);
        Assert.Equal(2, StageManager.matchStateData.goals);
        // The pause is asked for at different moments after the deciding goal, from the same
        // instant to 2.5 seconds later.
        StepSeconds(seconds);
        ScriptedInput.Install().Hit(Key.Escape);
        Step(3);
        Press(givesUp ? Hud._PauseMenu._GiveUpBtn : Hud._PauseMenu._RestartBtn);
        PlayUntil(static () => GraskFSM.pInstance.current.name == States.PostMatch || Result.isShown || Shots.AcceptingSwipes, 20);
        if (misses == 0) Kick(2.9f);
        PlayUntil(static () => GraskFSM.pInstance.current.name == States.PostMatch || Result.isShown, 20);
        // The level must count as won and be entered in the career once, whichever button was
        // pressed.
        Assert.Equal((States.PostMatch, false, 1), (GraskFSM.pInstance.current.name, Result.isShown, UserData.pInstance.pCareerProgress.Count));
        // The pause menu must not leave the game slowed or halted.
        Assert.Equal(1, Clock.Scale);
    }

    /// <summary>The button came with the kick, but answered only when the next shot stood ready.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void A_shot_can_be_taken_again_as_soon_as_the_button_is_there(bool isInTheAir)
    {
        Enter(LevelOfTwoRounds);
        Data.Persistent.MarkTutorialComplete("TutorialRetake");
        Miss(1);
        Kick(null);
        if (isInTheAir)
        {
            // Hooked up before the kick is raised, so the press falls 0.1 seconds into the flight.
            ScenarioLogic.OnKick.AddForNext(static () => Hud.Delay(PressRetake, 0.1f));
            Shots.Get<FlickInterpreter>().OnKick.Raise(new KickData { isValid = true, worldTarget = new Vector3(9, 2, 0) });
            PlayUntil(static () => Shots.Kicked, 5);
            // The flight must end within this short limit, which shows that the press was answered
            // at once.
            PlayUntil(static () => !Shots.Kicked, 1);
        }
        else
        {
            Miss(1);
            PressRetake();
        }
        // A second press right after the first must change nothing: the gold is paid once and the
        // one earlier miss stays.
        PressRetake();
        Assert.Equal((5, 1, 1), (Gold, StageManager.matchStateData.currentScenario, StageManager.matchStateData.misses));
        // What is said of the first try doesn't stand over the second.
        Assert.False(Hud.shotFeedBackPanel._Mark.Active || Hud.shotFeedBackPanel._Reason.Active || Hud.shotFeedBackPanel.missLabel.Object.Active);
        Kick(null);
        // Only the first miss has cost a kick; the one taken back has not.
        Assert.Equal(4, Hud.lifeCountPanel._KicksLeft);
    }

    /// <summary>The next shot used to wait behind the store with its clock running.</summary>
    [Fact]
    public void Who_is_short_of_gold_loses_no_time_in_the_store()
    {
        Enter(TimeLevel);
        Data.Persistent.MarkTutorialComplete("TutorialRetake");
        // Takes all the gold there is, so the retake can't be paid and the store opens.
        UserData.pInstance.SubtractHardCurrency(Gold);
        WatchClock();
        Miss(1);
        PressRetake();
        PlayUntil(static () => Scenes.FindFirst<UiPurchase>() is { isInteractive: true }, 5);
        // The timer's last report before the long stay; ten seconds in the store must not move it.
        var before = secondsLeft;
        StepSeconds(10);
        Assert.Equal(before, secondsLeft);
        Press(Scenes.FindFirst<UiPurchase>()._BackButton);
        Kick(9);
        // Time runs at its normal pace again after the store is closed.
        Assert.Equal(1, Clock.Scale);
    }

    private static void PressRetake() => Hud.mulliganPanel.mulliganButton.Object.Send("OnPress", true);

    private static void PressPowerups()
    {
        foreach (var slot in Hud.powerUpPanel.PowerUpSlots) slot.buttonCollider.Object.Send("OnPress", true);
        PressRetake();
    }

    /// <summary>
    /// Keeps the first of the four values that the timer reports.
    /// </summary>
    private void WatchClock() => QuestTimer.OnTimerUpdate.Add((seconds, _, _, _) => secondsLeft = seconds);

    private void LetTimeRunOut()
    {
        WatchClock();
        // Lets the timer report, since the sum below needs the seconds that are really left.
        Step(2);
        // Leaves between one and two seconds: with 37.6 left, 1 - 37 takes away 36 and 1.6 remain.
        // The loop then plays these out, so the end comes by the timer itself.
        QuestManager.Instance.OnTimerCollected(1 - (int)secondsLeft, true);
        while (secondsLeft > 0) Step();
    }
}
