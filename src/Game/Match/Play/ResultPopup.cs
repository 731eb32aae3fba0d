/*
 * Offers two ways on from a lost level: okay plays the same level again, cancel goes back to the
 * state that WayBack names. Without a dialog to show them in, Show goes back at once, so that the
 * player isn't stuck in the ended level.
 */
namespace Ostrelle.Game;

/// <summary>Tells in the shared dialog how a level has ended, and leads on.</summary>
internal static class ResultPopup
{
    /// <summary>
    /// Levels count from 0 inside and from 1 for the player: 4 is shown as 5.
    /// </summary>
    private static string Level => $"{StageManager.currentMatch + 1}";

    public static void ShowLost() => Show(
        Localization.Get("level_lost").Replace("{x}", Level), Localization.Get("level_lost_advice"),
        "try_again", static () => SinglePlayerLogic.PlayLevel(StageManager.currentMatch));

    /// <summary>A level can't be begun: energy comes back with time.</summary>
    public static void ShowTired()
    {
        GuiManager.Instance.Popup.ShowPanel("level_needs_energy", showCancel: false);
        GoBack();
    }

    /// <summary>
    /// Title and message come as finished text, goOn as a key that is looked up here.
    /// </summary>
    private static void Show(string title, string message, string goOn, Action onGoOn)
    {
        if (!GuiManager.HasInstance() || !GuiManager.Instance.Popup)
        {
            GoBack();
            return;
        }
        var request = new PopupData
        {
            title = title, message = message, okayText = Localization.Get(goOn), onOkayClicked = onGoOn, showOk = true,
            cancelText = "to_menu", onCancelClicked = GoBack, showCancel = true,
        };
        GuiManager.Instance.Popup.ShowPanel(request, localize: false);
    }

    private static void GoBack()
    {
        // If that state is current already, it isn't entered again.
        if (GraskFSM.pInstance.current.name != SinglePlayerLogic.WayBack) GraskFSM.pInstance.ChangeState(SinglePlayerLogic.WayBack);
    }
}
