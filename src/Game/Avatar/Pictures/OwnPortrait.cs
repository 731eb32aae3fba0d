namespace Ostrelle.Game;

/// <summary>The player himself on a picture among others, glad to be there.</summary>
public sealed class OwnPortrait : Component
{
    protected override void OnSwitchedOn()
    {
        var picture = Get<TextureWidget>();
        picture.Texture = UserData.pPicture;
        AvPhotoManager.Portray(UserData.GetPlayerID(), "Joy", portrait => picture.Texture = portrait);
    }
}
