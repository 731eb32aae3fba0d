namespace Ostrelle.Game;

/// <summary>Lets a player with a social account choose which picture others see.</summary>
public sealed class UiChoosePicture : GuiPanel
{
    /// <summary>Raised with true for the avatar's portrait, with false for the social network's picture.</summary>
    public readonly Signal<bool> OnPlayerPictureChanged = new();

    public TextureWidget _FacebookPic;
    public TextureWidget _AvatarPic;

    public void ChooseAvatar() => Ask("choose_pic_avatar", isAvatar: true);

    public void ChooseNetwork() => Ask("choose_pic_fb", isAvatar: false);

    public void OnBack() => Hide(true);

    protected override void OnShown()
    {
        base.OnShown();
        _AvatarPic.Texture = PlayerIOManager.UserData.GetAvatarPicture();
        if (FacebookManager.pCurrentUser is { } user && user.Picture) _FacebookPic.Texture = user.Picture;
    }

    private void Ask(string question, bool isAvatar) => GuiManager.Instance.Popup.ShowPanel(
        new PopupData
        {
            title = "confirm", message = question, okayText = "yes", cancelText = "no", showOk = true, showCancel = true,
            onOkayClicked = () =>
            {
                OnPlayerPictureChanged.Raise(isAvatar);
                Hide(true);
            },
            onCancelClicked = () => Hide(true),
        },
        localize: true);
}
