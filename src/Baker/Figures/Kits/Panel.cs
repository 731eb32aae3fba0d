namespace Ostrelle.Baker;

/// <summary>A piece of cloth in a garment's texture, and how much of the texture a metre takes in each direction.</summary>
internal readonly record struct Panel(float Left, float Bottom, float Right, float Top, float MetreAcross, float MetreUp)
{
    public bool Touches(Vector2 place, float reach) =>
        place.X > Left - reach && place.X < Right + reach && place.Y > Bottom - reach && place.Y < Top + reach;
}
