namespace Ostrelle.Baker;

/// <summary>
/// A drawing outside an "art" folder is a texture of its own, with two pixels a unit, or as many as its root's
/// attribute "pixels" says.
/// </summary>
[Imports(".svg", With = "Fonts")]
public sealed class DrawingImporter : Importer
{
    public override void Import(Source source)
    {
        foreach (var drawing in Drawing.Read(source, source.Path))
        {
            using var bitmap = drawing.Render(drawing.Pixels ?? 2);
            var texture = Pictures.ToTexture(bitmap);
            texture.Name = drawing.Name;
            source.Add(texture);
        }
    }
}
