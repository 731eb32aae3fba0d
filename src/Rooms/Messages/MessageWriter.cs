/*
 * Appends values to one growing byte buffer, from which the finished message is copied out. Value
 * puts a kind byte before each value and hands the content to the typed methods, which can also be
 * called alone where the reader knows what comes. Tables and arrays go back through Value for
 * their contents, so they nest. All writes end in Reserve, and the methods return the writer for
 * chaining.
 */
using System.Buffers.Binary;
using System.Collections;
using System.Text;

namespace Ostrelle.Rooms;

/// <summary>
/// Puts a message together. Values keep their types on the way: null, bool, int, long, float, double, text, arrays of these
/// and tables with texts for keys. Enumerations go as int.
/// </summary>
internal sealed class MessageWriter
{
    private byte[] buffer = new byte[256];
    private int length;

    /// <summary>
    /// A copy, so a packet made from it stays as it is when the writer begins the next message.
    /// </summary>
    public byte[] ToArray() => buffer.AsSpan(0, length).ToArray();

    /// <summary>Empties the writer, so that one serves for many messages.</summary>
    public MessageWriter Begin(byte kind)
    {
        // Old bytes stay in the buffer and are overwritten; this also drops what a failed write
        // has left half done.
        length = 0;
        return Byte(kind);
    }

    public MessageWriter Byte(byte value)
    {
        Reserve(1)[0] = value;
        return this;
    }

    public MessageWriter Bool(bool value) => Byte(value ? (byte)1 : (byte)0);

    /// <summary>Small numbers take one byte.</summary>
    public MessageWriter Int(long value)
    {
        // The sign moves to the lowest bit, so small negative numbers stay short too: 1 becomes 2,
        // -1 becomes 1, and -64 to 63 fit in one byte.
        var rest = (ulong)(value << 1 ^ value >> 63);
        // Seven bits at a time, lowest first; the high bit says that more follow. 300 becomes 600
        // and goes as D8 04.
        for (; rest >= 0x80; rest >>= 7) Byte((byte)(rest | 0x80));
        return Byte((byte)rest);
    }

    public MessageWriter Double(double value)
    {
        BinaryPrimitives.WriteDoubleLittleEndian(Reserve(sizeof(double)), value);
        return this;
    }

    public MessageWriter Text(string value)
    {
        // Counted in bytes, not characters: "é" counts as 2.
        var size = Encoding.UTF8.GetByteCount(value);
        Int(size);
        Encoding.UTF8.GetBytes(value, Reserve(size));
        return this;
    }

    /// <summary>Bytes that were written as values before.</summary>
    public MessageWriter Raw(ReadOnlySpan<byte> written)
    {
        written.CopyTo(Reserve(written.Length));
        return this;
    }

    public MessageWriter Table(IDictionary? table)
    {
        // Without a tag before it, a missing table looks like an empty one.
        Int(table?.Count ?? 0);
        if (table is null) return this;
        foreach (DictionaryEntry entry in table)
            Text(entry.Key as string ?? throw new ArgumentException($"The keys of a table must be texts, not '{entry.Key}'.")).Value(entry.Value);
        return this;
    }

    public MessageWriter Value(object? value) => value switch
    {
        null => Tag(ValueKind.Null),
        false => Tag(ValueKind.False),
        true => Tag(ValueKind.True),
        int number => Tag(ValueKind.Int).Int(number),
        long number => Tag(ValueKind.Long).Int(number),
        float number => Tag(ValueKind.Float).Float(number),
        double number => Tag(ValueKind.Double).Double(number),
        string text => Tag(ValueKind.Text).Text(text),
        Enum constant => Tag(ValueKind.Int).Int(Convert.ToInt32(constant)),
        IDictionary table => Tag(ValueKind.Table).Table(table),
        Array { Rank: 1 } array => Elements(array),
        _ => throw new ArgumentException($"A {value.GetType().Name} can't travel to other players."),
    };

    private MessageWriter Elements(Array array)
    {
        var element = array switch
        {
            bool[] => ValueKind.True,
            int[] => ValueKind.Int,
            long[] => ValueKind.Long,
            float[] => ValueKind.Float,
            double[] => ValueKind.Double,
            string[] => ValueKind.Text,
            object[] => ValueKind.Null,
            _ => throw new ArgumentException($"A {array.GetType().Name} can't travel to other players."),
        };
        // The element kind only tells the array's type, with True for bool and Null for object.
        // Each element still has its own tag: an int array holding just 5 goes as 9, 3, 2, 3, 10.
        Tag(ValueKind.Array).Tag(element).Int(array.Length);
        foreach (var value in array) Value(value);
        return this;
    }

    private MessageWriter Float(float value)
    {
        BinaryPrimitives.WriteSingleLittleEndian(Reserve(sizeof(float)), value);
        return this;
    }

    private MessageWriter Tag(ValueKind kind) => Byte((byte)kind);

    /// <summary>
    /// The span must be filled before the next call, which may replace the buffer.
    /// </summary>
    private Span<byte> Reserve(int size)
    {
        if (length + size > buffer.Length) Array.Resize(ref buffer, Math.Max(buffer.Length * 2, length + size));
        length += size;
        return buffer.AsSpan(length - size, size);
    }
}
