using System.Globalization;
using System.Reflection;

namespace Ostrelle.Baker;

/// <summary>A man's face: its colours, and the traits that tell his head from the modelled one.</summary>
internal sealed class FaceLook(string name)
{
    public string Name => name;

    public Color Skin { get; private set; } = Color.Parse("#E0A67E");
    public Color Hair { get; private set; } = Color.Parse("#2E2018");
    public Color Eyes { get; private set; } = Color.Parse("#6B4423");

    /// <summary>The thickness of the brows, 1 is usual; how much they bend, and how far their outer ends rise.</summary>
    public float Brows { get; private set; } = 1;
    public float BrowArch { get; private set; }
    public float BrowLean { get; private set; }

    /// <summary>From a clean shave, 0, over stubble to a full beard, 1.</summary>
    public float Beard { get; private set; }

    public float Freckles { get; private set; }

    /// <summary>How much the body below this head is a woman's, from 0 to 1.</summary>
    public float Woman { get; private set; }

    // Each of these is 0 for the modelled head, and about -1 to 1 in what men have.
    public float Long { get; private set; }
    public float Wide { get; private set; }
    public float Jaw { get; private set; }
    public float Cheeks { get; private set; }
    public float Chin { get; private set; }
    public float Brow { get; private set; }
    public float Nose { get; private set; }
    public float NoseWide { get; private set; }
    public float NoseHook { get; private set; }
    public float Lips { get; private set; }
    public float Mouth { get; private set; }
    public float EyeSize { get; private set; }
    public float EyesApart { get; private set; }
    public float EyesLean { get; private set; }
    public float Ears { get; private set; }

    /// <summary>Reads "face NAME skin=#E0A67E beard=0.4 …".</summary>
    public static FaceLook Read(string[] words)
    {
        var look = new FaceLook(words[1]);
        foreach (var word in words[2..])
        {
            if (word.Split('=') is not [var key, var value]) throw new FormatException($"'{word}' is not of the form name=value.");
            var trait = typeof(FaceLook).GetProperty(key, BindingFlags.Instance | BindingFlags.Public | BindingFlags.IgnoreCase);
            if (trait is not { CanWrite: true }) throw new FormatException($"A face has no '{key}'.");
            trait.SetValue(look, trait.PropertyType == typeof(Color) ? Color.Parse(value) : float.Parse(value, CultureInfo.InvariantCulture));
        }
        return look;
    }
}
