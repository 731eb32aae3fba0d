namespace Ostrelle.Engine;

public enum SpriteFill
{
    /// <summary>All of the picture.</summary>
    None,
    /// <summary>From one side, as much as the fill amount says.</summary>
    Left, Right, Bottom, Top,
    /// <summary>Round the middle, beginning at the top.</summary>
    Clockwise, CounterClockwise,
}

/// <summary>A picture from an atlas: stretched, with edges that keep their size, repeated, or filled in part.</summary>
[Element("sprite")]
public class SpriteWidget : Widget
{
    [Authored] private AtlasSprite? sprite;
    [Authored] private Atlas? atlas;
    [Authored] private string spriteName = "";
    [Authored] private bool isTiled;
    [Authored] private bool isMirrored;
    [Authored] private SpriteFill fill;
    [Authored] private float fillAmount = 1;

    [Markup("img")]
    public AtlasSprite? Sprite
    {
        get => sprite;
        set
        {
            if (value == sprite) return;
            sprite = value;
            if (value)
            {
                spriteName = value.Name;
                if (value.Atlas) atlas = value.Atlas;
            }
            MarkContentChanged();
        }
    }

    /// <summary>The picture by its name in the atlas. An unknown name shows nothing.</summary>
    public string SpriteName
    {
        get => spriteName;
        set
        {
            Sprite = atlas ? atlas.Find(value) : null;
            spriteName = value;
        }
    }

    public bool HasSprite(string name) => atlas && atlas.Find(name);

    /// <summary>Repeats the picture at its own size in place of stretching it.</summary>
    [Markup("tiled")]
    public bool IsTiled
    {
        get => isTiled;
        set => Set(ref isTiled, value);
    }

    /// <summary>Left and right change places.</summary>
    [Markup("mirrored")]
    public bool IsMirrored
    {
        get => isMirrored;
        set => Set(ref isMirrored, value);
    }

    [Markup("fill")]
    public SpriteFill Fill
    {
        get => fill;
        set => Set(ref fill, value);
    }

    /// <summary>How much of the picture shows, 0 to 1; counts with a <see cref="Fill"/> only.</summary>
    [Markup("amount")]
    public float FillAmount
    {
        get => fillAmount;
        set => Set(ref fillAmount, Maths.Share(value));
    }

    protected internal override Vector2 Measure(Vector2 room) => sprite ? sprite.Size : Vector2.Zero;

    protected internal override void Draw(WidgetGeometry geometry)
    {
        if (!sprite || sprite.Sheet.TextureFor(PixelsPerUnit * Enlargement(sprite)) is not { } texture) return;
        var painter = new SpritePainter(geometry, sprite, texture, Color, Area.Size, isMirrored);
        if (isTiled) painter.Tile();
        else if (fill >= SpriteFill.Clockwise) painter.FillRound(fillAmount, fill == SpriteFill.Clockwise);
        else painter.Stretch(fill, fillAmount);
    }

    /// <summary>
    /// How much larger than drawn the picture shows. Borders and tiles keep their size, whatever that of the widget, and what is
    /// stretched further than the fine texture reaches, such as light and shade, is meant to be soft. One colour stays with the
    /// texture of its neighbours however it is scaled.
    /// </summary>
    private float Enlargement(AtlasSprite shown)
    {
        if (shown.IsPlain) return 1 / MathF.Max(1, MathF.Max(Area.Scale.X, Area.Scale.Y));
        if (isTiled || !shown.Border.IsEmpty || shown.Size.X <= 0 || shown.Size.Y <= 0) return 1;
        var factor = Math.Max(Area.Size.X / shown.Size.X, Area.Size.Y / shown.Size.Y);
        return factor > 2 ? 1 : factor;
    }

    private void Set<T>(ref T field, T value)
    {
        if (EqualityComparer<T>.Default.Equals(field, value)) return;
        field = value;
        MarkChanged();
    }
}
