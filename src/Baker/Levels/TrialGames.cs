using System.Xml.Linq;

namespace Ostrelle.Baker;

/// <summary>
/// Plays a level many times by chances alone, as a very good player does, to know what he scores: the second and the third ball
/// ask for that. How often he misses, and where he hits, is what "tools/playtest" saw of its expert.
/// </summary>
internal sealed class TrialGames
{
    private const string File = "levels/configassets.gpak/ScoringSystem.data.xml";
    private const int Games = 1000;

    /// <summary>So many of the games that he wins bring the second and the third ball.</summary>
    private const float Second = 0.8f, Third = 0.18f;

    private const float SecondsAShot = 3.8f;

    /// <summary>A kick left over, or so many seconds, add so much to the factor of a level's last shot.</summary>
    private const int ClimaxFactor = 5;
    private const float SecondsPerFactor = 3;

    private const int Sides = 2, Corners = 3;

    /// <summary>Where the goal's zones end.</summary>
    private const float MiddleEdge = 1.5f, CornerEdge = 2.7f, CornerHeight = 1.8f;

    private const float MostMisses = 0.85f;

    /// <summary>
    /// Up to which class a keeper hardly saves any, what each class above it saves more, and how many goals go into the top corners.
    /// </summary>
    private static readonly Dictionary<string, (float Harmless, float Saves, float Corners)> kicks = new()
    {
        ["FreeKick"] = (4, 0.042f, 0.36f), ["LowVolley"] = (4.9f, 0.065f, 0.25f), ["HighVolley"] = (5.3f, 0.11f, 0.04f),
        ["ScissorKick"] = (4, 0.085f, 0), ["BicycleKick"] = (4.2f, 0.18f, 0), ["Header"] = (2.5f, 0.17f, 0),
    };

    private readonly (int Points, float Combo)[] zones;
    private readonly int bestFactor, penalty;

    private Random chance = new();
    private int factor, score;
    private float combo;

    private TrialGames(XElement setup)
    {
        zones = [.. setup.Element("_ScorePoints")!.Elements().Select(static zone => ((int)zone.Attribute("_Points")!, (float)zone.Attribute("_ComboProgress")!))];
        (bestFactor, penalty) = ((int)setup.Attribute("_MaxCombo")!, (int?)setup.Attribute("_PenaltyComboReduction") ?? 0);
    }

    public static TrialGames Prepare(Source source) => new(XElement.Parse(source.Text(File)));

    /// <summary>The first ball comes with what the level asks for.</summary>
    public int[] BallsOf(Level level)
    {
        // The same luck for each level, or a change to one would change all that follow.
        chance = new(1);
        var first = Math.Max(zones[1].Points, level.Rounds.Sum(round => Math.Max(round.Points, (round.Goals + round.Stars / 3) * zones[1].Points)));
        var scores = Enumerable.Range(0, Games).Where(_ => Wins(level)).Select(_ => score).DefaultIfEmpty(first).ToList();
        var second = Math.Max(ScoreOf(Second), first + zones[1].Points);
        return [first, second, Math.Max(ScoreOf(Third), second + zones[1].Points)];

        int ScoreOf(float share) => scores.Distinct().MinBy(limit => MathF.Abs(scores.Count(one => one >= limit) - share * scores.Count));
    }

    private bool Wins(Level level)
    {
        (factor, combo, score) = (1, 1, 0);
        var left = 0;
        foreach (var round in level.Rounds)
            if (!Wins(round, level.Keeper, out left)) return false;
        var steps = level.Rounds[^1].IsTimed ? (int)(left * SecondsAShot / SecondsPerFactor) : left;
        score += steps * ClimaxFactor * zones[Corners].Points;
        return true;
    }

    private bool Wins(Round round, int keeper, out int left)
    {
        left = round.IsTimed ? 1 + (int)(round.Length / SecondsAShot) : round.Length;
        var (goals, points, stars, before) = (0, 0, 0, score);
        var missing = round.Items.ToDictionary(static item => item.Kind, static item => item.Count);
        for (var i = 0; !IsDone() && left > 0; i++, left--)
        {
            var zone = Kick(round, round.Shots[i % round.Shots.Count], keeper, missing);
            if (zone > 0) goals++;
            stars += zone;
            points = score - before;
        }
        return IsDone();

        bool IsDone() => goals >= round.Goals && points >= round.Points && stars >= round.Stars && missing.Values.All(static count => count <= 0);
    }

    /// <summary>The zone of the goal, or 0. What is still to be collected comes first, and hangs where nobody gets to it.</summary>
    private int Kick(Round round, Shot shot, int keeper, Dictionary<string, int> missing)
    {
        foreach (var (kind, count) in missing)
            if (count > 0 && (kind == round.Items[0].Kind ? shot.Item : shot.Extras.Find(extra => extra.Kind == kind).Place) is { } place && place != default)
            {
                missing[kind]--;
                return Score(ZoneOf(place, shot));
            }
        var (harmless, saves, corners) = kicks[shot.Kick];
        var misses = saves * MathF.Max(0.7f, keeper - harmless) * (shot.Wall > 0 ? 2 : 1) * (1 + 0.05f * (shot.Distance - 18));
        if (Happens(MathF.Min(misses, MostMisses))) return Score(0);
        var more = shot.Extras.Sum(extra => Happens(shot.Wall > 0 ? 0.5f : 0.2f) ? FactorOf(extra.Kind) : 0);
        return Score(Happens(corners * Math.Clamp((29 - shot.Distance) / 6, 0, 1)) ? Corners : Sides, more);
    }

    private static int FactorOf(string extra) => extra switch { "MULTIPLIER_2X" => 2, "MULTIPLIER_3X" => 3, _ => 0 };

    private bool Happens(float share) => chance.NextSingle() < share;

    /// <summary>He is off by a hand, and the ball flies on a little before it counts.</summary>
    private int ZoneOf(Vector3 item, Shot shot)
    {
        var side = MathF.Abs(item.X + (item.X - shot.Side) / shot.Distance * 0.8f) + (chance.NextSingle() - 0.5f) * 0.3f;
        return side < MiddleEdge ? 1 : side < CornerEdge || item.Y < CornerHeight ? Sides : Corners;
    }

    private int Score(int zone, int more = 0)
    {
        if (zone == 0) combo = factor = Math.Max(1, factor - penalty);
        else
        {
            if (factor < bestFactor && combo - factor >= 1) factor++;
            combo = MathF.Min(bestFactor, combo + zones[zone].Combo);
            score += zones[zone].Points * (factor + more);
        }
        return zone;
    }
}
