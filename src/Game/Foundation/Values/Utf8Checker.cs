/*
 * Check opens a file and hands it to the stream overload, which copies everything into memory for
 * the static loop. That loop steps from sequence to sequence with IsValid and stops at the first
 * invalid one. Empty input passes.
 */
namespace Ostrelle.Game;

/// <summary>Tells whether bytes are UTF-8 text.</summary>
public class Utf8Checker : IUtf8Checker
{
    public virtual bool Check(string fileName)
    {
        using var stream = new BufferedStream(File.OpenRead(fileName));
        return IsUtf8(stream);
    }

    public virtual bool IsUtf8(Stream stream)
    {
        // Rewinding means that the stream must be seekable.
        stream.Position = 0;
        using var bytes = new MemoryStream();
        stream.CopyTo(bytes);
        // GetBuffer gives the whole backing array, which can be longer than the data, so the real
        // length goes along.
        return IsUtf8(bytes.GetBuffer(), (int)bytes.Length);
    }

    public static bool IsUtf8(byte[] buffer, int length)
    {
        var position = 0;
        while (position < length)
        {
            if (!IsValid(buffer, position, length, out var bytes)) return false;
            position += bytes;
        }
        return true;
    }

    /// <summary>Checks the sequence at a position; its length is 0 when it is invalid.</summary>
    public static bool IsValid(byte[] buffer, int position, int length, out int bytes)
    {
        if (length > buffer.Length) throw new ArgumentException("Invalid length");
        bytes = 0;
        if (position >= length) return true;
        // low and high bound the second byte: they shut out overlong forms after E0 and F0, and
        // values above U+10FFFF after F4.
        var (count, low, high) = buffer[position] switch
        {
            <= 0x7F => (1, 0, 0),
            >= 0xC2 and <= 0xDF => (2, 0x80, 0xBF),
            0xE0 => (3, 0xA0, 0xBF),
            >= 0xE1 and <= 0xEF => (3, 0x80, 0xBF),
            0xF0 => (4, 0x90, 0xBF),
            >= 0xF1 and <= 0xF3 => (4, 0x80, 0xBF),
            0xF4 => (4, 0x80, 0x8F),
            _ => (0, 0, 0),
        };
        // A sequence cut off by the end is invalid: E2 82 alone needs 3 bytes but has 2.
        if (count == 0 || position + count > length) return false;
        if (count > 1 && (buffer[position + 1] < low || buffer[position + 1] > high)) return false;
        for (var i = 2; i < count; i++)
            if (buffer[position + i] is < 0x80 or > 0xBF) return false;
        bytes = count;
        return true;
    }
}
