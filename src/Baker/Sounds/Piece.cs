namespace Ostrelle.Baker;

/// <summary>A sound as its recipe's first line describes it, with the lines that make it.</summary>
public sealed class Piece(string name, float seconds)
{
    public string Name { get; } = name;

    public float Seconds { get; } = seconds;

    public bool Loops { get; set; }

    public bool IsStereo { get; set; }

    /// <summary>Samples a second; what has no brilliance needs half.</summary>
    public int Rate { get; set; } = 44100;

    /// <summary>How loud the loudest moment is, in decibels below full scale.</summary>
    public float Level { get; set; } = -18;

    public Layers Layers { get; } = new();

    /// <summary>Beats a minute, for music.</summary>
    public float Tempo { get; set; } = 120;

    /// <summary>How late every second sixteenth comes, in percent of its length.</summary>
    public float Swing { get; set; }

    /// <summary>The parts of a song in order.</summary>
    public List<SongPart> Form { get; } = [];

    public Dictionary<string, Instrument> Instruments { get; init; } = [];
}
