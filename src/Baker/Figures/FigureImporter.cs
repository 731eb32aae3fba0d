namespace Ostrelle.Baker;

/// <summary>
/// Models the footballer for a skeleton: his meshes, the folds of his clothes, the skins of the faces that the file
/// lists, and the template that joins them.
/// </summary>
[Imports(".figure")]
public sealed class FigureImporter : Importer
{
    public override void Import(Source source)
    {
        var folder = Path.GetDirectoryName(source.Path)!.Replace('\\', '/');
        var skeleton = Skeleton.Parse(source.Text($"{folder}/skeleton.txt"));
        var faces = ReadFaces(source);
        if (source.Errors.Count > 0) return;
        var modeller = new FigureModeller(skeleton);
        var meshes = modeller.Make(faces);
        foreach (var mesh in meshes) source.Add(mesh);
        source.AddAll([.. modeller.ReliefMakers(meshes), .. modeller.FaceMakers(meshes[0], faces)]);
        foreach (var face in faces)
        {
            source.AddText(nameof(Material), $"""<material shader="Skin" _MainTex="Skin_{face.Name}" _Tone="{face.Skin}"/>""", "Skin_" + face.Name);
            source.AddText(nameof(Material), $"""<material shader="Lit" _MainTex="Eyes_{face.Name}" _Gloss="0.5" _Polish="0.9" _Rim="0"/>""", "Eyes_" + face.Name);
        }
        var gloves = modeller.MakeGloves();
        source.Add(gloves);
        source.AddText(MarkupImporter.Template, FigureTemplate.WriteLoose(gloves, "Gloves"), "Gloves");
        source.AddText(MarkupImporter.Template, FigureTemplate.Write(skeleton, meshes.Select(m => (m, Materials(m.Name, faces[0])))));
    }

    private static List<FaceLook> ReadFaces(Source source)
    {
        var faces = new List<FaceLook>();
        var lines = source.Text().Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            var words = lines[i].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#')) continue;
            try
            {
                if (words is ["face", _, ..]) faces.Add(FaceLook.Read(words));
                else source.Report(i + 1, "A line names a face: face NAME skin=#E0A67E …");
            }
            catch (FormatException e)
            {
                source.Report(i + 1, e.Message);
            }
        }
        if (faces.Count == 0) source.Report(1, "There is no face.");
        return faces;
    }

    private static string Materials(string mesh, FaceLook face) => mesh switch
    {
        "Player_Geo" => $"Skin_{face.Name} Eyes_{face.Name}",
        "Shirt_Geo" => "Shirt",
        "Pants_Geo" => "Pants",
        "Socks_Geo" => "Socks",
        _ => "Shoes",
    };
}
