/*
 * Renders the built-in icon drawing and writes it in the format that the path's extension asks
 * for. Write reads the drawing, then hands over to the Windows or Mac writer, or saves a single
 * PNG of 512 pixels for other extensions. Both writers render all sizes first, because the heads
 * before the pictures hold their lengths.
 */
using SkiaSharp;

namespace Ostrelle.Baker;

/// <summary>The game's icon as desktops want it: several sizes of one drawing in a file, each a PNG.</summary>
internal static class IconFile
{
    private static readonly (int Size, string Kind)[] macSizes = [(128, "ic07"), (256, "ic08"), (512, "ic09"), (1024, "ic10")];

    public static int Write(string content, string path)
    {
        // Drawing.Read reports a faulty drawing and returns an empty list; the index then throws
        // before File.Create touches the target.
        var drawing = Drawing.Read(new Source(Path.GetFullPath(content), "builtin/Icon.svg", ".svg"), "builtin/Icon.svg")[0];
        using var file = File.Create(path);
        using var writer = new BinaryWriter(file);
        switch (Path.GetExtension(path))
        {
            case ".ico": WriteForWindows(writer, drawing); break;
            case ".icns": WriteForMac(writer, drawing); break;
            default: writer.Write(Draw(drawing, 512)); break;
        }
        return 0;
    }

    private static void WriteForWindows(BinaryWriter writer, Drawing drawing)
    {
        int[] sizes = [16, 24, 32, 48, 64, 128, 256];
        var pictures = Array.ConvertAll(sizes, size => Draw(drawing, size));
        foreach (short word in new[] { 0, 1, sizes.Length }) writer.Write(word);
        // Where the first picture starts: 6 bytes of head and 16 for each of 7 entries make 118.
        // Pictures must follow in the order of their entries.
        var place = 6 + 16 * sizes.Length;
        for (var i = 0; i < sizes.Length; i++)
        {
            // A byte each for width and height, where 0 stands for 256; no palette; one plane of 32 bits.
            writer.Write([(byte)sizes[i], (byte)sizes[i], 0, 0, 1, 0, 32, 0]);
            writer.Write(pictures[i].Length);
            writer.Write(place);
            place += pictures[i].Length;
        }
        foreach (var picture in pictures) writer.Write(picture);
    }

    private static void WriteForMac(BinaryWriter writer, Drawing drawing)
    {
        var pictures = Array.ConvertAll(macSizes, icon => Draw(drawing, icon.Size));
        // Lengths include their own head of 8 bytes, both for the file and for each picture.
        WriteHead("icns", 8 + pictures.Sum(static p => 8 + p.Length));
        for (var i = 0; i < pictures.Length; i++)
        {
            WriteHead(macSizes[i].Kind, 8 + pictures[i].Length);
            writer.Write(pictures[i]);
        }

        void WriteHead(string kind, int length)
        {
            // Written as a span, since Write(string) would put a length before the four letters.
            writer.Write(kind.AsSpan());
            // BinaryWriter writes the low byte first, but this format wants the high byte first.
            writer.Write(System.Buffers.Binary.BinaryPrimitives.ReverseEndianness(length));
        }
    }

    private static byte[] Draw(Drawing drawing, int size)
    {
        // Drawn large and made smaller, so that thin lines last.
        using var large = drawing.Render(Math.Max(1, 2 * size / drawing.Width));
        using var picture = large.Resize(new SKImageInfo(size, size), new SKSamplingOptions(SKFilterMode.Linear, SKMipmapMode.Linear));
        return picture.Encode(SKEncodedImageFormat.Png, 100).ToArray();
    }
}
