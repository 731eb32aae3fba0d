namespace Ostrelle.Baker;

/// <summary>What the settings of a ".city" file can say: the hour of the day and the colours of the land.</summary>
internal sealed class CityStyle
{
    public Color Sun { get; set; } = Color.Parse("#FFF1D6");
    public float SunPower { get; set; } = 1;

    /// <summary>Degrees above the horizon.</summary>
    public float SunHeight { get; set; } = 48;

    /// <summary>From where it shines: 0 is from behind the camera, 90 from the right, -90 from the left.</summary>
    public float SunSide { get; set; } = -50;

    /// <summary>The light that comes from everywhere.</summary>
    public Color Air { get; set; } = Color.Parse("#9DB4DC");
    public float AirPower { get; set; } = 0.55f;

    /// <summary>Behind the land, from its rim up.</summary>
    public Color SkyLow { get; set; } = Color.Parse("#D6ECF7");
    public Color SkyTop { get; set; } = Color.Parse("#6DB4EC");

    /// <summary>How bright windows and lanterns shine, 0 by day.</summary>
    public float Lamps { get; set; }

    public Color Grass { get; set; } = Color.Parse("#86BE56");
    public Color Flowers { get; set; } = Color.Parse("#F6D75A");
    public Color Sand { get; set; } = Color.Parse("#E9D3A0");
    /// <summary>The earth of gardens.</summary>
    public Color Field { get; set; } = Color.Parse("#A87B50");
    public Color Paving { get; set; } = Color.Parse("#D8CBB6");
    public Color Street { get; set; } = Color.Parse("#8D919B");
    public Color Water { get; set; } = Color.Parse("#3FA7D8");

    /// <summary>The road of the levels.</summary>
    public Color Path { get; set; } = Color.Parse("#F3E2BE");

    /// <summary>Colours to choose from, one for each house or tree.</summary>
    public string Walls { get; set; } = "#F7E7CF #F2CFA4 #EFB79A #F9F1E2";
    public string Roofs { get; set; } = "#C9583C #B5472F #D77A4A";
    public string Leaves { get; set; } = "#5FA23E #79B548 #4C8F3C";

    /// <summary>Awnings, boats, umbrellas.</summary>
    public string Cloth { get; set; } = "#E5453B #2F7BEA #FFC533 #FFFFFF";
}
