namespace Ostrelle.Baker;

internal enum HatCut
{
    Sombrero, Cowboy, Woolly, Helmet,
}

/// <summary>A hat, and the colour of the short hair below it.</summary>
internal sealed class HatStyle
{
    public HatCut Cut { get; set; }
    public Color Base { get; set; } = Color.Parse("#D9B36A");

    /// <summary>Round the head, and whatever else decorates it.</summary>
    public Color Band { get; set; } = Color.Parse("#C81E32");
    public Color Trim { get; set; } = Color.White;
    public Color Hair { get; set; } = Color.Parse("#2E2018");
}
