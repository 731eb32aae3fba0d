namespace Ostrelle.Engine;

/// <summary>A whole texture: a downloaded picture, a photo, a camera's view.</summary>
[Element("texture")]
public class TextureWidget : Widget
{
    [Authored] private Texture? texture;
    [Authored] private Rect part = new(0, 0, 1, 1);

    [Markup("img")] public Texture? Texture
    {
        get => texture;
        set
        {
            if (value == texture) return;
            texture = value;
            MarkContentChanged();
        }
    }

    /// <summary>The part that shows, in fractions from the upper left corner.</summary>
    [Markup("part")] public Rect Part
    {
        get => part;
        set
        {
            part = value;
            MarkChanged();
        }
    }

    protected internal override Vector2 Measure(float width) => texture ? new Vector2(texture.Width, texture.Height) : Vector2.Zero;

    protected internal override void Draw(WidgetGeometry geometry)
    {
        if (texture) geometry.Add(texture, -Area.Size / 2, Area.Size / 2, part, Color);
    }
}
