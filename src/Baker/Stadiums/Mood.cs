using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>The light, air and sky of a time of day, as a ".mood" file sets them.</summary>
internal sealed class Mood
{
    public Color Sun { get; set; } = Color.Parse("#FFF1D6");
    public float SunPower { get; set; } = 1.05f;

    /// <summary>Degrees above the horizon.</summary>
    public float SunHeight { get; set; } = 50;

    /// <summary>From where the light comes: 0 is from behind the goal, 90 from the right.</summary>
    public float SunSide { get; set; } = 140;

    public Color AmbientSky { get; set; } = Color.Parse("#8094B8");
    public Color AmbientGround { get; set; } = Color.Parse("#4D4D3D");
    public Color SkyTop { get; set; } = Color.Parse("#2E7AD6");
    public Color SkyHorizon { get; set; } = Color.Parse("#CFE6F5");

    /// <summary>The lit and the dark side of the clouds, and how much of the sky they cover.</summary>
    public Color Cloud { get; set; } = Color.White;
    public Color CloudShade { get; set; } = Color.Parse("#A9BDDB");
    public float Clouds { get; set; } = 0.5f;

    /// <summary>The sun in the sky, where it is not the light on the pitch; directions as above.</summary>
    public Color SkySun { get; set; } = Color.Parse("#FFF2D6");
    public float SkySunHeight { get; set; } = 48;
    public float SkySunSide { get; set; } = 140;
    public Color Fog { get; set; } = Color.Parse("#C4DCEC");
    public float FogStart { get; set; } = 40;
    public float FogEnd { get; set; } = 420;
    public float Exposure { get; set; } = 1;

    /// <summary>The tints of dark and bright parts of the picture, and the strength of its colours.</summary>
    public Color Shade { get; set; } = Color.White;
    public Color Shine { get; set; } = Color.White;
    public float Saturation { get; set; } = 1;

    /// <summary>How bright floodlights, windows and boards shine.</summary>
    public float Lamps { get; set; }

    public XElement Write(string name, bool isFirst) =>
        new("object", new XAttribute("name", name), new XAttribute("active", isFirst),
            new XElement("object", new XAttribute("name", "Sun"), Template.Euler(SunHeight, SunSide + 180, 0),
                new XElement("Light", new XAttribute("Color", Sun), Template.Value("Intensity", SunPower))),
            new XElement("Atmosphere",
                new XAttribute("AmbientSky", AmbientSky), new XAttribute("AmbientGround", AmbientGround),
                new XAttribute("FogColor", Fog), Template.Value("FogStart", FogStart), Template.Value("FogEnd", FogEnd),
                Template.Value("Exposure", Exposure),
                new XAttribute("Shade", Shade), new XAttribute("Shine", Shine), Template.Value("Saturation", Saturation), new XAttribute("Sky", $"stadium.gpak/{MoodImporter.SkyOf(name)}")));

    public string WriteSky() =>
        $"""
        <material shader="Sky" _Top="{SkyTop}" _Horizon="{SkyHorizon}" _Cloud="{Cloud}" _CloudShade="{CloudShade}" _Cover="{Template.Text(Clouds)}"
            _SunColor="{SkySun}" _SunTurn="{Template.Text(SkySunSide)}" _SunHeight="{Template.Text(SkySunHeight)}"/>
        """;
}
