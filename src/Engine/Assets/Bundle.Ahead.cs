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
        var choices = new List<(Bundle Bundle, string Name)>();
        ReadAhead(name, seen, choices);
        // They are unpacked side by side; whoever draws them must not have to wait.
        var pictures = seen.Select(static entry => (entry.Asset as Texture)?.Prepare()).ToList();
        for (var i = 0; i < choices.Count; i++) choices[i].Bundle.ReadAhead(choices[i].Name, seen, choices);
        foreach (var picture in pictures) _ = picture?.Value;
    }

    private void ReadAhead(string name, HashSet<BundleEntry> seen, List<(Bundle Bundle, string Name)> choices)
    {
        if (name.IndexOf(".gpak/", StringComparison.OrdinalIgnoreCase) is > 0 and var dot)
        {
            if (Neighbour(name[..(dot + 5)]) is { } neighbour) neighbour.ReadAhead(name[(dot + 6)..], seen, choices);
            return;
        }
        if (!byName.TryGetValue(name, out var same)) return;
        foreach (var entry in same)
            if (!seen.Add(entry) || entry.IsAtHand(out _)) continue;
            else if (entry.Format is TemplateFormat)
            {
                var (words, chosen) = (new List<string>(), new List<string>());
                var template = ReadTemplate(entry);
                template?.PrepareMembers();
                template?.CollectWords(words, chosen);
                words.ForEach(word => ReadAhead(word, seen, choices));
                choices.AddRange(chosen.Select(word => (this, word)));
            }
            else if (entry.Format is not DataAssetFormat) Load(entry);
    }

    private MarkupNode? ReadTemplate(BundleEntry template)
    {
        try
        {
            using var reader = ReaderOf(template);
            return reader is null ? null : MarkupNode.Read(new StringReader(reader.Text()), template.Source);
        }
        catch (Exception e) when (e is IOException or XmlException)
        {
            // Told when the template is taken.
            return null;
        }
    }
}
