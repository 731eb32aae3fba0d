namespace Ostrelle.Game;

/// <summary>A player's picture on a screen.</summary>
public class UIProfilePicture2D : UIProfilePictureBase
{
    private TextureWidget widget;

    protected override void OnWake()
    {
        widget = Get<TextureWidget>();
        mDefault = widget.Texture;
    }

    protected override void Draw(Texture texture) => widget.Texture = texture;
}
