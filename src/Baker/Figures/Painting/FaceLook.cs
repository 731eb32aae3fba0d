namespace Ostrelle.Baker;

/// <summary>How a man's skin and eyes are coloured.</summary>
internal sealed record FaceLook(string Name)
{
    public Color Skin { get; init; } = Color.Parse("#E0A67E");
    public Color Hair { get; init; } = Color.Parse("#2E2018");
    public Color Eyes { get; init; } = Color.Parse("#6B4423");

    /// <summary>The thickness of the brows; 1 is usual.</summary>
    public float Brows { get; init; } = 1;

    /// <summary>From a clean shave, 0, over stubble to a full beard, 1.</summary>
    public float Beard { get; init; } = 0.15f;

    public float Freckles { get; init; }

    /// <summary>Reads "face NAME skin=#E0A67E beard=0.4 …".</summary>
    public static FaceLook Read(string[] words)
    {
        var look = new FaceLook(words[1]);
        foreach (var word in words[2..])
        {
            var (key, value) = word.Split('=') is [var k, var v] ? (k, v) : throw new FormatException($"'{word}' is not of the form name=value.");
            look = key switch
            {
                "skin" => look with { Skin = Color.Parse(value) },
                "hair" => look with { Hair = Color.Parse(value) },
                "eyes" => look with { Eyes = Color.Parse(value) },
                "brows" => look with { Brows = Number(value) },
                "beard" => look with { Beard = Number(value) },
                "freckles" => look with { Freckles = Number(value) },
                _ => throw new FormatException($"A face has no '{key}'."),
            };
        }
        return look;

        static float Number(string text) => float.Parse(text, System.Globalization.CultureInfo.InvariantCulture);
    }
}
