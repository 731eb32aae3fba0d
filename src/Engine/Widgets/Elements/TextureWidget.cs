namespace Ostrelle.Engine;

/// <summary>A whole texture: a downloaded picture, a photo, a camera's view.</summary>
[Element("texture")]
public class TextureWidget : Widget
{
    [Authored] private Texture? texture;
    [Authored] private Rect part = new(0, 0, 1, 1);
    [Authored] private bool isRound;

    [Markup("img")]
    public Texture? Texture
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
    [Markup("part")]
    public Rect Part
    {
        get => part;
        set
        {
            part = value;
            MarkChanged();
        }
    }

    /// <summary>Cuts a circle out of it. Its edge is rough: put a ring over it.</summary>
    [Markup("round")]
    public bool IsRound
    {
        get => isRound;
        set
        {
            isRound = value;
            MarkChanged();
        }
    }

    protected internal override Vector2 Measure(Vector2 room) => texture ? new Vector2(texture.Width, texture.Height) : Vector2.Zero;

    protected internal override void Draw(WidgetGeometry geometry)
    {
        if (!texture) return;
        if (isRound) DrawRound(geometry);
        else geometry.Add(texture, -Area.Size / 2, Area.Size / 2, part, Color);
    }

    private void DrawRound(WidgetGeometry geometry)
    {
        const int Corners = 40;
        for (var i = 0; i < Corners; i += 2) geometry.Add(texture!, At(0, 0), At(i, 1), At(i + 1, 1), At(i + 2, 1));

        CanvasVertex At(int corner, float radius)
        {
            var (sin, cos) = MathF.SinCos(MathF.Tau * corner / Corners);
            var place = new Vector2(cos, sin) * radius / 2;
            return WidgetGeometry.Corner(place * Area.Size, new Vector2(part.X + part.Width * (0.5f + place.X), part.Y + part.Height * (0.5f - place.Y)), Color.ToRgba());
        }
    }
}
