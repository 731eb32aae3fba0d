/*
 * Stores an atlas as a list of sprites, each with the name of its sheet, and no pixels. Read gives
 * sprites with the same sheet name one shared AtlasSheet, whose callback asks the bundle for a
 * texture by the name that TextureName builds: "icons" at 2 pixels per unit gives "icons@2x".
 */
namespace Ostrelle.Engine;

/// <summary>The textures lie beside the atlas in its bundle, named after their sheet with "@1x" and "@2x".</summary>
public sealed class AtlasFormat : AssetFormat<Atlas>
{
    public static string TextureName(string sheet, int pixelsPerUnit) => $"{sheet}@{pixelsPerUnit}x";

    public override void Write(BinaryWriter writer, Atlas atlas)
    {
        writer.Write(atlas.Sprites.Count);
        foreach (var sprite in atlas.Sprites)
        {
            writer.Write(sprite.Sheet.Name);
            writer.Write(sprite.Name);
            writer.WriteArray([sprite.Uv]);
            writer.WriteArray([sprite.Border]);
            // Size and pivot share one array, and Read takes them by index, so their order belongs
            // to the layout.
            writer.WriteArray([sprite.Size, sprite.Pivot]);
        }
    }

    public override Atlas Read(AssetReader reader)
    {
        var sheets = new Dictionary<string, AtlasSheet>();
        var sprites = new AtlasSprite[reader.ReadInt32()];
        for (var i = 0; i < sprites.Length; i++)
        {
            var sheet = SheetOf(reader.ReadString());
            var (name, uv, border) = (reader.ReadString(), reader.ReadArray<Rect>()[0], reader.ReadArray<Border>()[0]);
            var vectors = reader.ReadArray<Vector2>();
            sprites[i] = new AtlasSprite(sheet) { Name = name, Uv = uv, Border = border, Size = vectors[0], Pivot = vectors[1] };
        }
        return new Atlas(sprites);

        AtlasSheet SheetOf(string name)
        {
            // A local, so that the callback holds on to the bundle and not to the reader with its
            // data.
            var bundle = reader.Bundle;
            return sheets.TryGetValue(name, out var known) ? known
                : sheets[name] = new AtlasSheet(name, pixelsPerUnit => bundle.GetLate<Texture>(TextureName(name, pixelsPerUnit)));
        }
    }
}
