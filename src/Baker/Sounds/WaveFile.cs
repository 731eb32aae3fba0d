/*
 * Bakes the pieces of a recipe file to 16-bit WAV files, one per piece and named after it.
 * WriteAll reads and filters the recipes, Studio renders them in parallel, and Write puts a
 * 44-byte header before the samples.
 */
using System.Runtime.InteropServices;

namespace Ostrelle.Baker;

/// <summary>Sounds as files that every player opens, for those who write recipes.</summary>
internal static class WaveFile
{
    public static int WriteAll(string recipes, string folder, string[] names)
    {
        var book = new SoundBook((line, text, _) => Console.Error.WriteLine($"{recipes}({line}): error: {text}"));
        book.Read(File.ReadAllText(recipes));
        Directory.CreateDirectory(folder);
        // Without names it takes all pieces; otherwise part of a name is enough, in any case.
        Parallel.ForEach(book.Pieces.Where(p => names.Length == 0 || names.Any(n => p.Name.Contains(n, StringComparison.OrdinalIgnoreCase))),
            piece => Write(Studio.Record(piece), Path.Combine(folder, piece.Name + ".wav")));
        return 0;
    }

    private static void Write(SoundClip clip, string path)
    {
        using var writer = new BinaryWriter(File.Create(path));
        var bytes = MemoryMarshal.AsBytes(clip.Samples.AsSpan());
        writer.Write("RIFF"u8);
        // What follows this field: 4 bytes for WAVE, 24 for the format chunk, 8 for the data
        // chunk's header, then the samples.
        writer.Write(36 + bytes.Length);
        writer.Write("WAVEfmt "u8);
        writer.Write(16);
        writer.Write((short)1);
        writer.Write((short)clip.Channels);
        writer.Write(clip.Rate);
        writer.Write(clip.Rate * clip.Channels * 2);
        writer.Write((short)(clip.Channels * 2));
        writer.Write((short)16);
        writer.Write("data"u8);
        writer.Write(bytes.Length);
        writer.Write(bytes);
    }
}
