using System.Collections;

namespace Ostrelle.Game;

/// <summary>What the player chooses between the shots of a run, and what it costs and brings him.</summary>
public sealed partial class FreeKickManager
{
    internal const float _ConsolationPercentage = 0.5f;

    private CardRun run = new();
    private bool mPlayerQuitting;

    /// <summary>The next time to go on costs nothing.</summary>
    [Runtime] public bool pRetryforFree { get; set; }

    /// <summary>The run ended with all its prizes: the player has taken them, or won the last one.</summary>
    public bool IsRunWon => mPlayerQuitting || run.Stage == GetStageLength();

    /// <summary>So many cards have been won: the stage that is being played.</summary>
    public int pRewardIndex => run.Stage;

    public List<MiniGameStageData> pRewardsCollects => run.Won;

    /// <summary>A shot that missed may be taken again for a video.</summary>
    [Runtime] public bool pCanReplayWithVideoAd { get; private set; }

    /// <summary>All prizes are the player's if he leaves now: until he takes a shot, and again as soon as it has hit one.</summary>
    private bool ArePrizesSafe => mFreeKickState switch
    {
        FreeKickState.COMPLETED => IsRunWon,
        FreeKickState.NONE => !IsShotTaken || pCurrentStageData is { IsJoker: false },
        _ => mFreeKickState is FreeKickState.PRE_WON or FreeKickState.WON,
    };

    /// <summary>So much of the prizes is the player's if he leaves now.</summary>
    private float SafeShare => run.Stage == 0 ? 0 : ArePrizesSafe ? 1 : mFreeKickState == FreeKickState.COMPLETED ? 0 : _ConsolationPercentage;

    /// <summary>The result lies on the screen, and the player takes from there what he has won.</summary>
    private bool IsWonOnScreen => mFreeKickState == FreeKickState.COMPLETED ? IsRunWon : mFreeKickState == FreeKickState.WON && _FreeKickPanel.isShown;

    private static bool HasVideo => ZVAdManager.IsAdsAvailable(AdsProvider.Provider3, AdType.RewardVideo);

    public int GetRetryCost() => Deck?.RetryCost ?? 0;

    public MiniGameContinueCost GetContinueCost() => Deck?.GetContinueCost(run.Stage);

    public int GetConsolationPrize() => run.GetConsolation(_ConsolationPercentage);

    public CardPrizes GetTotalPrize() => run.Prizes;

    public int GetMaximumReward() => Deck?.MaximumReward ?? 0;

    public int GetStageLength() => Deck?.StageLength ?? -1;

    public bool ContainsBagForShot(int inShotIdx) => Deck?.GetStage(inShotIdx).Any(static entry => entry.Type == CurrencyType.Bag) ?? false;

    protected override void OnLateFrame()
    {
        if (isVisiting) run.Keep(SafeShare);
    }

    /// <summary>What another run of the game has left. The player is to see how it comes. Who hurries into the next visit has it from there.</summary>
    private IEnumerator BringWinnings()
    {
        while (ResourceManager.IsCovered) yield return null;
        yield return Wait.Seconds(1);
        if (!isVisiting && CardRun.PayOut()) NotificationPanel.ShowUI(Localization.Get("card_prizes_kept"));
    }

    private void Reset()
    {
        // Another state may have ended the last visit.
        CardRun.PayOut();
        run = new();
        if (_MiniGamePanel) _MiniGamePanel.ResetWinnings();
        mCollected = mPlayerQuitting = pRetryforFree = false;
        pCurrentStageData = null;
        pCanReplayWithVideoAd = HasVideo;
    }

    private void FollowButtons()
    {
        _FreeKickPanel.OnWatchAdClicked.Add(HandleReadyClick);
        _FreeKickPanel.OnPlayFreeKickClicked.Add(HandleReadyClick);
        _FreeKickPanel.OnCloseClicked.Add(HandleOnCloseClicked);
        _FreeKickPanel.OnReplayClicked.Add(HandleOnReplayClicked);
        _MiniGamePanel.OnPlayFreeKickClicked.Add(HandleMiniGameReadyClick);
        _MiniGamePanel.OnCloseClicked.Add(HandleOnCloseClicked);
        _MiniGamePanel.OnCollectClicked.Add(HandleOnCollectClicked);
        _MiniGamePanel.OnFinalCollectClicked.Add(HandleOnFinalCollectClicked);
        _MiniGamePanel.OnPayAndPlayClicked.Add(HandleOnPayAndPlayClicked);
        _MiniGamePanel.OnPayAndContinueClicked.Add(HandleOnPayAndPlayClicked);
        _MiniGamePanel.OnContinueClicked.Add(HandleOnContinueClicked);
        _MiniGamePanel.OnWatchAdClicked.Add(HandleAdClicked);
        _MiniGamePanel.OnCollectConsolationClicked.Add(HandleOnCollectConsolation);
        _MiniGamePanel.OnRestart.Add(HandleOnRetry);
        _GamePanel.OnClickClosed.Add(HandleOnCloseClicked);
        _GamePanel.OnClickPlay.Add(HandleMiniGameReadyClick);
    }

    private void HandleMiniGameReadyClick()
    {
        if (mFreeKickState != FreeKickState.READY) return;
        var isFree = !miniGameTime.IsRunning;
        var price = isFree ? 0 : GetRetryCost();
        Buy(Money.Gold, price, () =>
        {
            if (!isFree) run.Buy(price);
            StartShot();
        });
    }

    /// <summary>A frame later, so that everybody hears of the prize before he hears of the next shot.</summary>
    private void HandleOnContinueClicked()
    {
        if (mFreeKickState == FreeKickState.WON) Follow(NextShot, 0);
    }

    /// <summary>Goes on after a joker or a miss, at the same stage.</summary>
    private void HandleOnPayAndPlayClicked()
    {
        if (mFreeKickState != FreeKickState.MISSED || GetContinueCost() is not { } price) return;
        Buy(price.CurrencyType, pRetryforFree ? 0 : price.Cost, () =>
        {
            pRetryforFree = false;
            run.GoOn();
            NextShot();
        });
    }

    private void HandleAdClicked() => TizoAdManager.ShowRewardAds(VideoRewardTypes.FreeKick, (_, end) =>
    {
        if (end != AdState.AdCloseFinish || mFreeKickState != FreeKickState.MISSED) return;
        pCanReplayWithVideoAd = false;
        NextShot();
    }, "FreeKickPanel");

    private void HandleOnCollectConsolation()
    {
        if (mFreeKickState is not (FreeKickState.PRE_MISS or FreeKickState.MISSED)) return;
        StopRoutine(nextStep);
        run.End(SafeShare);
        pFreeKickState = FreeKickState.COMPLETED;
    }

    /// <summary>The prizes are safe: the run ends here.</summary>
    private void HandleOnCollectClicked()
    {
        if (!ArePrizesSafe || mFreeKickState == FreeKickState.COMPLETED || run.Stage == 0 || isLeaving) return;
        StopRoutine(nextStep);
        StopRoutine(deck);
        mPlayerQuitting = true;
        _MatchLogic.CancelMatch();
        pFreeKickState = FreeKickState.COMPLETED;
    }

    private void OnQuitClicked() => StartRoutine(Quit());

    /// <summary>A shot that is taken counts before the player leaves.</summary>
    private IEnumerator Quit()
    {
        while (isVisiting && mFreeKickState == FreeKickState.NONE && IsShotTaken) yield return null;
        if (!isVisiting || IsWonOnScreen) yield break;
        if (run.Stage == 0 || mFreeKickState == FreeKickState.COMPLETED) HandleOnCloseClicked();
        else if (ArePrizesSafe) HandleOnCollectClicked();
        else HandleOnCollectConsolation();
    }

    private void HandleOnFinalCollectClicked()
    {
        if (mFreeKickState != FreeKickState.COMPLETED || isLeaving) return;
        run.End(SafeShare);
        _MiniGamePanel.Hide(true);
        InitializeFreeKick();
    }

    /// <summary>A new run right after a lost one. Who has won nothing has lost with the first miss.</summary>
    private void HandleOnRetry()
    {
        var isOver = mFreeKickState == FreeKickState.COMPLETED || (mFreeKickState == FreeKickState.MISSED && run.Stage == 0);
        if (!isOver || isLeaving) return;
        var price = GetRetryCost();
        Buy(Money.Gold, price, () =>
        {
            Reset();
            run.Buy(price);
            pCanReplayWithVideoAd = false;
            NextShot();
        });
    }

    /// <summary>Who can't pay is led to where he can.</summary>
    private void Buy(CurrencyType currency, int price, Action grant)
    {
        if (isLeaving || new Purchase(currency, price, grant).Pay() != Purchase.Result.TooPoor) return;
        PurchaseManager.Instance.ShowPurchaseUI(Money.Gold, callback: null, price);
    }
}
