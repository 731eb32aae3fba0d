using System.Globalization;

namespace Ostrelle.Engine;

/// <summary>
/// A material as a text: &lt;material shader="Lit" _Speed="0.5" _TintColor="#FF8A1F" _MainTex="grass"/&gt;. A value that
/// is neither a number nor a colour names a texture.
/// </summary>
internal sealed class MaterialFormat : TextualFormat<Material>
{
    /// <summary>For the sake of its pictures.</summary>
    internal override bool IsReadAgain => true;

    public override Material Read(AssetReader reader)
    {
        var node = MarkupNode.Read(new StringReader(reader.Text()), reader.Source);
        var material = new Material(node["shader"] ?? "Lit", reader.Name);
        foreach (var (name, value) in node.Attributes)
            if (name is "shader" or "name") continue;
            else if (name == "offset" && MarkupValues.TryRead(value, typeof(Vector2), out var offset)) material.MainOffset = (Vector2)offset!;
            else if (name == "scale" && MarkupValues.TryRead(value, typeof(Vector2), out var scale)) material.MainScale = (Vector2)scale!;
            else if (value.StartsWith('#') && Color.TryParse(value, out var color)) material.Set(name, color);
            else if (float.TryParse(value, NumberStyles.Float, CultureInfo.InvariantCulture, out var number)) material.Set(name, number);
            else if (reader.Bundle.Get<Texture>(value) is { } texture) material.Set(name, texture);
            else Log.Error($"{reader.Source}({node.Line}): There is no texture '{value}'.");
        return material;
    }
}
