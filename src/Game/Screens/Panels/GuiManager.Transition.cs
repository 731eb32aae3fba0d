using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// The transition panel covers the screen while anybody holds it, and shows when the network is lost.
/// </summary>
public sealed partial class GuiManager
{
    /// <summary>In seconds: so long the player waits for the service without a word about it.</summary>
    public const float Patience = 5;

    /// <summary>Raised when the player doesn't want to wait for the network any longer.</summary>
    public readonly Signal OnPlayedOn = new();

    /// <summary>Whether losing the network is told at all.</summary>
    private static bool mCanShowNoInternetPopup = true;

    /// <summary>Who has a hold of his own.</summary>
    private readonly List<Component> holders = [];

    /// <summary>Holds taken less holds given back. One given back too many stays owed.</summary>
    private int mTransitionCallRefCount;
    private bool mShowingNoInternetPopup;
    private Routine uncovering;

    /// <summary>The transition panel has begun to darken the screen.</summary>
    internal static bool IsDark => HasTransitionPanel && Instance._TransitionPanel.IsSeen;

    private static bool IsStartingUp => ResourceManager.pCurrentLevel == "Startup";

    /// <summary>
    /// Takes a hold that belongs to a component, or gives it back. Each has one at most, and no longer than it is on: nobody waits
    /// for what has gone.
    /// </summary>
    public static void HoldTransitionPanel(Component holder, bool holds)
    {
        if (!HasTransitionPanel) return;
        if (holds)
        {
            Instance._TransitionPanel.ShowTransition("loading", UiTransitionPanel.TextPriority.Overridable);
            Instance.Enlist(holder);
        }
        else if (Instance.holders.Remove(holder)) HideTransitionPanel();
    }

    /// <summary>
    /// To be called by what takes a moment to leave, as a camera that rises first. From now on nothing can be pressed, until it
    /// has gone from the screen.
    /// </summary>
    public static void BeginLeaving(Component leaver)
    {
        if (!HasTransitionPanel) return;
        Instance._TransitionPanel.Shield();
        Instance.Enlist(leaver);
    }

    /// <summary>Takes a hold that belongs to nobody: only for who gives it back whatever happens.</summary>
    public static void ShowTransitionPanel(string textKey, UiTransitionPanel.TextPriority priority = UiTransitionPanel.TextPriority.Overridable)
    {
        if (!HasTransitionPanel) return;
        Instance._TransitionPanel.ShowTransition(textKey, priority);
        Instance.mTransitionCallRefCount++;
    }

    /// <summary>
    /// Gives a hold back; the last one hides the panel, unless it has to say that the network is gone. Behind the loading screen
    /// it goes at once, or it would still be fading when that does.
    /// </summary>
    public static void HideTransitionPanel()
    {
        if (!HasTransitionPanel || --Instance.mTransitionCallRefCount > 0) return;
        if (Instance.mShowingNoInternetPopup && mCanShowNoInternetPopup && !IsStartingUp) ShowNoInternetPopUp();
        else Instance._TransitionPanel.Hide(animate: !Scenes.FindFirst<UiLoadingScreen>());
    }

    /// <summary>
    /// Covers the screen until somebody far away has answered. Who goes on without the network waits no longer: his screen hears that there was no
    /// answer, and one that comes later isn't for it any more. What he has sent goes its way all the same.
    /// </summary>
    /// <param name="onAnswer">Gets the answer, or the default if there was none.</param>
    /// <param name="patience">After so many seconds he may go on, also if the service answers others. None where he has something to do meanwhile.</param>
    /// <returns>To be called with the answer.</returns>
    public static Action<T> Await<T>(Action<T> onAnswer, float? patience = null)
    {
        if (!HasTransitionPanel) return onAnswer;
        var (manager, isOver) = (Instance, false);
        manager.OnPlayedOn.AddForNext(GiveUp);
        ShowTransitionPanel("loading");
        // He has been told already, and would have to wait without a way out.
        if (ReachabilityVerifier.Status == ReachabilityStatus.Offline) ShowNoInternetPopUp();
        else if (patience is { } seconds) manager.Delay(OfferWayOut, seconds);
        return End;

        void OfferWayOut()
        {
            if (!isOver) ShowNoInternetPopUp();
        }

        void GiveUp() => End(default);

        void End(T answer)
        {
            if (isOver) return;
            isOver = true;
            manager.OnPlayedOn.Remove(GiveUp);
            try
            {
                onAnswer(answer);
            }
            finally
            {
                if (manager) HideTransitionPanel();
            }
        }
    }

    /// <summary>
    /// The same for a request to the web service. Without an answer it may have been done all the same: nothing is undone then, and the player
    /// reads no more than that the service can't be reached.
    /// </summary>
    /// <param name="onDone">Gets the reply's data.</param>
    /// <param name="refusal">What the player reads if the service has said no.</param>
    public static WebServiceEventHandler AwaitReply(Action<string> onDone, string refusal)
    {
        var onAnswer = Await<Action>(static act => act?.Invoke(), Patience);
        return (inEvent, reply, _) => onAnswer(() =>
        {
            if (inEvent == WebServiceEvent.COMPLETE) onDone(reply);
            else Instance.Popup.ShowPanel(WebRequest.IsRefusal ? refusal : "no_net_desc", showCancel: false);
        });
    }

    public static void HideTransitionPanel(float delay)
    {
        if (HasTransitionPanel) Instance.StartRoutine(HideTransitionPanelLater(delay));
    }

    /// <summary>Covers the way to the main menu, which takes the cover off when it stands.</summary>
    public static void CoverWayToMenu(bool covers)
    {
        if (!HasInstance()) return;
        Instance.StopRoutine(Instance.uncovering);
        if (covers) HoldTransitionPanel(Instance, holds: true);
        else if (Instance.holders.Contains(Instance)) Instance.uncovering = Instance.StartRoutine(UncoverMenu());
    }

    /// <summary>What was kept quiet is told as soon as it may be.</summary>
    public static void AllowNoInternetPopUp(bool state)
    {
        mCanShowNoInternetPopup = state;
        if (HasInstance() && Instance.mShowingNoInternetPopup) ShowNoInternetPopUp();
    }

    /// <summary>
    /// Tells that the network is gone: in a popup while the game starts or if the player is to answer, otherwise on the
    /// transition panel, which stays until the network is back.
    /// </summary>
    public static void ShowNoInternetPopUp(Action onOkay = null, bool showOk = false, bool showBtns = false)
    {
        if (!mCanShowNoInternetPopup || !HasInstance()) return;
        if (!IsStartingUp && !showOk)
        {
            if (HasTransitionPanel)
                Instance._TransitionPanel.ShowTransition(
                    "dialog_network_connection_retry_inprogress_message", UiTransitionPanel.TextPriority.Overridable, "no_internet", "no_net_desc");
        }
        else if (Instance.popupPanel)
        {
            var request = new PopupData { showOk = showOk, title = "no_internet", message = "no_net_desc", onOkayClicked = onOkay };
            Instance.popupPanel.ShowPanel(request, localize: true);
        }
    }

    /// <summary>It is told again when the network has been back and is lost once more, or when he asks for something that needs it.</summary>
    public static void PlayOnWithoutNetwork()
    {
        Instance.mShowingNoInternetPopup = false;
        Instance.OnPlayedOn.Raise();
        Instance._TransitionPanel.Hide(true);
        if (Instance.mTransitionCallRefCount > 0) Instance._TransitionPanel.ShowTransition("loading", UiTransitionPanel.TextPriority.Overridable);
    }

    private void Enlist(Component holder)
    {
        if (holders.Contains(holder)) return;
        holders.Add(holder);
        mTransitionCallRefCount++;
    }

    private void DropGoneHolders()
    {
        for (var i = holders.Count - 1; i >= 0; i--)
            if (!holders[i].IsOn) HoldTransitionPanel(holders[i], holds: false);
    }

    /// <summary>
    /// No other frames take the menu as long as its first ones, in which its pictures come: nobody has to see them, nor how the room of what was
    /// left is given back before.
    /// </summary>
    private static IEnumerator UncoverMenu()
    {
        Rendering.GiveBackRoom();
        for (var i = 0; i < 8; i++) yield return null;
        HoldTransitionPanel(Instance, holds: false);
    }

    private static IEnumerator HideTransitionPanelLater(float delay)
    {
        yield return Wait.Seconds(delay);
        HideTransitionPanel();
    }

    private void OnInternetStatusChanged(ReachabilityStatus status)
    {
        if (status == ReachabilityStatus.PendingVerification) return;
        if (!mShowingNoInternetPopup && popupPanel && popupPanel.Object.Active) return;
        if (status == ReachabilityStatus.NetVerified)
        {
            if (!IsStartingUp)
            {
                if (_TransitionPanel) _TransitionPanel.Hide(true);
            }
            else if (popupPanel && mShowingNoInternetPopup) popupPanel.Hide(true);
            mShowingNoInternetPopup = false;
        }
        else
        {
            mShowingNoInternetPopup = true;
            ShowNoInternetPopUp();
        }
    }
}
