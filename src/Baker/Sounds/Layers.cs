namespace Ostrelle.Baker;

/// <summary>
/// The lines of a sound. A line that begins with a maker, such as "noise", is a layer of its own; one that begins with
/// an effect works on the sum of all lines above it.
/// </summary>
public sealed class Layers
{
    private readonly List<List<Step>> lines = [];

    public void Add(List<Step> line) => lines.Add(line);

    /// <param name="begin">Gives an empty track for a layer, by a number that seeds its chances.</param>
    public float[] Run(Func<int, Track> begin)
    {
        var mix = begin(0);
        for (var i = 0; i < lines.Count; i++)
        {
            var track = lines[i][0].Block.IsMaker ? begin(i + 1) : mix;
            foreach (var step in lines[i]) step.Run(track);
            if (track != mix) mix.Add(track.Samples, 0);
        }
        return mix.Samples;
    }
}

/// <summary>A block with its settings.</summary>
public sealed record Step(Block Block, object?[] Settings)
{
    public void Run(Track track) => Block.Run(track, Settings);
}
