namespace Ostrelle.Engine;

/// <summary>The textures lie beside the atlas in its bundle, named after it with "@1x" and "@2x".</summary>
public sealed class AtlasFormat : AssetFormat<Atlas>
{
    public static string TextureName(string atlas, int pixelsPerUnit) => $"{atlas}@{pixelsPerUnit}x";

    public override void Write(BinaryWriter writer, Atlas atlas)
    {
        writer.Write(atlas.Sprites.Count);
        foreach (var sprite in atlas.Sprites)
        {
            writer.Write(sprite.Name);
            writer.WriteArray([sprite.Uv]);
            writer.WriteArray([sprite.Border]);
            writer.WriteArray([sprite.Size, sprite.Pivot]);
        }
    }

    public override Atlas Read(AssetReader reader)
    {
        var sprites = new AtlasSprite[reader.ReadInt32()];
        for (var i = 0; i < sprites.Length; i++)
        {
            var (name, uv, border) = (reader.ReadString(), reader.ReadArray<Rect>()[0], reader.ReadArray<Border>()[0]);
            var vectors = reader.ReadArray<Vector2>();
            sprites[i] = new AtlasSprite { Name = name, Uv = uv, Border = border, Size = vectors[0], Pivot = vectors[1] };
        }
        // Whatever moves asks for its texture in every frame.
        var (bundle, plain, fine) = (reader.Bundle, TextureName(reader.Name, 1), TextureName(reader.Name, 2));
        return new Atlas(sprites, pixelsPerUnit => bundle.GetLate<Texture>(pixelsPerUnit == 1 ? plain : fine));
    }
}
