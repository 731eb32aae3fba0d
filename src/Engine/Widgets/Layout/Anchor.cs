namespace Ostrelle.Engine;

/// <summary>A point of a rectangle by fractions from its lower left corner: the side or corner that a widget keeps to.</summary>
public readonly record struct Anchor(float X, float Y)
{
    public static readonly Anchor Center = new(0.5f, 0.5f);
    public static readonly Anchor Top = new(0.5f, 1);
    public static readonly Anchor Bottom = new(0.5f, 0);
    public static readonly Anchor Left = new(0, 0.5f);
    public static readonly Anchor Right = new(1, 0.5f);
    public static readonly Anchor TopLeft = new(0, 1);
    public static readonly Anchor TopRight = new(1, 1);
    public static readonly Anchor BottomLeft = new(0, 0);
    public static readonly Anchor BottomRight = new(1, 0);

    /// <summary>Reads "center", "top", "top-right" and so on.</summary>
    public static bool TryParse(string? text, out Anchor anchor)
    {
        Anchor? known = text switch
        {
            "center" => Center,
            "top" => Top,
            "bottom" => Bottom,
            "left" => Left,
            "right" => Right,
            "top-left" => TopLeft,
            "top-right" => TopRight,
            "bottom-left" => BottomLeft,
            "bottom-right" => BottomRight,
            _ => null,
        };
        anchor = known ?? Center;
        return known is not null;
    }
}
