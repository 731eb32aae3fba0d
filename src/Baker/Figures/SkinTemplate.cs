using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>A colour of skin that every man can have.</summary>
internal sealed record SkinTone(string Name, Color Color);

/// <summary>Writes the table from which the game takes skin and eyes: each face in each tone, its own tone first.</summary>
internal static class SkinTemplate
{
    public const string Name = "SkinLoader";

    public static string Write(IReadOnlyList<FaceLook> faces, IReadOnlyList<SkinTone> tones) =>
        new XElement("object", new XAttribute("is", Name), new XElement("_PlayerTypes", faces.Select(face => Type(face, tones)))).ToString();

    private static XElement Type(FaceLook face, IReadOnlyList<SkinTone> tones)
    {
        var own = tones.MinBy(tone => Color.Distance(tone.Color, face.Skin));
        return new XElement("item", new XAttribute("_ID", face.Name), new XAttribute("_SkinTexture", "Skin_" + face.Name), new XAttribute("_EyeTexture", "Eyes_" + face.Name),
            new XElement("_SkinMaterialsSet", tones.OrderByDescending(tone => tone == own).Select(tone => new XElement("item",
                new XAttribute("_SkinType", tone.Name), new XAttribute("_SkinMaterial", tone == own ? "Skin_" + face.Name : tone.Name), new XAttribute("_EyeMaterial", "Eyes_" + face.Name)))));
    }
}
