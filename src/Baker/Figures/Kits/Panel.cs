namespace Ostrelle.Baker;

/// <summary>A piece of cloth in a garment's texture, and how much of the texture a metre takes in each direction.</summary>
internal readonly record struct Panel(float Left, float Bottom, float Right, float Top, float MetreAcross, float MetreUp);
