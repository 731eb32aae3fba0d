namespace Ostrelle.Engine;

/// <summary>The 32 layers by name. A name gets its number when it is first asked for.</summary>
public static class Layers
{
    public const int Default = 0;

    /// <summary>The bits of all layers but that of the widgets.</summary>
    public const int World = ~(1 << 1);

    private const int Count = 32;

    /// <summary>Templates are read beside the game and name layers too.</summary>
    private static readonly List<string> names = ["Default", "UI", "Map"];

    public static int Number(string name)
    {
        lock (names)
        {
            var index = names.IndexOf(name);
            if (index >= 0) return index;
            if (names.Count == Count) throw new InvalidOperationException($"No room for the layer '{name}'.");
            names.Add(name);
            return names.Count - 1;
        }
    }

    /// <summary>The bits of several layers, for cameras and queries.</summary>
    public static int Mask(params ReadOnlySpan<string> layers)
    {
        var mask = 0;
        foreach (var layer in layers) mask |= 1 << Number(layer);
        return mask;
    }
}
