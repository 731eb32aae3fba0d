namespace Ostrelle.Game;

/// <summary>The screen of the state: the last result, and the way into the next match.</summary>
public sealed partial class BlitzPreMatchLogic
{
    private const string Screen = "blitz.gpak/Panel - BlitzPreMatch";

    private BlitzPreMatchPanel panel;

    public void HandleOnClose()
    {
        StageManager.postBlitzUserData = null;
        fsm.ChangeState(SinglePlayerLogic.WayBack);
    }

    private void OpenScreen() => GuiManager.Open<BlitzPreMatchPanel>(Screen, TakeScreen, GuiManager.Instance._StatePanels.Object, onFailed: () =>
    {
        DamagedData.Report(ResourceManager.GetBundleName(Screen));
        HandleOnClose();
    });

    /// <summary>The player may have left while it was loaded.</summary>
    private void TakeScreen(BlitzPreMatchPanel opened)
    {
        if (!isRunning)
        {
            opened.Object.Destroy();
            return;
        }
        panel = opened;
        panel.OnPlayClicked.AddOnce(PlayNew);
        panel.OnFinishClicked.AddOnce(PlayAgain);
        panel.OnCloseClicked.AddOnce(HandleOnClose);
        ShowPrices();
        panel.ShowRecord(OfflineBlitzServer.Record);
        if (StageManager.postBlitzUserData is [var mine, ..]) panel.ShowResult(StageManager.matchStateData.matchScoreRecord, mine.isNewBest);
    }

    private void ShowPrices() =>
        panel.SetData(IsNewFree, BlitzLogic.PriceOf(isReplay: false), BlitzLogic.PriceOf(isReplay: true));

    private void PlayNew()
    {
        pIsReplaying = false;
        if (!CanEnter()) return;
        Refresh();
        fsm.ChangeState(States.Blitz);
    }

    private void PlayAgain()
    {
        ReplayRound();
        if (CanEnter()) fsm.ChangeState(States.Blitz);
    }

    /// <summary>The first kick takes the energy, so it must be there.</summary>
    private bool CanEnter()
    {
        if (!ConnectivityMonitor.pIsInternetAvailable)
        {
            GuiManager.ShowNoInternetPopUp(showOk: true);
            return false;
        }
        if (PlayerIOManager.Energy.IsHaveEnergy(EntryCost)) return true;
        LivesRefillPanel.ShowEnergyPanel();
        return false;
    }

    /// <summary>A free game may become due while the player looks on.</summary>
    private void UpdateFreeGame()
    {
        if (!panel) return;
        var wait = nextPlayTime - ServerTime.pCurrentTime;
        if (!pCanPlay && wait <= TimeSpan.Zero)
        {
            pCanPlay = true;
            ShowPrices();
        }
        panel.SetTimeSpan(wait);
    }
}
