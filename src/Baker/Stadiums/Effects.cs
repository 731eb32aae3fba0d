using System.Xml.Linq;
using static Ostrelle.Baker.Template;

namespace Ostrelle.Baker;

/// <summary>What flies through a stadium's air, and the glow of its lamps.</summary>
internal static class Effects
{
    public static XElement Glow(Vector3 place, Vector3 toward, float power) =>
        Shine(place, new Vector2(7.5f, 7.5f), new Color(1, 0.95f, 0.85f, 0.5f * power), Euler(0, float.RadiansToDegrees(MathF.Atan2(toward.X, toward.Z)), 0), new XAttribute("ShinesAhead", true));

    /// <param name="more">The object's turn, and what else there is to say of its flare.</param>
    public static XElement Shine(Vector3 place, Vector2 size, Color color, params XAttribute[] more) =>
        new("object", new XAttribute("name", "Glow"), Position(place.X, place.Y, place.Z), more.Take(1),
            new XElement("Flare", more.Skip(1), new XAttribute("Size", $"{Text(size.X)},{Text(size.Y)}"), new XAttribute("Color", color), Painted(StadiumImporter.Shared + "/Glow")));

    /// <summary>A floodlight that comes on some seconds after the stadium shows: it flickers, dies and burns.</summary>
    public static XElement[] SwitchOn(float delay)
    {
        const float time = 6;
        (float After, float Light)[] steps = [(0, 0), (0.04f, 0.7f), (0.1f, 0.1f), (0.25f, 0.1f), (0.3f, 0.5f), (0.9f, 1)];
        var curve = string.Join(';', steps.Select(step => $"{Text((delay + step.After) / time)},{Text(step.Light)}"));
        return [new XElement("tint", new XAttribute("from", Color.Black), new XAttribute("to", Color.White), new XAttribute("time", time), new XAttribute("ease", "Linear"), new XAttribute("curve", "0,0;" + curve + ";1,1")), new XElement("StadiumLightFlicker")];
    }

    /// <summary>Paper that shoots up beside the goal when a ball goes in, and falls over the whole penalty area.</summary>
    public static XElement Confetti(StadiumStyle style)
    {
        const string cannon = """PlaysOnWake="false" Size="0.11,0.19" Duration="0.2" Rate="0" Burst="160" Speed="6,15" Spread="20" Drag="1.4" """;
        return new XElement("object", new XAttribute("name", "Confetti"),
            Paper(style, "Left", Position(-4.9f, 0.3f, 1), Euler(-74, 130, 0), cannon),
            Paper(style, "Right", Position(4.9f, 0.3f, 1), Euler(-74, -130, 0), cannon),
            Paper(style, "Rain", Position(0, 6.6f, -8), Euler(0, 0, 0), """PlaysOnWake="false" Size="0.11,0.19" Duration="3" Rate="170" Shape="Box" Box="13,2.4,17" Speed="0,0.4" Drag="2.6" StartDelay="0.3" """));
    }

    /// <summary>What is left of the opening show still comes down before the stands, where it hides no ball.</summary>
    public static XElement Welcome(StadiumStyle style) =>
        Paper(style, "Welcome", Position(0, 12, 5), Euler(0, 0, 0), """Size="0.2,0.34" Duration="60" Rate="36" Shape="Box" Box="46,3,9" Speed="0,0.3" Drag="2.6" """);

    private static XElement Paper(StadiumStyle style, string name, XAttribute place, XAttribute turn, string flight) => Particles(name, place, turn, "Confetti", $"""
        {flight} Loops="false" Life="4,7" Gravity="0.45" Turbulence="4" Tumbles="true" Spin="200,600" Floor="0.03"
        Colors="{style.Confetti.Replace(' ', ';')}"
        """);

    /// <summary>Flakes over the goal's half.</summary>
    public static XElement Snow() => Particles("Snow", Position(0, 7.5f, -13), Euler(0, 0, 0), "Snow", """
        Shape="Box" Box="17,1,34" Rate="140" Most="900" Life="6,7" Speed="0,0.1" Size="0.04,0.09" Gravity="0.25" Drag="2" Turbulence="1.2" Floor="0.02"
        Wind="0.5,0,0" Fade="#FFFFFF00;#FFFFFFE0;#FFFFFFE0;#FFFFFF00"
        """);

    private static XElement Particles(string name, XAttribute place, XAttribute turn, string material, string settings)
    {
        var system = XElement.Parse($"<ParticleSystem {settings}/>");
        system.Add(Painted(material));
        return new XElement("object", new XAttribute("name", name), place, turn, system);
    }

    private static XElement Painted(string material) => new("Materials", new XElement("item", material));
}
