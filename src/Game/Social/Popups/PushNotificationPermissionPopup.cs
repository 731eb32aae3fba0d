using System.Text.Json;

namespace Ostrelle.Game;

/// <summary>
/// Asks whether the game may send notes to a player who is away: not too often, and never again once he has said yes. No
/// service sends such notes to a desktop, so nobody asks for it yet.
/// </summary>
public sealed class PushNotificationPermissionPopup : GuiPanel
{
    private const string _PushNotificationPermissionKey = "PushNotifPermission";
    private const string _PushNotificitaionPopupPath = "pushnotifpopup.gpak/Panel - Pushnotification";
    private const string _TotalPopupsShownKey = "PushNotifTotalPopups";

    private static PopupHistoryData mPopupData
    {
        get => field ??= LoadData();
        set;
    }
    private static bool mPopupShownForSession;

    /// <summary>Asks if it is time to; after whatever has the player's whole attention now.</summary>
    public static void ShowPushNotificationPermission()
    {
        if (pCurrentExclusiveUI is GuiPanel panel) panel.OnDidHide.AddForNext(static _ => ShowPushNotificationPermission());
        else if (CanShow()) GuiManager.Open<PushNotificationPermissionPopup>(_PushNotificitaionPopupPath, name: "Pf-PushNotificationPopup");
    }

    public void Allow() => Answer(0);

    public void Close() => Answer(-1);

    protected override void OnShown()
    {
        base.OnShown();
        mPopupShownForSession = true;
        mPopupData.mTotalPopupsShownPerSession++;
        if (IsMultiple(++mPopupData.mTotalPopupsShown, GameDataConfig.GetInt("PushNotificationToShowPerDay", 2)))
            mPopupData = new PopupHistoryData { mLastPopupShown = ServerTime.pCurrentTime };
        Preferences.Set(_TotalPopupsShownKey, mPopupData.ToJson());
        Preferences.Save();
    }

    private static bool CanShow()
    {
        if (!mPopupShownForSession) mPopupData.mTotalPopupsShownPerSession = 0;
        var shown = mPopupData.mTotalPopupsShownPerSession;
        return Preferences.GetInt(_PushNotificationPermissionKey, -1) < 0
            && (ServerTime.pCurrentTime - mPopupData.mLastPopupShown).TotalDays >= 1
            && (shown == 0 || !IsMultiple(shown, GameDataConfig.GetInt("PushNotificationToShowPerSession", -1)));
    }

    /// <summary>0 sets no limit.</summary>
    private static bool IsMultiple(int count, int limit) => limit != 0 && count % limit == 0;

    private static PopupHistoryData LoadData()
    {
        try
        {
            if (Preferences.GetText(_TotalPopupsShownKey) is { Length: > 0 } text) return text.FromJson<PopupHistoryData>() ?? new();
        }
        catch (JsonException e)
        {
            ZVDebug.LogError("Failed to deserialize push notification popup data " + e);
        }
        return new();
    }

    private void Answer(int permission)
    {
        Preferences.Set(_PushNotificationPermissionKey, permission);
        Preferences.Save();
        Hide(true);
    }
}
