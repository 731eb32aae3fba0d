using System.Globalization;
using System.Reflection;

namespace Ostrelle.Baker;

/// <summary>
/// A word of the recipes: a static method of a class marked <see cref="SoundBlocksAttribute"/>. Its first parameter is
/// the track, the others are what may follow the word, in order; those with a default may be left out.
/// </summary>
public sealed class Block
{
    private readonly MethodInfo method;
    private readonly ParameterInfo[] settings;
    private readonly bool remembers;

    private Block(MethodInfo method, SoundBlocksAttribute kind)
    {
        this.method = method;
        remembers = kind.Remember;
        settings = method.GetParameters()[1..];
        IsMaker = kind.AreMakers;
        Usage = string.Join(' ', settings.Select(s => s.HasDefaultValue ? $"[{s.Name}]" : s.Name).Prepend(Name));
    }

    public static IReadOnlyDictionary<string, Block> All { get; } =
        (from type in typeof(Block).Assembly.GetTypes()
         let blocks = type.GetCustomAttribute<SoundBlocksAttribute>()
         where blocks is not null
         from method in type.GetMethods(BindingFlags.Public | BindingFlags.Static)
         select new Block(method, blocks)).ToDictionary(b => b.Name);

    public string Name => method.Name.ToLowerInvariant();

    /// <summary>It makes sound, rather than changing what is there.</summary>
    public bool IsMaker { get; }

    /// <summary>The word with the names of what follows it.</summary>
    public string Usage { get; }

    public void Run(Track track, object?[] values)
    {
        object?[] arguments = [track, .. values];
        if (remembers) track.WorkWithMemory(Invoke);
        else Invoke();

        void Invoke() => method.Invoke(null, BindingFlags.DoNotWrapExceptions, null, arguments, CultureInfo.InvariantCulture);
    }

    /// <summary>Takes the settings from the words that follow; none when they don't fit.</summary>
    public object?[]? Take(Queue<string> words)
    {
        var values = new object?[settings.Length];
        for (var i = 0; i < values.Length; i++)
        {
            var type = settings[i].ParameterType;
            if (type == typeof(float[])) values[i] = TakeAll(words);
            else if (words.TryPeek(out var word) && Read(type, word) is { } value)
            {
                values[i] = value;
                words.Dequeue();
            }
            else if (settings[i].HasDefaultValue) values[i] = settings[i].DefaultValue;
            else return null;
        }
        return values;
    }

    private static float[] TakeAll(Queue<string> words)
    {
        var numbers = new List<float>();
        while (words.TryPeek(out var word) && Read(typeof(float), word) is float number)
        {
            numbers.Add(number);
            words.Dequeue();
        }
        return [.. numbers];
    }

    private static object? Read(Type type, string word)
    {
        if (type == typeof(string)) return word.Trim('"');
        if (type == typeof(Glide)) return Glide.TryParse(word, out var glide) ? glide : null;
        return float.TryParse(word, NumberStyles.Float, CultureInfo.InvariantCulture, out var number) ? number : null;
    }
}

/// <summary>Marks a class whose public methods are words of the sound recipes.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class SoundBlocksAttribute : Attribute
{
    public bool AreMakers { get; init; }

    /// <summary>What they do depends on what they have heard before, as with echoes.</summary>
    public bool Remember { get; init; }
}
