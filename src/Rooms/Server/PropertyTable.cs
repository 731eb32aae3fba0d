namespace Ostrelle.Rooms;

/// <summary>A property as it came: the server compares its value and passes it on, but hardly ever needs its meaning.</summary>
internal readonly record struct Property(string Key, byte[] Value);

internal sealed class PropertyTable
{
    /// <summary>What an entry takes beside its text and value.</summary>
    private const int EachEntry = 64;

    private const int MostAtOnce = 1000;

    private static readonly byte[] none = [(byte)ValueKind.Null];

    private readonly Dictionary<string, byte[]> values = [];

    /// <summary>In bytes, about.</summary>
    public int Size { get; private set; }

    /// <summary>The table that comes next in a message.</summary>
    public static void Read(ref MessageReader reader, List<Property> properties)
    {
        var count = reader.Count();
        if (count > MostAtOnce) throw new FormatException("No game writes so many properties at once.");
        for (; count > 0; count--)
        {
            var key = reader.Text();
            var rest = reader.Rest;
            var start = reader.Position;
            reader.Value();
            properties.Add(new(key, rest[..(reader.Position - start)].ToArray()));
        }
    }

    public void Merge(ref MessageReader reader)
    {
        var properties = new List<Property>();
        Read(ref reader, properties);
        foreach (var property in properties) Set(property);
    }

    /// <summary>By how much the table would grow with this property.</summary>
    public int GrowthBy(in Property property) =>
        property.Value.Length - (values.TryGetValue(property.Key, out var old) ? old.Length : -property.Key.Length * sizeof(char) - EachEntry);

    public void Set(in Property property)
    {
        Size += GrowthBy(property);
        values[property.Key] = property.Value;
    }

    /// <summary>As it holds now; what isn't there is nothing.</summary>
    public Property Get(string key) => new(key, values.GetValueOrDefault(key, none));

    public PropertyTable Pick(HashSet<string> keys)
    {
        var picked = new PropertyTable();
        foreach (var (key, value) in values)
            if (keys.Contains(key)) picked.Set(new(key, value));
        return picked;
    }

    /// <summary>The same text for the same properties, in whatever order they were written, and for no others: a name may have anything in it.</summary>
    public string Describe() =>
        string.Join(' ', values.OrderBy(static entry => entry.Key, StringComparer.Ordinal).Select(static entry => $"{Uri.EscapeDataString(entry.Key)}={Convert.ToHexString(entry.Value)}"));

    public void WriteTo(MessageWriter writer)
    {
        writer.Int(values.Count);
        foreach (var (key, value) in values) writer.Text(key).Raw(value);
    }

    public static void Write(MessageWriter writer, List<Property> properties)
    {
        writer.Int(properties.Count);
        foreach (var (key, value) in properties) writer.Text(key).Raw(value);
    }
}
