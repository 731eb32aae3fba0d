namespace Ostrelle.Game;

public sealed partial class GuiManager
{
    /// <summary>Once for a player: the reward for connecting an account, or a word about it if that was given already.</summary>
    public static void ShowConnectedToFBMessage()
    {
        const string shown = "FB_Linked";
        if (Preferences.Has(shown)) return;
        Preferences.Set(shown, 0);
        if (!UserData.pInstance.FBConnectRewarded)
        {
            UserData.pInstance.FBConnectRewarded = true;
            RewardPopupPanel.Show();
        }
        else if (HasInstance() && Instance.popupPanel)
            Instance.popupPanel.ShowPanel(
                RewardPopupPanel.AccountMessage, Localization.Get("ok"), null, "", null,
                showCancel: false, useInput: false, showOk: true, onCloseClicked: null, inClose: false, Localization.Get("fb_connect"));
    }

    /// <summary>Whoever has closed the login himself needs no word about it. Who is logged in has his account as soon as the service answers, unless that says no.</summary>
    public static void ShowNotConnectedToFBMessage()
    {
        if (FacebookManager.pLoginCancelled) return;
        var message = !FacebookManager.HasAccount || WebRequest.IsRefusal ? "fb_conn_failed" : "fb_conn_waits";
        Instance.Popup.ShowPanel(message, "ok", onOkayClicked: null, "", onCancelClicked: null, showCancel: false, inTitle: "tournament_title_info");
    }
}
