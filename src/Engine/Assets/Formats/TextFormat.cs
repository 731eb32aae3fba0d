/*
 * Makes a text asset of the data, without its byte-order mark.
 */
namespace Ostrelle.Engine;

internal sealed class TextFormat : TextualFormat<TextAsset>
{
    public override TextAsset Read(AssetReader reader) => new(reader.Text());
}
