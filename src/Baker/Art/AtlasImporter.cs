using System.Collections.Concurrent;

namespace Ostrelle.Baker;

/// <summary>Draws all SVG files of a folder into one atlas, at one and at two pixels a unit; each folder in it gets a sheet of its own.</summary>
[Imports("art/", With = "Fonts")]
public sealed class AtlasImporter : Importer
{
    public override void Import(Source source)
    {
        var drawings = Read(source);
        if (drawings.Length == 0 || source.Errors.Count > 0) return;
        source.Add(new Atlas(drawings.GroupBy(static d => d.Sheet, static d => d.Drawing).SelectMany(sheet => Draw(source, sheet.Key, [.. sheet]))));
    }

    private static IEnumerable<AtlasSprite> Draw(Source source, string name, Drawing[] drawings)
    {
        var (width, height, places) = Packing.Pack([.. drawings.Select(static d => (d.Width + 2 * MarginOf(d), d.Height + 2 * MarginOf(d)))]);
        Parallel.ForEach([1, 2], scale =>
        {
            var sheet = new Sheet(width * scale, height * scale);
            Parallel.For(0, drawings.Length, i =>
            {
                var margin = MarginOf(drawings[i]);
                sheet.Draw(drawings[i], scale, (places[i].X + margin) * scale, (places[i].Y + margin) * scale, bleed: margin * scale);
            });
            source.Add(sheet.ToTexture(AtlasFormat.TextureName(name, scale)));
        });
        var shared = new AtlasSheet(name, static _ => null);
        return drawings.Select((d, i) => new AtlasSprite(shared)
        {
            Name = d.Name,
            Size = new Vector2(d.Width, d.Height),
            Border = d.Border,
            Pivot = d.Pivot,
            Uv = new Rect(
                (float)(places[i].X + MarginOf(d)) / width, (float)(places[i].Y + MarginOf(d)) / height, (float)d.Width / width, (float)d.Height / height),
        });
    }

    /// <summary>So many units around a sprite are filled with its edge. A large one may be shown much smaller, or flat as a shadow, and then its neighbours would shine through there.</summary>
    private static int MarginOf(Drawing drawing) => Math.Max(2, Math.Max(drawing.Width, drawing.Height) / 32);

    private static (string Sheet, Drawing Drawing)[] Read(Source source)
    {
        var drawings = new ConcurrentBag<(string Sheet, Drawing Drawing)>();
        foreach (var file in source.Files())
            if (file.EndsWith(".svg", StringComparison.Ordinal))
                foreach (var drawing in Drawing.Read(source, file)) drawings.Add((SheetOf(source, file), drawing));
            else if (!file.EndsWith(".md", StringComparison.Ordinal)) source.Report(1, "Only drawings (.svg) go into an atlas.", file);
        foreach (var twice in drawings.GroupBy(static d => d.Drawing.Name, StringComparer.OrdinalIgnoreCase).Where(g => g.Count() > 1))
            source.Report(1, $"There are {twice.Count()} sprites named '{twice.Key}'.");
        return [.. drawings.OrderBy(static d => d.Drawing.Name, StringComparer.Ordinal)];
    }

    /// <summary>"art" or, for a drawing in a folder of it, "art-icons".</summary>
    private static string SheetOf(Source source, string file)
    {
        var parts = file[(source.Path.Length + 1)..].Split('/');
        return parts.Length == 1 ? source.Name : $"{source.Name}-{parts[0]}";
    }
}
