/*
 * Parses a clip graph from its text, finds its clips by name through the reader and logs the
 * parser's messages.
 */
namespace Ostrelle.Engine;

internal sealed class ClipGraphFormat : TextualFormat<ClipGraph>
{
    public override ClipGraph? Read(AssetReader reader)
    {
        var text = new ClipGraphReader(reader.Source, name => reader.Find(typeof(Clip), name) as Clip);
        var graph = text.Read(reader.Text());
        foreach (var message in text.Messages) Log.Error(message.ToString());
        return graph;
    }
}
