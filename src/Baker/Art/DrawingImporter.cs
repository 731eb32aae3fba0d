namespace Ostrelle.Baker;

/// <summary>A drawing outside an "art" folder is a texture of its own, with two pixels a unit.</summary>
[Imports(".svg")]
public sealed class DrawingImporter : Importer
{
    public override void Import(Source source)
    {
        foreach (var drawing in Drawing.Read(source, source.Path))
        {
            using var bitmap = drawing.Render(2);
            var texture = Pictures.ToTexture(bitmap);
            texture.Name = drawing.Name;
            source.Add(texture);
        }
    }
}
