/*
 * Turns a list of faces and skin tones, with the skeleton.txt beside it, into the meshes,
 * textures, materials and templates of a figure. Import first reads both texts and stops if errors
 * were reported; only then does it have FigureModeller make the meshes, which the texture makers
 * and the last template need. Materials and textures find each other by name, so the names built
 * here must agree with those that the modeller and the painters give.
 */
namespace Ostrelle.Baker;

/// <summary>
/// Models the footballer for a skeleton: his meshes, the folds of his clothes, the skins of the faces that the file
/// lists, and the template that joins them.
/// </summary>
[Imports(".figure", With = "Art Fonts")]
public sealed class FigureImporter : Importer
{
    public override void Import(Source source)
    {
        var folder = Path.GetDirectoryName(source.Path)!.Replace('\\', '/');
        var skeleton = Skeleton.Parse(source.Text($"{folder}/skeleton.txt"));
        var (faces, tones) = Read(source);
        // Further down faces[0] is taken without a check. Read reports an empty list, so this
        // return keeps such a file from getting there.
        if (source.Errors.Count > 0) return;
        var modeller = new FigureModeller(skeleton);
        var meshes = modeller.Make(faces);
        foreach (var mesh in meshes) source.Add(mesh);
        source.AddAll([.. modeller.ReliefMakers(meshes), .. modeller.FaceMakers(meshes[0], faces)]);
        // A tone has no skin texture of its own: it tints that of the first face.
        foreach (var tone in tones) AddSkin(source, tone.Name, faces[0], tone.Color);
        foreach (var face in faces)
        {
            AddSkin(source, "Skin_" + face.Name, face, face.Skin);
            source.AddText(nameof(Material), $"""<material shader="Eyes" _MainTex="Eyes_{face.Name}"/>""", "Eyes_" + face.Name);
        }
        source.AddText(MarkupImporter.Template, SkinTemplate.Write(faces, tones), SkinTemplate.Name);
        // Gloves are made apart from the other meshes, so the figure's template at the end doesn't
        // contain them.
        var gloves = modeller.MakeGloves();
        source.Add(gloves);
        source.AddText(MarkupImporter.Template, FigureTemplate.WriteLoose(gloves, "Gloves"), "Gloves");
        source.AddText(MarkupImporter.Template, FigureTemplate.Write(skeleton, meshes.Select(m => (m, Materials(m.Name, faces[0])))));
    }

    private static void AddSkin(Source source, string name, FaceLook face, Color tone) =>
        source.AddText(nameof(Material), $"""<material shader="Skin" _MainTex="Skin_{face.Name}" _Tone="{tone}" _Hair="{face.Hair}"/>""", name);

    private static (List<FaceLook> Faces, List<SkinTone> Tones) Read(Source source)
    {
        var (faces, tones) = (new List<FaceLook>(), new List<SkinTone>());
        var lines = source.Text().Split('\n');
        for (var i = 0; i < lines.Length; i++)
        {
            // Splitting at any white space also drops the carriage return of a Windows line end.
            var words = lines[i].Split((char[]?)null, StringSplitOptions.RemoveEmptyEntries);
            if (words.Length == 0 || words[0].StartsWith('#')) continue;
            try
            {
                if (words is ["face", _, ..]) faces.Add(FaceLook.Read(words));
                else if (words is ["tone", var name, var color]) tones.Add(new SkinTone(name, Color.Parse(color)));
                else source.Report(i + 1, "A line names a face, face NAME skin=#E0A67E …, or a tone of skin, tone NAME #E0A67E.");
            }
            catch (FormatException e)
            {
                // Reading goes on after a bad line, so one import reports them all.
                source.Report(i + 1, e.Message);
            }
        }
        if (faces.Count == 0 || tones.Count == 0) source.Report(1, "There must be a face and a tone of skin.");
        return (faces, tones);
    }

    /// <summary>
    /// Unknown names fall through to the shoes: a mesh added to the modeller needs its own case
    /// here. The body takes two materials, skin before eyes.
    /// </summary>
    private static string Materials(string mesh, FaceLook face) => mesh switch
    {
        "Player_Geo" => $"Skin_{face.Name} Eyes_{face.Name}",
        "Shirt_Geo" => "Shirt",
        "Pants_Geo" => "Pants",
        "Socks_Geo" => "Socks",
        _ => "Shoes",
    };
}
