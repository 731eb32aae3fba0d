namespace Ostrelle.Baker;

/// <summary>What a ".stadium" file can set. Lengths in metres.</summary>
internal sealed class StadiumStyle
{
    /// <summary>The lights that the stadium can be seen in, the usual one first: names of ".mood" files.</summary>
    public string Moods { get; set; } = "Evening";

    public Color Grass { get; set; } = Color.Parse("#4E8A32");

    /// <summary>The width of the mown stripes.</summary>
    public float Stripes { get; set; } = 5.5f;

    /// <summary>How bare the goal mouth is, 0 to 1.</summary>
    public float Wear { get; set; } = 0.5f;

    public Color Concrete { get; set; } = Color.Parse("#8E97A6");

    /// <summary>What flies at a goal.</summary>
    public string Confetti { get; set; } = "#E5352F #FFFFFF #F2C230 #2F62E0";

    public Color Seats { get; set; } = Color.Parse("#1E4FA3");

    /// <summary>The colour of walls, roofs and masts.</summary>
    public Color Steel { get; set; } = Color.Parse("#DDE4EC");

    /// <summary>The colour of front walls and railings.</summary>
    public Color Trim { get; set; } = Color.Parse("#16305F");

    public float Side { get; set; } = 42;

    public float End { get; set; } = 8.5f;

    public float Corner { get; set; } = 12;

    public float Rows { get; set; } = 15;

    /// <summary>Rows of the upper tiers along the sides.</summary>
    public float UpperRows { get; set; } = 14;

    /// <summary>How steep the stands rise: the height of a row.</summary>
    public float Rise { get; set; } = 0.44f;

    /// <summary>How high the houses round about are.</summary>
    public float TownHeight { get; set; } = 30;

    /// <summary>Another number gives another town.</summary>
    public float TownSeed { get; set; } = 5;
}
