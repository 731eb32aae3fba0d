namespace Ostrelle.Game;

/// <summary>A player's picture on a screen.</summary>
public class UIProfilePicture2D : UIProfilePictureBase
{
    private TextureWidget widget;

    /// <summary>Whose picture it is, for as long as there is none.</summary>
    [Runtime]
    public string PlayerName
    {
        set
        {
            if (GetInParents<Initials>() is { } initials) initials.Show(value);
        }
    }

    protected override void Prepare()
    {
        if (widget) return;
        widget = Get<TextureWidget>();
        mDefault = widget.Texture;
    }

    /// <summary>One that has never been seen finds its picture when it begins.</summary>
    protected override void Draw(Texture texture)
    {
        if (widget) widget.Texture = texture;
    }
}
