using System.Globalization;
using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>Writes the template of a dressed footballer: his bones, and a skinned renderer for each mesh.</summary>
internal static class FigureTemplate
{
    public static string Write(Skeleton skeleton, IEnumerable<(Mesh Mesh, string Materials)> parts)
    {
        var figure = new XElement("object", new XAttribute("name", "Player"));
        var bones = new XElement[skeleton.Bones.Count];
        for (var i = 0; i < bones.Length; i++)
        {
            var bone = skeleton.Bones[i];
            bones[i] = new XElement("object", new XAttribute("name", bone.Name), new XAttribute("pos", Text(bone.Position)));
            if (bone.RestTurn != Vector3.Zero) bones[i].Add(new XAttribute("euler", Text(bone.RestTurn)));
            (bone.Parent < 0 ? figure : bones[bone.Parent]).Add(bones[i]);
        }
        foreach (var (mesh, materials) in parts) figure.Add(Skinned(mesh, materials));
        figure.Elements().Single(part => (string?)part.Attribute("name") == "Player_Geo").Add(new XElement("LiveEyes"));
        return figure.ToString();
    }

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
