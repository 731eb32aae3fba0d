using System.Collections;

namespace Ostrelle.Game;

/// <summary>Back from a match: the medals won there fill the arena's bag.</summary>
public sealed partial class UiStageSelection
{
    /// <summary>A match has ended since the screen was last shown.</summary>
    public static bool pShowInterstitials;

    /// <summary>Where the player has played last, and how often he had won there when he chose it.</summary>
    private static (string State, int Tier, int Wins) lastPlayed;

    /// <summary>After an advertisement, before the bag.</summary>
    public float _WaitTime = 1;

    /// <summary>Keeps touches away while a bag fills.</summary>
    public SceneObject _DisableTouch;

    private Routine bagProgress;
    private bool isBagShowing;

    protected override void OnBegin()
    {
        base.OnBegin();
        TizoAdManager.OnInterstitialsClosed.Add(OnInterstitialClosed);
    }

    protected override void OnAnimInComplete()
    {
        base.OnAnimInComplete();
        if (!pShowInterstitials || mShowingForState == States.ChallengeFriends) CheckForBagReward();
        else
        {
            pShowInterstitials = false;
            TizoAdManager.ShowInterstitials(mShowingForState == States.KOTournament ? AdsPlacementType.ClashExit : AdsPlacementType.MultiplayerMatchEnd, 1);
        }
    }

    private bool HasWonSince => lastPlayed.State == mShowingForState && CountWins(lastPlayed.Tier) != lastPlayed.Wins;

    private void RememberWins(int tier) => lastPlayed = (mShowingForState, tier, CountWins(tier));

    private int CountWins(int tier) => Choices.Sum(choice => UserData.pInstance.GetTierInfoForMode(tier, choice.Game).TotalWins);

    private void OnInterstitialClosed(AdState state)
    {
        if (!isShown) return;
        if (state == AdState.AdFailedToLoad) CheckForBagReward();
        else StartRoutine(CheckWhenConnected());
    }

    private IEnumerator CheckWhenConnected()
    {
        for (var left = _WaitTime; left > 0; left -= ZVMultiplayerManager.pIsConnected ? Clock.Delta : 0) yield return null;
        CheckForBagReward();
    }

    private void CheckForBagReward()
    {
        if (!isShown || isBagShowing || mShowingForState == States.ChallengeFriends) return;
        var isFirst = BasicsTutorialFlowManager.IsFirstBagDue;
        var tier = isFirst ? 0 : HasWonSince ? lastPlayed.Tier : mStages.FindIndex(DidWinABag);
        if (tier < 0) return;
        RememberWins(tier);
        bagProgress = StartRoutine(ShowBagProgress(mStages[tier], isFirst));
    }

    /// <summary>Its bag is due, perhaps since an earlier visit.</summary>
    private bool DidWinABag(UiStageInfo card) => MedalSystemManager.IsBagDueForState(mShowingForState, card.pArena._Id);

    /// <summary>After his first bag the player gets to know the menu.</summary>
    private IEnumerator ShowBagProgress(UiStageInfo card, bool isFirst)
    {
        isBagShowing = true;
        ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._BagProgression);
        _DisableTouch.SetActive(true);
        cards.CenterOn(card.Object);
        var bar = card._BagProgressTemplate;
        yield return isFirst ? bar.ShowFirst() : bar.ShowProgress(mShowingForState, card.pArena._Id, Choice.Game);
        EndBagProgress();
        if (!isFirst)
        {
            CelebrateRank();
            yield break;
        }
        Preferences.Set("StartIntroduceBallShopTutorial", 1);
        Preferences.Save();
        OnBack();
    }

    /// <summary>The match may have taken the player up in his league.</summary>
    private static partial void CelebrateRank();

    private void EndBagProgress()
    {
        StopRoutine(bagProgress);
        if (isBagShowing) foreach (var card in mStages) card._BagProgressTemplate.End();
        isBagShowing = false;
        _DisableTouch.SetActive(false);
    }
}
