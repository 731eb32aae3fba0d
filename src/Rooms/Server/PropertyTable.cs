namespace Ostrelle.Rooms;

/// <summary>Properties as they came: the server compares them and passes them on, but never needs their meaning.</summary>
internal sealed class PropertyTable
{
    private readonly Dictionary<string, byte[]> values = [];

    /// <summary>Takes over the table that comes next in a message.</summary>
    public void Merge(ref MessageReader reader)
    {
        for (var count = reader.Count(); count > 0; count--)
        {
            var key = reader.Text();
            var rest = reader.Rest;
            var start = reader.Position;
            reader.Value();
            values[key] = rest[..(reader.Position - start)].ToArray();
        }
    }

    /// <summary>Whether each of these properties has this very value, type included.</summary>
    public bool Holds(PropertyTable wanted, HashSet<string> among)
    {
        foreach (var (key, value) in wanted.values)
            if (!among.Contains(key) || !values.TryGetValue(key, out var own) || !own.AsSpan().SequenceEqual(value)) return false;
        return true;
    }

    public PropertyTable Pick(HashSet<string> keys)
    {
        var picked = new PropertyTable();
        foreach (var (key, value) in values)
            if (keys.Contains(key)) picked.values[key] = value;
        return picked;
    }

    public void WriteTo(MessageWriter writer, HashSet<string>? only = null)
    {
        var count = 0;
        foreach (var key in values.Keys)
            if (only?.Contains(key) != false) count++;
        writer.Int(count);
        foreach (var (key, value) in values)
            if (only?.Contains(key) != false) writer.Text(key).Raw(value);
    }
}
