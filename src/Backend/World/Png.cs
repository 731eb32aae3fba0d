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
}
