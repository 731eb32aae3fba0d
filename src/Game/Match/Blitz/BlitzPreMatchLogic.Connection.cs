namespace Ostrelle.Game;

/// <summary>A blitz needs the network. This watches over it, and over the ends of the boards' days and weeks.</summary>
public sealed partial class BlitzPreMatchLogic
{
    /// <summary>Seconds between two questions for the time.</summary>
    public float _UpdateServerTimeFrequency = 10;

    private float nextQuestion;

    /// <summary>The player was about to shoot when the connection broke.</summary>
    private bool wasAcceptingSwipes;

    public void OnInternetStateChange(bool connected)
    {
        var match = BlitzLogic.Instance;
        if (!isRunning && !(match && match.isRunning)) return;
        if (connected) Resume();
        else Interrupt();
    }

    /// <summary>The player has read that the network is gone.</summary>
    public void HandleOnClickedOkay()
    {
        if (BlitzLogic.Instance.isRunning) BlitzLogic.Instance.ConnectionLost();
        HandleOnClose();
    }

    private void Interrupt()
    {
        if (BlitzLogic.Instance.Shots is { } shots && shots)
        {
            wasAcceptingSwipes = shots.AcceptingSwipes;
            shots.AcceptingSwipes = false;
        }
        GuiManager.ShowNoInternetPopUp(HandleOnClickedOkay, showOk: true);
    }

    private void Resume()
    {
        GuiManager.Instance.Popup.HidePanel();
        if (wasAcceptingSwipes && BlitzLogic.Instance.Shots is { } shots && shots) shots.AcceptingSwipes = true;
        wasAcceptingSwipes = false;
    }

    /// <summary>A day or a week of the boards has ended: the service knows when the next one does.</summary>
    private void RenewResets()
    {
        if (Clock.RealTime < nextQuestion || ServerTime.pGuestData is { dailyLBReset: > 0, weeklyLBReset: > 0 }) return;
        nextQuestion = Clock.RealTime + _UpdateServerTimeFrequency;
        Preferences.Delete("NotificationSet");
        ServerTime.Init();
    }
}
