using System.Globalization;
using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>Writes the template of a dressed footballer: his bones, and a skinned renderer for each mesh.</summary>
internal static class FigureTemplate
{
    /// <summary>Heads and hands are modelled as large as a man's and shown larger, so that faces and gestures read from afar. What is worn on them grows with them.</summary>
    public const float Emphasis = 1.2f;

    /// <summary>How far the larger head sinks, in metres, or its neck would be too long.</summary>
    private const float Sunk = 0.026f;

    public static string Write(Skeleton skeleton, IEnumerable<(Mesh Mesh, string Materials)> parts)
    {
        var figure = new XElement("object", new XAttribute("name", "Player"));
        var bones = new XElement[skeleton.Bones.Count];
        for (var i = 0; i < bones.Length; i++)
        {
            var bone = skeleton.Bones[i];
            bones[i] = new XElement("object", new XAttribute("name", bone.Name), new XAttribute("pos", Text(bone.Name == "Bip001_Head" ? bone.Position - Vector3.UnitY * Sunk : bone.Position)));
            if (bone.RestTurn != Vector3.Zero) bones[i].Add(new XAttribute("euler", Text(bone.RestTurn)));
            if (bone.Name is "Bip001_Head" or "Bip001_R_Hand" or "Bip001_L_Hand") bones[i].Add(new XAttribute("scale", Text(new Vector3(Emphasis))));
            (bone.Parent < 0 ? figure : bones[bone.Parent]).Add(bones[i]);
            if (!bone.Name.EndsWith("_Toe0", StringComparison.Ordinal)) continue;
            var sole = bone.Name.Replace("Toe0", "Sole", StringComparison.Ordinal);
            bones[bone.Parent].Add(new XElement("object", new XAttribute("name", sole), new XAttribute("pos", Text(bone.Position / 2))));
            figure.Add(Tread(sole));
        }
        foreach (var (mesh, materials) in parts) figure.Add(Skinned(mesh, materials));
        figure.Elements().Single(part => (string?)part.Attribute("name") == "Player_Geo").Add(new XElement("LiveEyes"));
        return figure.ToString();
    }

    /// <summary>The dark below a boot, without which a man seems to float. Any higher, a low camera would see it behind his heel.</summary>
    private static XElement Tread(string sole) => XElement.Parse($"""
        <use of="stadium.gpak/BlobShadow" scale="0.42"><BlobShadow target="#{sole}" useInitialPosition="false" isAtFeet="true" manualGroundHeight="0.004"/></use>
        """);

    /// <summary>A garment that is worn by binding it to the bones of the same names.</summary>
    public static string WriteLoose(Mesh mesh, string materials)
    {
        var part = Skinned(mesh, materials);
        foreach (var bone in mesh.BoneNames) part.Add(new XElement("object", new XAttribute("name", bone)));
        return part.ToString();
    }

    private static XElement Skinned(Mesh mesh, string materials) =>
        new("object", new XAttribute("name", mesh.Name),
            new XElement("SkinnedRenderer", new XAttribute("Mesh", mesh.Name),
                new XElement("Materials", materials.Split(' ').Select(m => new XElement("item", m))),
                new XElement("Bones", mesh.BoneNames.Select(b => new XElement("item", "#" + b)))));

    private static string Text(Vector3 v) => string.Create(CultureInfo.InvariantCulture, $"{v.X:0.####},{v.Y:0.####},{v.Z:0.####}");
}
