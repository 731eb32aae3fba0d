/*
 * Builds the XML by which a template places and shows its meshes; Works hangs what Model returns
 * under its root, and each number goes through Text.
 */
using System.Globalization;
using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>Writes the parts of a template that is made by code.</summary>
internal static class Template
{
    /// <summary>An object that shows a mesh.</summary>
    public static XElement Model(string mesh, string material, bool castsShadows = false, bool receivesShadows = false) =>
        new("object", new XAttribute("name", mesh),
            new XElement("MeshRenderer", new XAttribute("Mesh", mesh), new XAttribute("CastsShadows", castsShadows),
                new XAttribute("ReceivesShadows", receivesShadows), new XElement("Materials", new XElement("item", material))));

    public static XAttribute Value(string name, float value) => new(name, Text(value));

    public static XAttribute Position(float x, float y, float z) => new("pos", $"{Text(x)},{Text(y)},{Text(z)}");

    public static XAttribute Euler(float x, float y, float z) => new("euler", $"{Text(x)},{Text(y)},{Text(z)}");

    /// <summary>
    /// The invariant culture keeps commas out of the numbers, as they separate the three in
    /// Position and Euler. Beyond four decimals it rounds: 1.5 gives "1.5", 0.00004 gives "0".
    /// </summary>
    public static string Text(float value) => value.ToString("0.####", CultureInfo.InvariantCulture);
}
