namespace Ostrelle.Game;

/// <summary>Takes pictures of avatars.</summary>
public sealed class AvPhotoManager : Singleton<AvPhotoManager>
{
    /// <summary>Calls back with the picture, or with none when there is nobody to take it of.</summary>
    public void TakeAvatarPic(PlayerModelAligner inAligner, Action<Texture> inCallback) => inCallback(null);

    protected override void OnWake() => RegisterSingleton(this);
}
