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

    /// <summary>Goals in a row count more and more, up to this factor.</summary>
    private const int BestCombo = 5;

    /// <summary>How much the second and the third ball ask for of what the best of all players could get.</summary>
    private const float Second = 0.9f, Third = 0.92f;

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
        var combo = Enumerable.Range(1, (int)MathF.Ceiling(needed)).Sum(static goal => Math.Min(goal, BestCombo));
        return [first, Ball(Second, zones[2]), Ball(Third, zones[3])];

        int Ball(float share, int points) => Math.Max((int)MathF.Round((combo + spare) * share * points / 10) * 10, first + points);
    }

    /// <summary>By a player who hardly misses.</summary>
    private float ShotsNeeded(Round round) =>
        Math.Max(Math.Max(round.Goals, round.Items.Sum(static item => item.Count)), Math.Max(round.Stars / 2.5f, round.Points / (1.5f * zones[2])));
}
