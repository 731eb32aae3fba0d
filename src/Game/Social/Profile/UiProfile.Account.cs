namespace Ostrelle.Game;

/// <summary>What the player can do on his own profile: connect his account, choose his picture, look after his footballer.</summary>
public sealed partial class UiProfile
{
    /// <summary>Connects an account of the social network. Once that is done, the way to more friends takes its place.</summary>
    public SceneObject _FbButton;

    /// <summary>Lets a player whose account has a picture choose between that and the avatar's.</summary>
    public SceneObject _ProfilePicBtn;

    public void OnClickConnect() => FacebookManager.LoginFrom(this, OnLogin);

    /// <summary>The profile makes room: it may be wanted there for somebody else.</summary>
    public void OnClickFindFriends()
    {
        Hide(true);
        UiAddFriends.ShowUi();
    }

    public void OnPictureClicked() => GuiManager.Open<UiChoosePicture>(
        "common.gpak/ChoosePicture", choice => choice.OnPlayerPictureChanged.Assign(OnPlayerPictureChanged), Object);

    public void OnClickShareBuddyCode() => NativeShare.ShareBuddyCode();

    public void OnClickChange()
    {
        if (GraskFSM.pInstance.current.name == States.LockerRoom) return;
        Hide(true);
        GraskFSM.pInstance.ChangeState(States.LockerRoom);
    }

    private void OnLogin(bool success)
    {
        if (!success) return;
        // The profile that the service keeps for the account has taken the place of the former.
        mPlayer = UserData.pInstance;
        ShowPlayerStats();
    }

    private void OnPlayerPictureChanged(bool usesAvatar)
    {
        UserData.pInstance.UseAvatarPic = usesAvatar;
        UserData.Save();
        UserData.pInstance.RefreshData();
        _AvPicture.UpdatePicture();
    }

    private void ShowAccount()
    {
        _FbButton.SetActive(!FacebookManager.HasAccount);
        _ProfilePicBtn.SetActive(IsOwn && FacebookManager.pIsLoggedIn && FacebookManager.pCurrentUser is { } user && user.Picture);
    }
}
