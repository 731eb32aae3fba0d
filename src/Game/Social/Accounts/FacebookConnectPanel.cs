namespace Ostrelle.Game;

/// <summary>Invites a guest to connect an account of the social network.</summary>
public sealed class FacebookConnectPanel : GuiPanel
{
    private const string Template = "Panel - FacebookConnect";

    private static FacebookConnectPanel instance;

    private readonly Signal OnConnectToFacebookYes = new();
    private readonly Signal OnConnectToFacebookNo = new();

    /// <summary>True until it has left the screen.</summary>
    public static bool pIsShown => instance;

    /// <summary>Shows nothing, and calls nobody, if the player is connected or is being asked already.</summary>
    public static void Show(Action onConnectYes, Action onConnectNo)
    {
        if (pIsShown || FacebookManager.HasAccount || !GuiManager.HasInstance()) return;
        GuiManager.Open<FacebookConnectPanel>(Template, panel =>
        {
            instance = panel;
            panel.OnConnectToFacebookYes.Assign(onConnectYes);
            panel.OnConnectToFacebookNo.Assign(onConnectNo);
        }, GuiManager.Instance._OverlayPanels.Object);
        UserData.AddData("FBConnectTimeStamp", ServerTime.pCurrentTimeString);
        UserData.pInstance.FBConnectShown++;
        UserData.Save();
    }

    public void OnFacebookPressed() => FacebookManager.LoginFrom(this, OnFBLogin);

    public void OnClose()
    {
        OnConnectToFacebookNo.Raise();
        Hide(true);
    }

    private void OnFBLogin(bool success)
    {
        Hide(true);
        (success ? OnConnectToFacebookYes : OnConnectToFacebookNo).Raise();
    }
}
