namespace Ostrelle.Game;

/// <summary>Two ways to a new friend: his code, or a stranger whom the player likes.</summary>
public sealed class UiAddFriends : GuiPanel
{
    private const string Template = "playwithfriends.gpak/Panel - Addfriends";

    public TextInput _Input;

    /// <summary>The player's own code, for others.</summary>
    public Label _BuddyCode;
    public UiFriendItem[] _RandomPlayers;

    /// <summary>For who has no account on the social network: his friends there come with it.</summary>
    public SceneObject _Connect;

    private Strangers strangers;

    public static void ShowUi() => GuiManager.Open<UiAddFriends>(Template, name: "AddFriends", onFailed: static () => ZVDebug.LogError("Failed to load AddFriendsPopUp"));

    /// <summary>Codes have no capitals.</summary>
    public void OnBuddyCodeChange(string text)
    {
        var code = text.ToLowerInvariant();
        if (code != text) _Input.Value = code;
    }

    public void OnClickAdd() => Ask(_Input.Value.Trim());

    public void OnClickAddRandom(UiFriendItem row) => Ask(row.pFriendInfo?._BuddyCode);

    public void OnClickShareBuddyCode() => NativeShare.ShareBuddyCode();

    /// <summary>Friends who come along stand behind this screen.</summary>
    public void OnClickConnect() => FacebookManager.LoginFrom(this, success =>
    {
        if (success) Hide(true);
    });

    public void OnBack() => Hide(true);

    protected override void OnShown()
    {
        base.OnShown();
        _Input.Value = "";
        _BuddyCode.Text = UserData.pBudyCode;
        _Connect.SetActive(!FacebookManager.HasAccount);
        strangers ??= new Strangers(_RandomPlayers);
        strangers.Load();
    }

    private void Ask(string code)
    {
        if (string.IsNullOrEmpty(code)) ShowMessage("invalid_buddy_code");
        else if (FriendCode.ReadingsOf(code).Contains(UserData.pBudyCode)) ShowMessage("own_buddy_code");
        else if (FriendManager.GetFriendByTypedCode(code) is not null) ShowMessage("existing_buddy_code");
        else FriendRequests.Send(code, () => OnFriendRequestSent(code));
    }

    private void OnFriendRequestSent(string code)
    {
        if (!this) return;
        // The second half of a double click would find the field empty, or somebody else in the row.
        drawPanel.Arrive(Panel.SlowDoubleClick);
        if (_Input.Value.Trim() == code) _Input.Value = "";
        strangers.Remove(code);
    }

    private static void ShowMessage(string message) => GuiManager.Instance.Popup.ShowPanel(message, "ok", null, "", null, showCancel: false);
}
