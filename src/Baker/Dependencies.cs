namespace Ostrelle.Baker;

/// <summary>Which bundles each bundle needs, near and far.</summary>
public static class Dependencies
{
    /// <summary>
    /// A reference to a template is no need: screens load each other when they open. Everything else that an asset
    /// names must be there with it.
    /// </summary>
    public static Dictionary<string, string[]> Find(IReadOnlyDictionary<string, List<BakedSource>> bundles)
    {
        var templates = bundles.SelectMany(b => b.Value.SelectMany(s => s.Assets)
                .Where(a => a.Kind == MarkupImporter.Template).Select(a => $"{b.Key}/{a.Name}"))
            .ToHashSet(StringComparer.OrdinalIgnoreCase);
        var near = bundles.ToDictionary(b => b.Key, b => b.Value.SelectMany(s => s.References)
            .Where(r => !templates.Contains(r)).Select(r => r[..r.IndexOf('/')].ToLowerInvariant())
            .Where(bundles.ContainsKey).ToHashSet());
        return near.Keys.ToDictionary(name => name, name => All(name, near));
    }

    private static string[] All(string bundle, Dictionary<string, HashSet<string>> near)
    {
        var found = new SortedSet<string>(StringComparer.Ordinal);
        var open = new Stack<string>(near[bundle]);
        while (open.TryPop(out var next))
            if (next != bundle && found.Add(next))
                foreach (var further in near[next]) open.Push(further);
        return [.. found];
    }
}
