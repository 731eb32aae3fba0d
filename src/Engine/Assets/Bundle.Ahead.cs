using System.Xml;

namespace Ostrelle.Engine;

public sealed partial class Bundle
{
    /// <summary>
    /// Reads an asset, or all that a template names, beside the frame, so that taking it costs the frame little. Templates
    /// themselves stay unread: building objects is work for the main thread. The bundle's own name stands for all its records.
    /// </summary>
    /// <returns>The pictures among it: they are ready to be drawn.</returns>
    public List<Texture> ReadAhead(string name)
    {
        if (name.Equals(Name, StringComparison.OrdinalIgnoreCase))
            foreach (var record in entries.FindAll(static entry => entry.Format is DataAssetFormat)) Load(record);
        var seen = new HashSet<BundleEntry>();
        var choices = new List<(Bundle Bundle, string Name)>();
        ReadAhead(name, seen, choices);
        // They are unpacked side by side; whoever draws them must not have to wait.
        var pictures = seen.Select(static entry => entry.Asset).OfType<Texture>().ToList();
        var unpacking = pictures.ConvertAll(static picture => picture.Prepare());
        for (var i = 0; i < choices.Count; i++) choices[i].Bundle.ReadAhead(choices[i].Name, seen, choices);
        foreach (var picture in unpacking) _ = picture?.Value;
        return pictures;
    }

    private void ReadAhead(string name, HashSet<BundleEntry> seen, List<(Bundle Bundle, string Name)> choices)
    {
        if (name.IndexOf(".gpak/", StringComparison.OrdinalIgnoreCase) is > 0 and var dot)
        {
            if (Neighbour(name[..(dot + 5)]) is { } neighbour) neighbour.ReadAhead(name[(dot + 6)..], seen, choices);
            return;
        }
        if (HolderOf(name) is not { } holder) return;
        if (holder != this)
        {
            holder.ReadAhead(name, seen, choices);
            return;
        }
        foreach (var entry in byName[name])
            if (!seen.Add(entry) || entry.IsAtHand(out _)) continue;
            else if (entry.Format is TemplateFormat)
            {
                var (words, chosen) = (new List<string>(), new List<string>());
                foreach (var part in ReadTemplate(entry)?.WithParts(TemplateLibrary.Shared) ?? [])
                {
                    part.PrepareClasses();
                    part.CollectWords(words, chosen);
                }
                words.ForEach(word => ReadAhead(word, seen, choices));
                choices.AddRange(chosen.Select(word => (this, word)));
            }
            else if (entry.Format is not DataAssetFormat) Load(entry);
    }

    /// <summary>Where <see cref="Find"/> would find it.</summary>
    private Bundle? HolderOf(string name) =>
        Contains(name) ? this : Shared is { } common && common.Contains(name) ? common : BuiltIn.Open() is { } own && own.Contains(name) ? own : null;

    private MarkupNode? ReadTemplate(BundleEntry template)
    {
        TemplateFormat.TakeParts(this);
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
