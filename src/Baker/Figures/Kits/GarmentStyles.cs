namespace Ostrelle.Baker;

internal sealed class ShortsStyle
{
    public Color Base { get; set; } = Color.White;

    /// <summary>A stripe down the side and the hem.</summary>
    public Color Trim { get; set; } = Color.Parse("#C81E32");
    public string Number { get; set; } = "";
    internal Print? Print { get; set; }
}

internal sealed class SocksStyle
{
    public Color Base { get; set; } = Color.Parse("#C81E32");

    /// <summary>The rolled top.</summary>
    public Color Top { get; set; } = Color.White;

    /// <summary>Hoops below the top; as many as asked for.</summary>
    public Color Second { get; set; } = Color.White;
    public float Hoops { get; set; }
    internal Print? Print { get; set; }
}

internal class ShoesStyle
{
    public Color Base { get; set; } = Color.Parse("#23272E");
    public Color Second { get; set; } = Color.Parse("#B6F03C");
    public Color Sole { get; set; } = Color.Parse("#F0F0F0");
    public Color Laces { get; set; } = Color.White;
    internal Print? Print { get; set; }
}

/// <summary>Shoes that are cut differently from the usual boot; lengths in millimetres.</summary>
internal sealed class FootwearStyle : ShoesStyle
{
    /// <summary>How high it goes above the ankle.</summary>
    public float Shaft { get; set; } = 18;

    /// <summary>The size of the toe cap; 1 is usual.</summary>
    public float Toe { get; set; } = 1;

    /// <summary>1 with studs, 0 without.</summary>
    public float Studs { get; set; } = 1;
}

internal sealed class GlovesStyle
{
    public Color Base { get; set; } = Color.Parse("#B6F03C");
    public Color Second { get; set; } = Color.Parse("#1D2026");
    public Color Palm { get; set; } = Color.Parse("#F2F2F2");
}
