namespace Ostrelle.Game;

/// <summary>Says that the service is down, or when it will be. Once a launch: what is announced has been fetched at the start.</summary>
public sealed class UserNotifyServerDown : UserNotify
{
    private ServerDownMessage notice;
    private bool hasLooked;

    private static PopupPanel Popup => GuiManager.Instance.popupPanel;

    public override bool IsReady() => ServerDown.pIsReady;

    /// <summary>An announcement counts how often it was asked for, so that happens only once.</summary>
    public override bool CanShow()
    {
        if (!hasLooked && IsReady())
        {
            hasLooked = true;
            notice = Find(ServerDown.pInstance);
        }
        return notice is not null && IsScreenFree;
    }

    public override void Show()
    {
        var window = ServerDown.pInstance.Scheduled;
        var text = notice.Text?.Replace("{0}", window?.StartTime).Replace("{1}", window?.EndTime);
        Popup.ShowPanel(new PopupData { title = notice.Title, message = text, showOk = true }, localize: false);
        notice = null;
    }

    public override bool IsDone() => !Popup.Object.Active;

    private static ServerDownMessage Find(ServerDown state) =>
        state is { Down: true } ? state.GetMessage() : ServerDownScheduled.ShouldShowMessage() ? state.Scheduled.GetMessage() : null;
}
