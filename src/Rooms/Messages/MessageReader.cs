/*
 * Walks once through a message from front to back: each method takes its bytes through Take, which
 * checks the bounds and moves Position on. Values carry a kind byte, by which Value picks the
 * method, and tables and arrays call Value again for what they hold. Calls must follow the order
 * of writing, for plain numbers and texts carry no mark of their kind.
 */
using System.Buffers.Binary;
using System.Text;

namespace Ostrelle.Rooms;

/// <summary>Reads what a <see cref="MessageWriter"/> has written. Whatever else comes in ends in a <see cref="FormatException"/>.</summary>
internal ref struct MessageReader(ReadOnlySpan<byte> message)
{
    /// <summary>How deep tables and arrays may lie in each other.</summary>
    private const int MostLevels = 16;

    private readonly ReadOnlySpan<byte> message = message;
    private int level;

    /// <summary>How much has been read.</summary>
    public int Position { get; private set; }

    /// <summary>What has not been read yet.</summary>
    public readonly ReadOnlySpan<byte> Rest => message[Position..];

    public byte Byte() => Take(1)[0];

    public bool Bool() => Byte() != 0;

    /// <summary>
    /// Seven bits a byte, lowest first; a byte below 0x80 is the last, and ten are the most. The
    /// lowest bit of the result holds the sign: 0x96 0x01 gives 150 and so 75, while 0x03 gives -2.
    /// </summary>
    public long Long()
    {
        var value = 0ul;
        for (var shift = 0; shift < 64; shift += 7)
        {
            var part = Byte();
            value |= (ulong)(part & 0x7f) << shift;
            if (part < 0x80) return (long)(value >> 1) ^ -(long)(value & 1);
        }
        throw new FormatException("A number has no end.");
    }

    public int Int() => Long() is >= int.MinValue and <= int.MaxValue and var value ? (int)value : throw new FormatException("A number is too large.");

    public double Double() => BinaryPrimitives.ReadDoubleLittleEndian(Take(sizeof(double)));

    /// <summary>
    /// The length counts bytes, not characters; a negative one fails in Take.
    /// </summary>
    public string Text() => Encoding.UTF8.GetString(Take(Int()));

    public Dictionary<string, object?> Table()
    {
        // Count has held the number against the bytes left, so a short message can't ask for a
        // huge table.
        var count = Count();
        var table = new Dictionary<string, object?>(count);
        // The key is read before its value; of equal keys the last one wins.
        for (var i = 0; i < count; i++) table[Text()] = Value();
        return table;
    }

    /// <summary>The number of things that follow, each at least a byte long.</summary>
    public int Count() => Int() is >= 0 and var count && count <= Rest.Length ? count : throw new FormatException("There is less than was announced.");

    public object? Value()
    {
        // A plain value counts as a level too, so 15 arrays around a number still pass and 16
        // don't.
        if (++level > MostLevels) throw new FormatException("The values lie too deep in each other.");
        object? value = (ValueKind)Byte() switch
        {
            ValueKind.Null => null,
            ValueKind.False => false,
            ValueKind.True => true,
            ValueKind.Int => Int(),
            ValueKind.Long => Long(),
            ValueKind.Float => BinaryPrimitives.ReadSingleLittleEndian(Take(sizeof(float))),
            ValueKind.Double => Double(),
            ValueKind.Text => Text(),
            ValueKind.Table => Table(),
            ValueKind.Array => Elements(),
            _ => throw new FormatException("There is no such kind of value."),
        };
        level--;
        return value;
    }

    public object?[] Values()
    {
        var values = new object?[Count()];
        for (var i = 0; i < values.Length; i++) values[i] = Value();
        return values;
    }

    /// <summary>
    /// The first byte names the kind of all elements: True stands for bool, Null for a mixed array.
    /// </summary>
    private Array Elements() => (ValueKind)Byte() switch
    {
        ValueKind.True => Elements<bool>(),
        ValueKind.Int => Elements<int>(),
        ValueKind.Long => Elements<long>(),
        ValueKind.Float => Elements<float>(),
        ValueKind.Double => Elements<double>(),
        ValueKind.Text => Elements<string?>(),
        ValueKind.Null => Values(),
        _ => throw new FormatException("There is no such kind of array."),
    };

    private T[] Elements<T>()
    {
        var elements = new T[Count()];
        for (var i = 0; i < elements.Length; i++)
        {
            var element = Value();
            // Each element still brings its own kind, which must match exactly: an Int among Longs
            // fails. Null passes only where T can be null, as with texts.
            if (element is not T && (element is not null || default(T) is not null)) throw new FormatException("An array holds something else.");
            elements[i] = (T)element!;
        }
        return elements;
    }

    private ReadOnlySpan<byte> Take(int size)
    {
        if (size < 0 || size > Rest.Length) throw new FormatException("The message ends too early.");
        Position += size;
        return message.Slice(Position - size, size);
    }
}
