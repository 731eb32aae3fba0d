namespace Ostrelle.Game;

/// <summary>
/// Says that the service is down, or when it will be: once a launch, to everybody who comes to the menu. New players and those whom
/// the menu is about to teach get no other popup.
/// </summary>
internal static class MaintenanceNotice
{
    private static bool hasLooked;

    /// <param name="onRead">Called when the player has closed the notice.</param>
    /// <returns>Whether there is one.</returns>
    public static bool Show(Action onRead)
    {
        // An announcement counts how often it was asked for.
        if (hasLooked || !ServerDown.pIsReady || !ServerTime.pIsReady || GuiPanel._ExclusiveCount > 0) return false;
        hasLooked = true;
        if (Find(ServerDown.pInstance) is not { } notice) return false;
        var (popup, window) = (GuiManager.Instance.popupPanel, ServerDown.pInstance.Scheduled);
        var text = notice.Text?.Replace("{0}", window?.StartTime).Replace("{1}", window?.EndTime);
        popup.ShowPanel(new PopupData { title = notice.Title, message = text, showOk = true }, localize: false);
        popup.OnDidHide.AddForNext(_ => onRead());
        return true;
    }

    private static ServerDownMessage Find(ServerDown state) =>
        state is { Down: true } ? state.GetMessage() : ServerDownScheduled.ShouldShowMessage() ? state.Scheduled.GetMessage() : null;
}
