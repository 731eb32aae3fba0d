/*
 * Supplies the wares of a career level, its later rounds, the game against the clock and the prize
 * cards. The methods are lazy iterators: what stands between two yields runs only when the test
 * asks for the next ware, after the last one has been tried a coin short and then bought. Each
 * purchase therefore leaves the state in which the next ware is found, and the order of the yields
 * matters. The yielded functions are called twice, so they look up panels anew and open only what
 * isn't open yet.
 */
namespace Ostrelle.Game.Tests;

/// <summary>What is sold before, in and after a match. Energy is taken by the first kick.</summary>
public sealed partial class PriceTests
{
    private static Hud Hud => Find<Hud>();

    private static BlitzPreMatchPanel Blitz => Scenes.FindFirst<BlitzPreMatchPanel>();

    private static FreeKickManager Cards => FreeKickManager.Instance;

    private IEnumerable<Func<Ware>> Level()
    {
        Data.Persistent.MarkTutorialComplete(RoundOffer.Lesson);
        GoToMap();
        yield return () =>
        {
            if (!Scenes.FindFirst<PreLevelPanel>()) CareerMap.MapSlots[KickLevel].OnSlotClick();
            PlayUntil(static () => Scenes.FindFirst<PreLevelPanel>() is { } shown && shown && shown.isInteractive, 5);
            var level = Scenes.FindFirst<PreLevelPanel>();
            return new(level._LifeWidget._Label, CurrencyType.Energy, () => Enter(level._PlayBtn));
        };
        yield return () => new(Hud.mulliganPanel._Cost, Money.Gold, () => Press(Hud.mulliganPanel.mulliganButton.Object, "OnPress"));
        yield return () =>
        {
            Kick(null);
            var fire = Hud.powerUpPanel.PowerUpSlots.First(static slot => slot.type == PowerupType.FireBall);
            return new(fire._Cost, Read(fire._CurrencyIcon), () => Press(fire.buttonCollider.Object, "OnPress"));
        };
        Kick(9);
        yield return RoundAgain;
        // Kicks only when a shot is accepted, because after the last one Kick would wait for a
        // turn that doesn't come. The half seconds let the offer appear.
        while (!Offer.isShown)
        {
            if (Shots.AcceptingSwipes) Kick(9);
            StepSeconds(0.5f);
        }
        yield return static () => new(Offer._BuyCostWidget._Label, Money.Gold, static () => Press(Offer._BuyBtn));
        // GiveUp waits for a turn first, and after the last kick there is one only because the
        // offer has just been bought.
        GiveUp(static () => Result.isShown);
        yield return () => new(Result._TryAgainLivesWidget._Label, CurrencyType.Energy, () => Enter(Result.mTryAgainBtn));
    }

    /// <summary>A later round costs its share when it is played once more, and against the clock the first shot comes again and again.</summary>
    private IEnumerable<Func<Ware>> Rounds()
    {
        SinglePlayerLogic.PlayLevel(LevelOfTwoRounds);
        Kick(9);
        // Reaches the second round without winning the first: the round is counted up by hand and
        // the state entered again.
        StageManager.pCurrentRound++;
        GraskFSM.pInstance.ChangeState(States.SinglePlayer);
        StepSeconds(1);
        Kick(9);
        yield return RoundAgain;
        while (!Find<UiRoundFail>().isShown)
        {
            if (Shots.AcceptingSwipes) Kick(9);
            StepSeconds(0.5f);
        }
        yield return () => new(Find<UiRoundFail>()._RestartCostWidget._Label, CurrencyType.Energy, () => Enter(Find<UiRoundFail>()._RestartBtn));
        GiveUp(static () => Result.isShown);
        // Buy hands out exactly the price and checks that it is gone, so the restart above has
        // left no energy for another level.
        PlayerIOManager.Energy.SetToFullEnergy();
        SinglePlayerLogic.PlayLevel(TimeLevel);
        Kick(9);
        QuestManager.Instance.OnTimerCollected(1000, true);
        // Misses until the last scenario is up. With five of them the loop ends at index 4, and
        // the turn after that must be index 0 again.
        do Kick(9);
        while (StageManager.matchStateData.currentScenario < StageManager.matchStateData.ScenariosPerMatch - 1);
        Kick(null);
        Assert.Equal(0, StageManager.matchStateData.currentScenario);
        // The index is that of a fresh match, yet RoundAgain demands that the restart still shows
        // its price.
        yield return RoundAgain;
    }

    /// <summary>Whoever tries the same shots again pays for that, and keeps the free game that has become due.</summary>
    private IEnumerable<Func<Ware>> AgainstTheClock()
    {
        UserData.AddData("NextPlayTime", Wall.Now.AddHours(3).ToString("u"));
        GraskFSM.pInstance.ChangeState(States.BlitzPreMatch);
        PlayUntil(static () => Blitz && Blitz.isShown, 10);
        yield return () => new(Blitz._PriceLabel, CurrencyType.Energy, () => Enter(Blitz.Play));
        yield return RoundAgain;
        GiveUp(static () => Blitz && Blitz.isShown);
        // The free game was due in three hours, so five hours bring it about. The second try must
        // cost energy all the same and leave canPlayPanel active.
        Wall.Now += TimeSpan.FromHours(5);
        yield return () => new(Blitz.retryPriceLabel, CurrencyType.Energy, () => Enter(Blitz.PlayAgain));
        GiveUp(static () => Blitz && Blitz.isShown);
        Assert.True(Blitz.canPlayPanel.Active);
    }

    /// <summary>A run that was paid for leaves the free one that has become due.</summary>
    private IEnumerable<Func<Ware>> PrizeCards()
    {
        UserData.AddData("MiniGameTimer", Wall.Now.AddHours(3).ToString("u"));
        Cards.RecoverTimer();
        UiMainMenu.Instance.HandleOnMiniGameClicked();
        PlayUntil(static () => Cards._GamePanel && Cards._GamePanel.isShown, 30);
        yield return () => new(Cards._GamePanel._FreeKickCostWidget._Label, Money.Gold, Cards._GamePanel.HandleOnFreeKickPlayClicked);
        // The free run falls due while the paid one is being played.
        Wall.Now += TimeSpan.FromHours(5);
        Kick(9);
        PlayUntil(static () => Cards.pFreeKickState == FreeKickState.MISSED, 10);
        yield return () => new(Cards._MiniGamePanel._RetryBtn._Label, Money.Gold, () => Press(Cards._MiniGamePanel._RetryBtn));
        HitCard();
        Assert.Equal(1, Cards.pRewardIndex);
        Kick(9);
        PlayUntil(static () => Cards.pFreeKickState == FreeKickState.MISSED, 10);
        yield return () => new(Cards._MiniGamePanel._PayAndContinueBtn._Label, Money.Gold, () => Press(Cards._MiniGamePanel._PayAndContinueBtn));
        Kick(9);
        PlayUntil(static () => Cards.pFreeKickState == FreeKickState.MISSED, 10);
        // Reads the stored timer afresh. Had the paid run begun a new wait, it would still be
        // running here.
        var free = new CoolDown("MiniGameTimer", static () => TimeSpan.FromDays(1));
        free.Read();
        Assert.False(free.IsRunning);
    }

    /// <summary>
    /// Passed as a function itself. On the second call the pause menu may still be open from the
    /// failed try, so it is shown only when it isn't.
    /// </summary>
    private Ware RoundAgain()
    {
        if (!Hud._PauseMenu.isShown) Hud._PauseMenu.Show(true);
        StepSeconds(1);
        Assert.True(Hud._PauseMenu._RestartLivesWidget.Object.Active);
        return new(Hud._PauseMenu._RestartLivesWidget._Label, CurrencyType.Energy, () => Enter(Hud._PauseMenu._RestartBtn));
    }

    private void Enter(Component button) => Enter(() => Press(button));

    /// <summary>Only who has the energy is let in.</summary>
    private void Enter(Action press)
    {
        press();
        StepSeconds(1);
        // Too little energy brings up the refill panel, and then there is no shot to take.
        // Otherwise the miss is needed, since only a kick takes the energy.
        if (!LivesRefillPanel.HasInstance()) Kick(9);
    }

    /// <summary>
    /// Raises the kick itself, because Kick would wait until the shot is over, and the card has to
    /// be collected while the ball is under way. The seed fixes what chance decides in OnCollect.
    /// </summary>
    private void HitCard()
    {
        Kick(null);
        Shots.Get<FlickInterpreter>().OnKick.Raise(new KickData { isValid = true, worldTarget = new Vector3(0, 1.4f, 0) });
        PlayUntil(static () => Shots.Kicked, 10);
        Chance.Seed(1);
        Scenes.FindFirst<Collectibles>().OnCollect();
    }

    private void GiveUp(Func<bool> isOver)
    {
        Kick(null);
        Hud._PauseMenu.OnClick(Hud._PauseMenu._GiveUpBtn.Object);
        PlayUntil(isOver, 10);
        StepSeconds(1);
    }

    /// <summary>The store comes after a moment.</summary>
    private static void Press(SceneObject button, string message)
    {
        button.Send(message, true);
        StepSeconds(1);
    }
}
