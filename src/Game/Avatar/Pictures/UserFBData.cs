namespace Ostrelle.Game;

/// <summary>The player's own name and picture. The picture follows whatever he does to his avatar.</summary>
public sealed class UserFBData : UIProfilePicture2D
{
    public Label _Name;

    protected override void OnBegin()
    {
        _Name.Text = UserData.GetName();
        UserID = UserData.GetPlayerID();
        UserData.OnPlayerPicIsUpdated.Add(SetTexture);
        FacebookManager.OnGetUserData.Add(_ => _Name.Text = UserData.GetName());
        FacebookManager.OnUserPictureLoaded.Add(SetTexture);
    }
}
