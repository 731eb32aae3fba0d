using System.Collections.Concurrent;

namespace Ostrelle.Baker;

/// <summary>Draws all SVG files of a folder into one atlas, at one and at two pixels a unit.</summary>
[Imports("art/")]
public sealed class AtlasImporter : Importer
{
    /// <summary>Empty units between two sprites; half of it is filled with each sprite's edge.</summary>
    private const int Gap = 4;

    public override void Import(Source source)
    {
        var drawings = Read(source);
        if (drawings.Length == 0 || source.Errors.Count > 0) return;
        var (width, height, places) = Packing.Pack([.. drawings.Select(d => (d.Width + Gap, d.Height + Gap))]);
        source.Add(new Atlas(drawings.Select((d, i) => new AtlasSprite
        {
            Name = d.Name,
            Size = new Vector2(d.Width, d.Height),
            Border = d.Border,
            Pivot = d.Pivot,
            Uv = new Rect(
                (places[i].X + Gap / 2f) / width, (places[i].Y + Gap / 2f) / height, (float)d.Width / width, (float)d.Height / height),
        }), _ => null));
        Parallel.ForEach([1, 2], scale =>
        {
            var sheet = new Sheet(width * scale, height * scale);
            Parallel.For(0, drawings.Length, i =>
                sheet.Draw(drawings[i], scale, (places[i].X + Gap / 2) * scale, (places[i].Y + Gap / 2) * scale, bleed: Gap / 2 * scale));
            source.Add(sheet.ToTexture(AtlasFormat.TextureName(source.Name, scale)));
        });
    }

    private static Drawing[] Read(Source source)
    {
        var drawings = new ConcurrentBag<Drawing>();
        foreach (var file in source.Files())
            if (file.EndsWith(".svg", StringComparison.Ordinal))
                foreach (var drawing in Drawing.Read(source, file)) drawings.Add(drawing);
            else if (!file.EndsWith(".md", StringComparison.Ordinal)) source.Report(1, "Only drawings (.svg) go into an atlas.", file);
        foreach (var twice in drawings.GroupBy(d => d.Name, StringComparer.OrdinalIgnoreCase).Where(g => g.Count() > 1))
            source.Report(1, $"There are {twice.Count()} sprites named '{twice.Key}'.");
        return [.. drawings.OrderBy(d => d.Name, StringComparer.Ordinal)];
    }
}
