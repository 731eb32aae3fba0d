using System.Xml;

namespace Ostrelle.Engine;

public sealed partial class Bundle
{
    /// <summary>
    /// Reads an asset, or all that a template names, beside the frame, so that taking it costs the frame little. Templates
    /// themselves and records stay unread: building objects is work for the main thread.
    /// </summary>
    public void ReadAhead(string name)
    {
        var seen = new HashSet<BundleEntry>();
        ReadAhead(name, seen);
        // They are unpacked side by side; whoever draws them must not have to wait.
        foreach (var picture in seen.Select(static entry => (entry.Asset as Texture)?.Prepare()).ToList()) _ = picture?.Value;
    }

    private void ReadAhead(string name, HashSet<BundleEntry> seen)
    {
        if (name.IndexOf(".gpak/", StringComparison.OrdinalIgnoreCase) is > 0 and var dot)
        {
            if (Neighbour(name[..(dot + 5)]) is { } neighbour) neighbour.ReadAhead(name[(dot + 6)..], seen);
            return;
        }
        if (!byName.TryGetValue(name, out var same)) return;
        foreach (var entry in same)
            if (!seen.Add(entry) || entry.IsAtHand(out _)) continue;
            else if (entry.Format is TemplateFormat) FindWords(entry).ForEach(word => ReadAhead(word, seen));
            else if (entry.Format is not DataAssetFormat) Load(entry);
    }

    /// <summary>All that a template gives as a value: the names of its assets are among them.</summary>
    private List<string> FindWords(BundleEntry template)
    {
        var words = new List<string>();
        try
        {
            using var reader = ReaderOf(template);
            if (reader is not null) MarkupNode.Read(new StringReader(reader.Text()), template.Source).CollectWords(words);
        }
        catch (Exception e) when (e is IOException or XmlException)
        {
            // Told when the template is taken.
        }
        return words;
    }
}
