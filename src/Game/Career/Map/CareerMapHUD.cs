using System.Collections;

namespace Ostrelle.Game;

/// <summary>Quick games that one can begin from the map: against the clock, and a single free kick. News join them when there are any.</summary>
public sealed partial class CareerMapHUD : GuiPanel
{
    private const string NextPlayTime = "NextPlayTime";
    private const string LeagueEnteredTime = "LeagueEnteredTime";

    /// <summary>A game against the clock is free just now.</summary>
    public SceneObject _TournamentHighlight;

    /// <summary>Appears when the side game has told whether it can be played.</summary>
    public ZVWidget _FreekKickBtn;
    public ZVWidget _FreeKickTimer;
    public Anim3D _FreeKickHighlight;

    private static bool IsOnline
    {
        get
        {
            if (ConnectivityMonitor.pIsInternetAvailable) return true;
            GuiManager.ShowNoInternetPopUp(showOk: true, showBtns: true);
            return false;
        }
    }

    public void OnClickTournament()
    {
        if (!IsOnline) return;
        Preferences.Set(LeagueEnteredTime, Clock.RealTime);
        GraskFSM.pInstance.ChangeState(States.BlitzPreMatch);
    }

    public void OnFreeKick()
    {
        PlayFreeKickHighlightsOnReady(false);
        if (!IsOnline) return;
        FreeKickManager.pIsMiniGame = false;
        UiLoadingCursor.Show(true, this);
        StartRoutine(Leave());
    }

    protected override void OnWake()
    {
        base.OnWake();
        _FreekKickBtn.Object.SetActive(false);
        FreeKickManager.Instance.OnActivateFreeKick.AddOnce(HandleOnActivateFreeKick);
        FreeKickManager.Instance.onFreeKickTimerUpdate.AddOnce(HandleonFreeKickTimerUpdate);
        SalePromoManager.OnSaleEvent.Add(this, OnPromoSaleEvent);
    }

    protected override void OnSwitchedOn()
    {
        FreeKickManager.Instance.RecoverTimer();
        ShowNews();
        StartRoutine(Teach());
    }

    /// <summary>The side game is no state of its own, so the map has to make room for it.</summary>
    private static IEnumerator Leave()
    {
        yield return Wait.Seconds(GuiManager.Instance._TransitionDeay);
        MenuMusic.Stop();
        FreeKickManager.Instance.InitializeFreeKick();
        CareerMap.HideMap();
        UICareerHud.Instance.Hide(true);
        UiTopBar.Instance.Hide(true);
    }

    private void HandleOnActivateFreeKick(bool isCoolingDown)
    {
        _FreekKickBtn.Object.SetActive(true);
        _FreekKickBtn.SetDisabled(isCoolingDown);
        _FreeKickTimer.Object.SetActive(isCoolingDown);
        PlayFreeKickHighlightsOnReady(!isCoolingDown);
    }

    private void HandleonFreeKickTimerUpdate(double seconds)
    {
        if (seconds <= 0) HandleOnActivateFreeKick(false);
        else _FreeKickTimer.SetText(TimeUtilities.GetTimerString((long)seconds));
    }

    private void PlayFreeKickHighlightsOnReady(bool isReady) => _FreeKickHighlight.Object.SetActive(isReady);
}
