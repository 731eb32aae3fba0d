namespace Ostrelle.Baker;

internal enum BallPrint
{
    None, Swirl, Rings, Splash, Dots, Flames, Bolts, Marble,
}

/// <summary>A football's leather.</summary>
internal sealed class BallStyle
{
    /// <summary>The twenty large panels, the twelve small ones, and the seams.</summary>
    public Color Base { get; set; } = Color.Parse("#F7F7F2");
    public Color Panels { get; set; } = Color.Parse("#121724");
    public Color Seams { get; set; } = Color.Parse("#737885");

    /// <summary>What is printed over the panels, from two colours.</summary>
    public BallPrint Print { get; set; }
    public Color Second { get; set; } = Color.White;
    public Color Third { get; set; } = Color.White;
}
