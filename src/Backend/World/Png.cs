using System.Buffers.Binary;

namespace Ostrelle.Backend.World;

internal static class Png
{
    private const int HeaderSize = 13;

    private static ReadOnlySpan<byte> Signature => [0x89, 0x50, 0x4E, 0x47, 0x0D, 0x0A, 0x1A, 0x0A];

    /// <summary>What the file's head says, or none when it is no such picture.</summary>
    public static (int Width, int Height)? ReadSize(ReadOnlySpan<byte> file)
    {
        var header = Signature.Length + sizeof(int) + "IHDR".Length;
        return file.StartsWith(Signature) && file.Length >= header + HeaderSize && file[..header].EndsWith("IHDR"u8)
            ? (BinaryPrimitives.ReadInt32BigEndian(file[header..]), BinaryPrimitives.ReadInt32BigEndian(file[(header + sizeof(int))..]))
            : null;
    }

    /// <summary>Whether it brings packed texts. Whoever reads the picture unpacks them, and a small file may hold hundreds of megabytes.</summary>
    public static bool HasPackedTexts(ReadOnlySpan<byte> file)
    {
        const int frame = 3 * sizeof(int); // length and name before each part, and a sum after it
        for (long at = Signature.Length; at <= file.Length - frame; at += frame + BinaryPrimitives.ReadUInt32BigEndian(file[(int)at..]))
            if (file.Slice((int)at + sizeof(int), sizeof(int)) is [(byte)'z' or (byte)'i', (byte)'T', (byte)'X', (byte)'t']) return true;
        return false;
    }
}
