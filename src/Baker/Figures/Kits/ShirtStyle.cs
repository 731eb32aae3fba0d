namespace Ostrelle.Baker;

internal enum ShirtPattern
{
    Plain, Stripes, Pinstripes, Hoops, Band, Sash, Halves, Quarters, Chevron, Checks, Fade, Diamonds, Tartan, Waves,
}

/// <summary>What a shirt looks like.</summary>
internal sealed class ShirtStyle
{
    public ShirtPattern Pattern { get; set; }
    public Color Base { get; set; } = Color.Parse("#C81E32");

    /// <summary>The colour of the pattern.</summary>
    public Color Second { get; set; } = Color.White;

    /// <summary>Collar and sleeve ends.</summary>
    public Color Trim { get; set; } = Color.White;

    /// <summary>As the base unless given.</summary>
    public Color Sleeves { get; set; } = Color.Clear;
    public Color Crest { get; set; } = Color.Parse("#FFC533");

    /// <summary>A word on the chest, and a small number.</summary>
    public string Sponsor { get; set; } = "";
    public string Number { get; set; } = "";

    /// <summary>The colour of word and number.</summary>
    public Color Letters { get; set; } = Color.White;

    internal Print? Print { get; set; }

    /// <summary>Whether name and number would drown in the pattern: it leaves a plain field on the back for them.</summary>
    internal bool IsBusy => Pattern is ShirtPattern.Stripes or ShirtPattern.Pinstripes or ShirtPattern.Hoops
        or ShirtPattern.Checks or ShirtPattern.Diamonds or ShirtPattern.Tartan or ShirtPattern.Waves;

    /// <summary>Whether name and number stand on both colours.</summary>
    internal bool IsHalved => Pattern is ShirtPattern.Halves or ShirtPattern.Quarters;
}
