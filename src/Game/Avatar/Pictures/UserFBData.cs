namespace Ostrelle.Game;

/// <summary>The player's own name and picture. The picture follows whatever he does to his avatar.</summary>
public sealed class UserFBData : UIProfilePicture2D
{
    [Optional] public Label _Name;

    protected override void OnBegin()
    {
        ShowName();
        UserID = UserData.GetPlayerID();
        UserData.OnPlayerPicIsUpdated.Add(SetTexture);
        FacebookManager.OnGetUserData.Add(this, _ => ShowName());
        FacebookManager.OnUserPictureLoaded.Add(SetTexture);
    }

    private void ShowName()
    {
        if (_Name) _Name.Text = UserData.GetName();
    }
}
