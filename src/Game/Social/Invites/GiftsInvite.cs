namespace Ostrelle.Game;

/// <summary>Brings friends into the game: those on the social network, or whomever else the player finds.</summary>
public sealed class GiftsInvite : GuiPanel
{
    public SceneObject _FBConnectedGroup;
    public SceneObject _FBNotConnectedGroup;

    /// <summary>Shown when nobody is left to invite.</summary>
    public SceneObject _NoFriendsGroup;
    public GiftsInviteMenu _Menu;

    /// <summary>The way to all others, beside the button for those picked.</summary>
    public SceneObject _Share;

    public void OnClickConnectToFB() => FacebookManager.LoginFrom(this, static _ => { });

    /// <summary>Whoever plays already is found there.</summary>
    public void OnClickAdd() => UiAddFriends.ShowUi();

    protected override void OnWake()
    {
        base.OnWake();
        FacebookManager.OnGetInvitableFriends.Add(_ => ShowGroups());
        _Menu.OnInvited.Add(OnInvited);
        _Menu._Menu.OnChoice.Add(count => _Share.SetActive(count > 0));
    }

    protected override void OnShown()
    {
        base.OnShown();
        ShowGroups();
        _Menu.PopulateItems();
    }

    private void OnInvited(bool isSent, int count)
    {
        ShowGroups();
        GuiManager.Instance.Popup.ShowPanel(
            new PopupData { title = "invite_friends", message = isSent ? "invite_friends_success" : "invite_friends_failed", okayText = "ok", showOk = true }, localize: true);
    }

    private void ShowGroups()
    {
        _FBConnectedGroup.SetActive(FacebookManager.HasAccount && !FacebookManager.IsNobodyLeftToInvite);
        _FBNotConnectedGroup.SetActive(!FacebookManager.HasAccount);
        _NoFriendsGroup.SetActive(FacebookManager.HasAccount && FacebookManager.IsNobodyLeftToInvite);
    }
}
