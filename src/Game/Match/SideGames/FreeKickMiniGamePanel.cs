/*
 * Holds the widgets of the card game and turns its buttons into signals, while the state handler
 * hooked up in OnWake decides which view shows. Progress isn't kept here: pRewardIndex and
 * pRewardsCollects in Manager say how many stages are won and with what. A win runs through
 * ProgressObjectsStatus to SetMilestone, which redraws the stages, fills in the newest prize and
 * brings the totals up to date. ResetWinnings clears the totals and redraws the stages from the
 * same index.
 */
namespace Ostrelle.Game;

/// <summary>The screen of the card game: the way through the stages, what has been won, and the offers after a miss.</summary>
public sealed partial class FreeKickMiniGamePanel : GuiPanel
{
    public readonly Signal OnPlayFreeKickClicked = new();
    public readonly Signal OnCloseClicked = new();
    public readonly Signal OnFinalCollectClicked = new();
    public readonly Signal OnCollectClicked = new();
    public readonly Signal OnPayAndPlayClicked = new();
    public readonly Signal OnContinueClicked = new();
    public readonly Signal OnWatchAdClicked = new();
    public readonly Signal OnPayAndContinueClicked = new();
    public readonly Signal OnCollectConsolationClicked = new();
    public readonly Signal OnRestart = new();

    /// <summary>The views. One of them shows, or none while a shot is played.</summary>
    public SceneObject _FirstMissed;
    public SceneObject _LoseObject;
    public SceneObject _CompletedObject;

    /// <summary>What stands round the goal in a run.</summary>
    public SceneObject _Hud;
    [Clips("Show", "Hide", "Reset")] public Anim3D _ProgressObject;
    public List<MiniGameMilestoneData> _WinningMilestones = [];
    public ZVWidget _RoundNumber;
    public ZVWidget _CardsDetails;
    public ZVWidget _WinAmount;
    [Clips("Text")] public ZVWidget _TapToPlay;
    public ZVWidget _TotalCashReward;
    public ZVWidget _TotalGoldReward;
    public ZVWidget _TotalCommonBagReward;
    public ZVWidget _TotalPremiumBagReward;
    public ZVWidget _CollectRewardsBtn;

    /// <summary>After a miss: what is at stake, and the ways on.</summary>
    public ZVWidget _WatchAdBtn;
    public ZVWidget _MissedCloseBtn;
    public ZVWidget _PayAndContinueBtn;
    public ZVWidget _PayAndContinueFreeLabel;
    public ZVWidget _PayAndContinueContinueLabel;
    public ZVWidget _CollectConsolationBtn;
    public ZVWidget _MissedCommonBagReward;
    public ZVWidget _MissedPremiumBagReward;
    public ZVWidget _MissedCashReward;
    public ZVWidget _MissedGoldReward;

    /// <summary>At the end of a run.</summary>
    public SceneObject _CompletedRewardsParent;
    public ZVWidget _CompletedWonCash;
    public ZVWidget _CompletedWonGold;
    public ZVWidget _CompletedWonCommonBag;
    public ZVWidget _CompletedWonPremiumBag;
    public ZVWidget _CompletedMissed;

    /// <summary>What has ended a run without prizes.</summary>
    public Label _Verdict;
    public ZVWidget _FinalCollectBtn;
    public ZVWidget _RetryBtn;
    public ZVWidget _CloseBtn;

    public string _CashSprite = "CashIcon";
    public string _GoldSprite = "CoinIcon 1";
    public string _CommonBagSprite = "";
    public string _PremiumBagSprite = "";

    private static FreeKickManager Manager => FreeKickManager.Instance;

    /// <summary>What has been won can be taken once the player has learnt that.</summary>
    public void CollectBtnDisableStatus(bool inStatus) => _CollectRewardsBtn.SetDisabled(inStatus || !FreeKickManager.Knows("TutorialFKTotalWinnings"));

    /// <summary>
    /// Manager.pRewardIndex has to be back at 0 before this is called, since ShowStages draws from
    /// it. With the index still at 2, the first two stages would stay marked as completed.
    /// </summary>
    public void ResetWinnings()
    {
        if (_ProgressObject.Object.Active) _ProgressObject.Play("Reset");
        foreach (var total in new[] { _TotalCashReward, _TotalGoldReward, _TotalCommonBagReward, _TotalPremiumBagReward }) total.SetText("0");
        ShowStages();
    }

    /// <summary>The way through the stages comes forward to show the last prize.</summary>
    public void ProgressObjectsStatus(bool inStatus, bool inSetMilestone)
    {
        // Going back plays "Hide" once something has been won, and "Reset" before the first prize.
        // A clip is played only while the object is active.
        if (_ProgressObject.Object.Active) _ProgressObject.Play(inStatus ? "Show" : Manager.pRewardIndex > 0 ? "Hide" : "Reset");
        // The second flag counts only together with the first; sending the stages back never sets
        // a milestone.
        if (inStatus && inSetMilestone) SetMilestone();
    }

    /// <summary>It may have been meant for the shot that has just ended: nobody gives up his prizes by that without being asked.</summary>
    public override void ExecuteBackButton()
    {
        if (_LoseObject.Active)
        {
            // The base method isn't called on this path, so the frame is noted here.
            mLastExecutedFrameNumber = Clock.Frame;
            PauseGroup.Instance.OnExitClicked();
        }
        else base.ExecuteBackButton();
    }

    protected override void OnWake()
    {
        base.OnWake();
        FreeKickManager.OnFreeKickStateChange.Add(HandleOnFreeKickStateChange);
        PrototypePlayer.OnKickImpactTrigger.Add(HandlePlayerOnKickImpactTrigger);
        // Each turn of the loop has its own pair, so every handler keeps the signal of its own
        // button. The close button of the video offer is left out because it has to change the
        // view and not just raise a signal.
        foreach (var (button, pressed) in new[]
        {
            (_CollectRewardsBtn, OnCollectClicked), (_FinalCollectBtn, OnFinalCollectClicked), (_WatchAdBtn, OnWatchAdClicked),
            (_PayAndContinueBtn, OnPayAndContinueClicked), (_CollectConsolationBtn, OnCollectConsolationClicked),
            (_RetryBtn, OnRestart), (_CloseBtn, OnCloseClicked),
        })
            EventListener.Of(button).Clicked.Add(_ => pressed.Raise());
        EventListener.Of(_MissedCloseBtn).Clicked.Add(_ => RefuseVideo());
    }

    /// <summary>A ball in flight can't be taken back.</summary>
    private void HandlePlayerOnKickImpactTrigger()
    {
        // The button stays disabled until a state change sets it again; PRE_WON and PRE_MISS
        // return before they get to that.
        if (MatchMode.Current.HasCards) CollectBtnDisableStatus(true);
    }

    /// <summary>
    /// Leads to the same end as a miss without a video on offer: ShowLost if something has been
    /// won, otherwise ShowCompleted.
    /// </summary>
    private void RefuseVideo()
    {
        _FirstMissed.SetActive(false);
        ShowEndOfRun();
    }

    private void SetMilestone()
    {
        ShowStages();
        // The index already counts the new win, so its stage is one lower: after the first win the
        // index is 1 and the prize is at 0. With no win, or more wins than milestones, the totals
        // are left alone too.
        var stage = Manager.pRewardIndex - 1;
        if (stage < 0 || stage >= _WinningMilestones.Count) return;
        var (amount, prize) = (_WinningMilestones[stage]._WinningAmount, Manager.pRewardsCollects[stage]);
        amount.Object.SetActive(true);
        amount.SetSprite(GetSprite(prize));
        amount.SetText(Shorten(prize.Reward));
        amount.PlayAnim("Winnings");
        var total = Manager.GetTotalPrize();
        _TotalCashReward.SetText(Utilities.GetNumInUSFormat(total.Cash));
        _TotalGoldReward.SetText($"{total.Gold}");
        _TotalCommonBagReward.SetText($"{total.CommonBags}");
        _TotalPremiumBagReward.SetText($"{total.PremiumBags}");
    }

    private void ShowStages()
    {
        for (var i = 0; i < _WinningMilestones.Count; i++)
        {
            // With 2 wins, stages 0 and 1 are completed, stage 2 is being shot at and the later
            // ones are unattempted.
            var (milestone, now) = (_WinningMilestones[i], Manager.pRewardIndex);
            milestone._Completed.SetActive(i < now);
            milestone._TakingShot.SetActive(i == now);
            milestone._UnAttempted.SetActive(i > now);
            milestone._ContainerBag.SetActive(i >= now && Manager.ContainsBagForShot(i));
            // Amounts of stages already won aren't touched, so what SetMilestone wrote for them
            // stays. The others are hidden, which also clears what an earlier run left.
            if (i >= now) milestone._WinningAmount.Object.SetActive(false);
        }
    }

    /// <summary>
    /// Whatever is neither gold nor a bag gets the cash sprite.
    /// </summary>
    private string GetSprite(MiniGameStageData prize) => prize.Type switch
    {
        Money.Gold => _GoldSprite,
        CurrencyType.Bag => prize.IsCommonBag ? _CommonBagSprite : _PremiumBagSprite,
        _ => _CashSprite,
    };

    /// <summary>
    /// Thousands are divided but not rounded to a fixed number of places: 999 stays "999", 2000
    /// gives "2k", and 1250 gives "1.25k" with the decimal sign of the culture.
    /// </summary>
    private static string Shorten(int amount) =>
        amount < 1000 ? $"{amount}" : (amount / 1000f).ToString(Localization.Culture) + "k";
}
