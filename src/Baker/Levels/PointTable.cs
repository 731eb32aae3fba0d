using System.Globalization;
using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>What shots can bring, by the game's own scoring, so that the levels' thresholds follow from it.</summary>
internal sealed class PointTable
{
    private const string File = "levels/configassets.gpak/ScoringSystem.data.xml";

    /// <summary>A shot of a timed round takes about so many seconds.</summary>
    private const float SecondsAShot = 7;

    /// <summary>How much of what a player could score with goals in the second and third zone alone earns him a ball.</summary>
    private const float BallShare = 0.55f;

    private readonly (int Points, float Fill)[] zones;
    private readonly int mostCombo;

    private PointTable(XElement setup)
    {
        zones = [.. setup.Element("_ScorePoints")!.Elements().Select(static zone => ((int)zone.Attribute("_Points")!, (float)zone.Attribute("_ComboProgress")!))];
        mostCombo = (int)setup.Attribute("_MaxCombo")!;
    }

    public static PointTable Read(Source source) => new(XElement.Parse(source.Text(File)));

    /// <summary>The first ball comes with what the level asks for, the others for aiming well.</summary>
    public int[] BallsOf(Level level)
    {
        var first = level.Rounds.Sum(round => Math.Max(round.Points, Math.Max(round.Goals, (round.Stars + 1) / 2) * zones[1].Points));
        var second = Round(BallShare * level.Rounds.Sum(round => Most(round, zone: 2)));
        var third = Round(BallShare * level.Rounds.Sum(round => Most(round, zone: 3)));
        first = Math.Max(first, zones[1].Points);
        second = Math.Max(second, Round(first * 1.4f));
        return [first, second, Math.Max(third, Round(second * 1.4f))];
    }

    /// <summary>The score of a round in which each shot goes into the same zone.</summary>
    public int Most(Round round, int zone)
    {
        var shots = round.IsTimed ? (int)(round.Length / SecondsAShot) : round.Length;
        var (sum, combo, progress) = (0, 1, 1f);
        for (var i = 0; i < shots; i++)
        {
            if (combo < mostCombo && progress - combo >= 1) combo++;
            progress = Math.Min(mostCombo, progress + zones[zone].Fill);
            sum += zones[zone].Points * combo;
        }
        return sum;
    }

    private static int Round(float score) => (int)MathF.Round(score / 10) * 10;
}
