/*
 * Turns each FreeKickState into what the card game shows. HandleOnFreeKickStateChange is the way
 * in: it tells PauseGroup when to cover, sets the offer and the texts of the shot, and then picks
 * the view for a miss, a lost run or a finished one. Prizes, costs and progress are read from
 * Manager at each change, with pRewardIndex as the number of shots won so far. While a video is on
 * offer after a miss, the end of the run waits until RefuseVideo calls ShowEndOfRun.
 */
namespace Ostrelle.Game;

/// <summary>What shows in each state of a run.</summary>
public sealed partial class FreeKickMiniGamePanel
{
    /// <summary>
    /// A null pCurrentStageData gives false, so the texts then fall back to a plain miss.
    /// </summary>
    private static bool HasHitJoker => Manager.pCurrentStageData is { IsJoker: true };

    private void HandleOnFreeKickStateChange(FreeKickState state)
    {
        if (!isShown || state == FreeKickState.NEXT_FREEKICK) return;
        PauseGroup.Instance.Cover(state is FreeKickState.READY or FreeKickState.MISSED or FreeKickState.COMPLETED);
        ShowOffer(state == FreeKickState.READY);
        ShowShot(state);
        // Both states leave here, so the views below stay as they were until WON or MISSED comes.
        // A win also brings the stages forward with its prize.
        if (state is FreeKickState.PRE_WON or FreeKickState.PRE_MISS)
        {
            if (state == FreeKickState.PRE_WON) ProgressObjectsStatus(true, true);
            return;
        }
        _Hud.SetActive(state is FreeKickState.NONE or FreeKickState.WON or FreeKickState.MISSED);
        _FirstMissed.SetActive(state == FreeKickState.MISSED && Manager.pCanReplayWithVideoAd);
        _LoseObject.SetActive(false);
        _CompletedObject.SetActive(false);
        // PRE_WON has just brought the stages forward and WON leaves them there. The other states
        // that get this far send them back.
        if (state != FreeKickState.WON) ProgressObjectsStatus(false, true);
        _CollectRewardsBtn.Object.SetActive(Manager.pRewardIndex > 0);
        CollectBtnDisableStatus(state == FreeKickState.MISSED || Manager.pRewardIndex == 0);
        if (state == FreeKickState.COMPLETED) ShowCompleted();
        else if (state == FreeKickState.MISSED && !Manager.pCanReplayWithVideoAd) ShowEndOfRun();
        else if (state == FreeKickState.WON) GoOn();
    }

    /// <summary>The first time the player learns what a prize is; the end of the lessons goes on.</summary>
    private void GoOn()
    {
        var isLearning = !FreeKickManager.Knows("TutorialFKCollect") && Manager.IsFreekickTutorialComplete("TutorialFKCardJoker");
        // When Teach returns true the run halts here: the tap label that ShowShot has just
        // switched on goes off again, and OnContinueClicked isn't raised.
        if (isLearning && FreeKickManager.Teach("TutorialFKCardWinnings")) _TapToPlay.Object.SetActive(false);
        else OnContinueClicked.Raise();
    }

    private static void ShowOffer(bool isShown)
    {
        if (!Manager._GamePanel) return;
        if (isShown) Manager._GamePanel.Show(true);
        else if (Manager._GamePanel.isShown) Manager._GamePanel.Hide(true);
    }

    private void ShowShot(FreeKickState state)
    {
        var card = Manager.pCurrentStageData;
        var isWon = state == FreeKickState.PRE_WON;
        _WinAmount.Object.SetActive(isWon);
        if (isWon)
        {
            _WinAmount.SetSprite(GetSprite(card));
            // PRE_WON needs a current card, as its type and reward are read here. A bag gets a
            // fixed text, while money is told with its amount.
            _WinAmount.SetText(card.Type == CurrencyType.Bag ? Localization.Get("youWin") : string.Format(Localization.Get("card_win"), Utilities.GetNumInUSFormat(card.Reward)));
        }
        _TapToPlay.Object.SetActive(state == FreeKickState.WON);
        if (state == FreeKickState.WON) _TapToPlay.PlayAnim("Text");
        _CardsDetails.Object.SetActive(state == FreeKickState.NONE && Manager.pRewardIndex == 0 && FreeKickManager.Knows("TutorialFKAimCard"));
        _RoundNumber.Object.SetActive(state is FreeKickState.NONE or FreeKickState.WON or FreeKickState.PRE_MISS);
        var isMiss = state == FreeKickState.PRE_MISS;
        // The round is one more than the shots won: 0 wins give round 1, 2 wins give round 3.
        // PRE_MISS borrows the same label for its reason, so the colour has to be set on each
        // call.
        _RoundNumber.SetText(isMiss
            ? Localization.Get(HasHitJoker ? "joker" : "miss")
            : string.Format(Localization.Get("freekick_round"), Manager.pRewardIndex + 1));
        _RoundNumber._Label.Color = Color.Parse(isMiss ? "#F0384B" : "#FFFFFF");
    }

    /// <summary>Who has won something may pay to go on. For all others the run is over.</summary>
    private void ShowEndOfRun()
    {
        if (Manager.pRewardIndex > 0) ShowLost();
        else ShowCompleted();
    }

    private void ShowLost()
    {
        _LoseObject.SetActive(true);
        var price = Manager.GetContinueCost();
        _PayAndContinueBtn.Object.SetActive(price is not null);
        if (price is not null)
        {
            _PayAndContinueBtn.SetText($"{price.Cost}");
            _PayAndContinueBtn.SetSprite(price.CurrencyType == Money.Gold ? "CoinIcon 1" : "CoinIcon");
            // Going on is free until the lesson is known. This must be read before Teach is called
            // for the same lesson below, and Manager is given the same answer that the labels
            // show.
            var isFree = Manager.pRetryforFree = !FreeKickManager.Knows("TutorialFKContinue");
            _PayAndContinueContinueLabel.Object.SetActive(!isFree);
            _PayAndContinueFreeLabel.Object.SetActive(isFree);
            _PayAndContinueBtn.SetSpriteVisibility(!isFree);
            _PayAndContinueBtn.SetLabelVisibility(!isFree);
            FreeKickManager.Teach("TutorialFKContinue");
        }
        var total = Manager.GetTotalPrize();
        _BackButton = _CollectConsolationBtn.Get<Button>();
        _CollectConsolationBtn.SetText($"{Manager.GetConsolationPrize()}");
        // There must be a first prize to take the sprite from; ShowEndOfRun comes here only with
        // pRewardIndex above 0.
        _CollectConsolationBtn.SetSprite(GetSprite(Manager.pRewardsCollects[0]));
        Tell(_MissedCashReward, total.Cash);
        Tell(_MissedGoldReward, total.Gold);
        Tell(_MissedCommonBagReward, total.CommonBags);
        Tell(_MissedPremiumBagReward, total.PremiumBags);
    }

    private void ShowCompleted()
    {
        if (Manager.GetStageLength() <= 0) return;
        var isWon = Manager.IsRunWon;
        _CompletedObject.SetActive(true);
        // A fanfare is for whoever has come through all cards.
        if (isWon) AudioController.PlaySFX(Manager.pRewardIndex == Manager.GetStageLength() ? Sounds.Win : Sounds.Prize);
        // Comes before the sprite and the totals are read, so that they can take in a consolation
        // just added. The entry it adds also keeps a second call from paying again while the list
        // stands.
        if (!isWon && Manager.pRewardsCollects.Count == 0) GiveConsolation();
        _CompletedRewardsParent.SetActive(isWon);
        _FinalCollectBtn.Object.SetActive(isWon);
        _CloseBtn.Object.SetActive(!isWon);
        _BackButton = (isWon ? _FinalCollectBtn : _CloseBtn).Get<Button>();
        _RetryBtn.Object.SetActive(!isWon);
        _RetryBtn.SetText($"{Manager.GetRetryCost()}");
        _CompletedMissed.Object.SetActive(!isWon);
        _Verdict.Text = Localization.Get(HasHitJoker ? "card_over" : "miss");
        _CompletedMissed.SetText($"{Manager.GetConsolationPrize()}");
        // An empty list leaves the sprite as it was.
        if (Manager.pRewardsCollects is [var first, ..]) _CompletedMissed.SetSprite(GetSprite(first));
        _CompletedMissed.SetLabelVisibility(Manager.GetConsolationPrize() > 0);
        _CompletedMissed.SetSpriteVisibility(Manager.GetConsolationPrize() > 0);
        var total = Manager.GetTotalPrize();
        Tell(_CompletedWonCash, total.Cash);
        Tell(_CompletedWonGold, total.Gold);
        Tell(_CompletedWonCommonBag, total.CommonBags);
        Tell(_CompletedWonPremiumBag, total.PremiumBags);
    }

    /// <summary>Something for those who leave with empty hands, if the game is so kind.</summary>
    private static void GiveConsolation()
    {
        var amount = GameDataConfig.GetInt("ConsolationPrize", 0);
        if (amount <= 0) return;
        UserData.pInstance.AddSoftCurrency(amount);
        // The money has already gone to the player; this entry is the record that the view reads.
        // With an amount of 50, 50 is added to the soft currency and a cash prize of 50 is listed.
        Manager.pRewardsCollects.Add(new() { Reward = amount, Type = Money.Cash });
    }

    /// <summary>Only what there is takes room.</summary>
    private static void Tell(ZVWidget line, int amount)
    {
        line.Object.SetActive(amount > 0);
        line.SetText(Utilities.GetNumInUSFormat(amount));
    }
}
