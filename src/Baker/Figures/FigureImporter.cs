namespace Ostrelle.Baker;

/// <summary>Models the footballer for a skeleton: his meshes, the relief of his clothes and the template that joins them.</summary>
[Imports(".figure")]
public sealed class FigureImporter : Importer
{
    public override void Import(Source source)
    {
        var folder = Path.GetDirectoryName(source.Path)!.Replace('\\', '/');
        var skeleton = Skeleton.Parse(source.Text($"{folder}/skeleton.txt"));
        var modeller = new FigureModeller(skeleton);
        var meshes = modeller.Make();
        foreach (var mesh in meshes) source.Add(mesh);
        foreach (var relief in modeller.MakeReliefs(meshes)) source.Add(relief);
        source.AddText(MarkupImporter.Template, FigureTemplate.Write(skeleton, meshes.Select(m => (m, DefaultMaterials(m.Name)))));
    }

    private static string DefaultMaterials(string mesh) => mesh switch
    {
        "Player_Geo" => "Skin Eyes",
        "Shirt_Geo" => "Shirt",
        "Pants_Geo" => "Pants",
        "Socks_Geo" => "Socks",
        _ => "Shoes",
    };
}
