using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>What shots can bring, by the game's own scoring, so that the levels' thresholds follow from it.</summary>
internal sealed class PointTable
{
    private const string File = "levels/configassets.gpak/ScoringSystem.data.xml";

    /// <summary>A shot of a timed round takes about so many seconds.</summary>
    private const float SecondsAShot = 4.4f;

    /// <summary>A kick left over, or so many seconds, add so much to the factor of a level's last shot.</summary>
    private const int ClimaxFactor = 5;
    private const float SecondsPerFactor = 3;

    /// <summary>How much of that the second and the third ball ask for, and how far a combo helps on the way.</summary>
    private static readonly (float Spare, float Combo) second = (0.8f, 1.5f), third = (0.9f, 1.8f);

    private readonly int[] zones;

    private PointTable(XElement setup) => zones = [.. setup.Element("_ScorePoints")!.Elements().Select(static zone => (int)zone.Attribute("_Points")!)];

    public static PointTable Read(Source source) => new(XElement.Parse(source.Text(File)));

    /// <summary>The first ball comes with what the level asks for, the others for kicks to spare and a last shot well aimed.</summary>
    public int[] BallsOf(Level level)
    {
        var first = Math.Max(zones[1], level.Rounds.Sum(round => Math.Max(round.Points, (round.Goals + round.Stars / 3) * zones[1])));
        var last = level.Rounds[^1];
        var (shots, factor) = last.IsTimed ? (last.Length / SecondsAShot, ClimaxFactor * SecondsAShot / SecondsPerFactor) : (last.Length, ClimaxFactor);
        var needed = ShotsNeeded(last);
        var spare = Math.Max(1, shots - needed) * factor;
        return [first, Ball(second, zones[2]), Ball(third, zones[3])];

        int Ball((float Spare, float Combo) share, int points) =>
            Math.Max((int)MathF.Round((needed * share.Combo + spare * share.Spare) * points / 10) * 10, first + points);
    }

    /// <summary>By a player who hardly misses.</summary>
    private float ShotsNeeded(Round round) =>
        Math.Max(Math.Max(round.Goals, round.Items.Sum(static item => item.Count)), Math.Max(round.Stars / 2.5f, round.Points / (1.5f * zones[2])));
}
