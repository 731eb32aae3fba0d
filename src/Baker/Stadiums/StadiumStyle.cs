namespace Ostrelle.Baker;

internal enum Surroundings
{
    Town, Mountains, Sea,

    /// <summary>Houses right behind the stands, and a town beyond them.</summary>
    Quarter,

    /// <summary>A roof over everything.</summary>
    Hall,
}

/// <summary>How a pitch is mown; its shader knows them by number.</summary>
internal enum Mowing
{
    /// <summary>Stripes from one touchline to the other.</summary>
    Across,

    /// <summary>Stripes that lead to the goal.</summary>
    Along,

    /// <summary>Rings round each goal.</summary>
    Rings,

    /// <summary>Squares.</summary>
    Checks,

    /// <summary>Squares that stand on a corner.</summary>
    Diamonds,
}

/// <summary>What a ".stadium" file can set. Lengths in metres.</summary>
internal sealed class StadiumStyle
{
    /// <summary>The lights that the stadium can be seen in, the usual one first: names of ".mood" files.</summary>
    public string Moods { get; set; } = "Evening";

    public Surroundings Surroundings { get; set; }

    /// <summary>How high the houses or islands round about are; mountains are higher.</summary>
    public float TownHeight { get; set; } = 30;

    public Color TownColor { get; set; } = new(0.5f, 0.5f, 0.55f);

    /// <summary>From the middle of the pitch to the first houses.</summary>
    public float TownDistance { get; set; } = 210;

    /// <summary>Another number gives another town or coast.</summary>
    public float TownSeed { get; set; } = 5;

    public float PitchWidth { get; set; } = 68;

    public float PitchLength { get; set; } = 105;

    public Color Grass { get; set; } = Color.Parse("#4E8A32");

    public Color Lines { get; set; } = Color.Parse("#F5FAF0");

    /// <summary>The width of the mown stripes.</summary>
    public float Stripes { get; set; } = 5.5f;

    public Mowing Mowing { get; set; } = Mowing.Along;

    /// <summary>How much its light and dark parts differ; below 0 those are light that would be dark, such as the stripe before the goal.</summary>
    public float Contrast { get; set; } = 1;

    /// <summary>1 for grass, less for a carpet.</summary>
    public float Blades { get; set; } = 1;

    /// <summary>1 for a court of beaten earth instead of grass, with the dust's colour below.</summary>
    public float Clay { get; set; }

    public Color Dust { get; set; } = Color.Parse("#DD9F6C");

    /// <summary>1 for the planks of a sports hall instead of grass, painted in the grass's colour before the goals.</summary>
    public float Parquet { get; set; }

    public Color Planks { get; set; } = Color.Parse("#C29A6B");

    /// <summary>How bare the goal mouth is, 0 to 1.</summary>
    public float Wear { get; set; } = 0.5f;

    /// <summary>Snow on the ground and in the air, 0 to 1.</summary>
    public float Snow { get; set; }

    /// <summary>From the touchlines to the front wall.</summary>
    public float SideRoom { get; set; } = 8;

    /// <summary>From the goal lines to the front wall.</summary>
    public float EndRoom { get; set; } = 8.5f;

    /// <summary>The radius of the bowl's corners.</summary>
    public float Corner { get; set; } = 12;

    /// <summary>1 for no stand behind the goal, so that one sees what lies round the stadium.</summary>
    public float Open { get; set; }

    public float Rows { get; set; } = 15;

    /// <summary>Rows of the upper tier; 0 for none.</summary>
    public float UpperRows { get; set; } = 14;

    /// <summary>1 lets the upper tier run all round, below a crown of floodlights; 0 along the sides only.</summary>
    public float Ring { get; set; }

    /// <summary>How steep the stands rise: the height of a row.</summary>
    public float Rise { get; set; } = 0.44f;

    public Color Concrete { get; set; } = Color.Parse("#8E97A6");

    public Color Seats { get; set; } = Color.Parse("#1E4FA3");

    /// <summary>The colour of roofs, girders and masts.</summary>
    public Color Steel { get; set; } = Color.Parse("#DDE4EC");

    /// <summary>How far left of the goal a big screen stands above the last row; 0 for none.</summary>
    public float Screen { get; set; }

    /// <summary>The colour of front walls and railings.</summary>
    public Color Trim { get; set; } = Color.Parse("#16305F");

    /// <summary>What stands about for fun: names of templates in the bundle of what all stadiums share.</summary>
    public string Props { get; set; } = "Bottles";

    /// <summary>How bright the fans are against the pitch, 0.5 to 1; in the dark some hold up their phones.</summary>
    public float StandLight { get; set; } = 1;

    /// <summary>How much of that reaches the last row.</summary>
    public float LastRowLight { get; set; } = 1;

    /// <summary>The layers of what one hears of the place: names of loops in the bundle of sounds.</summary>
    public string Sounds { get; set; } = "";

    /// <summary>What flies at a goal.</summary>
    public string Confetti { get; set; } = "#E5352F #FFFFFF #F2C230 #2F62E0";
}
