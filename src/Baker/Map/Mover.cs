using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>Something that goes on moving, such as a boat: an object of its own, with what moves it.</summary>
internal sealed record Mover(Clay Clay, Vector3 Place, XElement Motion)
{
    /// <summary>Rocks, swings or floats to and fro.</summary>
    public static XElement Sway(string kind, Vector3 from, Vector3 to, float time) => Motioned(kind, from, to, time, "PingPong", "EaseInOut");

    public static XElement Turn(Vector3 from, Vector3 to, float time) => Motioned("turn", from, to, time, "Loop", "Linear");

    private static XElement Motioned(string kind, Vector3 from, Vector3 to, float time, string style, string ease) =>
        new(kind, new XAttribute("from", Text(from)), new XAttribute("to", Text(to)), new XAttribute("time", Template.Text(time)), new XAttribute("style", style), new XAttribute("ease", ease));

    private static string Text(Vector3 v) => $"{Template.Text(v.X)},{Template.Text(v.Y)},{Template.Text(v.Z)}";
}
