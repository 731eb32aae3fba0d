using System.Buffers.Binary;
using System.IO.Compression;
using System.Numerics;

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

    /// <param name="pixels">Row by row from the top, each colour from 0 to 1.</param>
    public static byte[] Write(int width, int height, ReadOnlySpan<Vector3> pixels)
    {
        using var file = new MemoryStream();
        file.Write(Signature);
        var header = new byte[HeaderSize];
        BinaryPrimitives.WriteInt32BigEndian(header, width);
        BinaryPrimitives.WriteInt32BigEndian(header.AsSpan(4), height);
        (header[8], header[9]) = (8, 2); // 8 bits each of red, green and blue
        WriteChunk(file, "IHDR"u8, header);
        WriteChunk(file, "IDAT"u8, Pack(width, pixels));
        WriteChunk(file, "IEND"u8, []);
        return file.ToArray();
    }

    /// <summary>Each row as its difference to the one above, which packs best.</summary>
    private static byte[] Pack(int width, ReadOnlySpan<Vector3> pixels)
    {
        using var packed = new MemoryStream();
        using (var packer = new ZLibStream(packed, CompressionLevel.Optimal))
        {
            var (above, row, difference) = (new byte[width * 3], new byte[width * 3], new byte[width * 3]);
            for (; !pixels.IsEmpty; pixels = pixels[width..])
            {
                for (var i = 0; i < row.Length; i++)
                {
                    row[i] = (byte)MathF.Round(255 * Math.Clamp(pixels[i / 3][i % 3], 0, 1));
                    difference[i] = (byte)(row[i] - above[i]);
                }
                packer.WriteByte(2);
                packer.Write(difference);
                (above, row) = (row, above);
            }
        }
        return packed.ToArray();
    }

    private static void WriteChunk(MemoryStream file, ReadOnlySpan<byte> name, ReadOnlySpan<byte> data)
    {
        Span<byte> number = stackalloc byte[4];
        BinaryPrimitives.WriteInt32BigEndian(number, data.Length);
        file.Write(number);
        file.Write(name);
        file.Write(data);
        BinaryPrimitives.WriteUInt32BigEndian(number, Checksum(data, Checksum(name, uint.MaxValue)) ^ uint.MaxValue);
        file.Write(number);
    }

    private static uint Checksum(ReadOnlySpan<byte> data, uint sum)
    {
        foreach (var value in data)
        {
            sum ^= value;
            for (var bit = 0; bit < 8; bit++) sum = (sum >> 1) ^ ((sum & 1) * 0xEDB88320);
        }
        return sum;
    }
}
