namespace Ostrelle.Baker;

/// <summary>A recipe that is played at any pitch; a drum has no lowest note.</summary>
public sealed class Instrument(string name)
{
    public string Name { get; } = name;

    public int Lowest { get; set; }

    /// <summary>How long it may sound on, in seconds, when a note is over.</summary>
    public float Tail { get; set; } = 0.4f;

    public bool IsDrum => Lowest == 0;

    public Layers Layers { get; } = new();

    public float[] Play(Track song, int note, float seconds, int take)
    {
        var length = song.ToSamples(seconds + Tail);
        var samples = Layers.Run(layer => new Track(song.Piece, length, song.Channel, Name.Length * 977 + note * 31 + take * 7 + layer)
        {
            Note = Pitch.Frequency(note),
            Hold = seconds,
        });
        var fade = song.ToSamples(0.02f);
        for (var i = 0; i < fade; i++) samples[^(i + 1)] *= (float)i / fade;
        return samples;
    }
}
