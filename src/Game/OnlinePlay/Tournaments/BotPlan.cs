namespace Ostrelle.Game;

/// <summary>A shot that a bot will take: the goal's zone, 0 for a miss, and the seconds since the period began.</summary>
public sealed class BotScoringShot
{
    public int _ScoringIndex;
    public float _ScoreTime;
}

/// <summary>Plans a bot's period: shots that come to about a certain score and are spread over the time.</summary>
public static class BotPlan
{
    /// <param name="best">The score that the bot measures itself by.</param>
    /// <param name="duration">Of a whole match, in seconds: in a shorter extra time, the last shots are never taken.</param>
    /// <param name="points">What each zone brings, from the miss on.</param>
    public static BotScoringShot[] Draw(MultiplayerBotProfileConfiguration profile, int best, float duration, int[] points)
    {
        var (count, target) = DrawTarget(profile, best);
        var zones = DrawZones(Math.Max(1, count), count == 0 ? 0 : target / count, points);
        var pace = duration / (zones.Count + 1);
        return [.. zones.Select((zone, i) => new BotScoringShot { _ScoringIndex = zone, _ScoreTime = i * pace + profile._KickTimeRange.GetRandomValue() })];
    }

    /// <summary>What a plan comes to by the end of the time.</summary>
    public static int Count(BotScoringShot[] plan, float duration, int[] points)
    {
        var combo = new ScoringSystem();
        return plan.TakeWhile(shot => shot._ScoreTime < duration).Sum(shot => Shoot(combo, shot._ScoringIndex, points));
    }

    /// <summary>Gives the shot's points.</summary>
    public static int Shoot(ScoringSystem combo, int zone, int[] points)
    {
        if (zone > 0) combo.OnGoal(zone);
        else combo.OnMiss();
        return combo.pCurrentMultiplier * points[zone];
    }

    /// <summary>A first opponent is there to be beaten.</summary>
    private static (int Shots, int Score) DrawTarget(MultiplayerBotProfileConfiguration profile, int best)
    {
        if (BasicsTutorialFlowManager.IsFirstMatchOver) return (profile._ShotsRange.GetRandomValue(), ToTens(best + best * profile._ScoreMargin.GetRandomValue() / 100));
        var first = BasicsTutorialFlowManager.Instance;
        return (Chance.Inclusive(first._MinBotKickRange, first._MaxBotKickRange), ToTens(Chance.Range(first._MinBotScoreRange, first._MaxBotScoreRange)));
    }

    internal static int ToTens(int score) => (int)Math.Round(score / 10.0, MidpointRounding.ToEven) * 10;

    /// <summary>After each shot only those zones are in question that bring the average nearer to the aim.</summary>
    private static List<int> DrawZones(int count, int perShot, int[] points)
    {
        var combo = new ScoringSystem();
        var zones = new List<int>(count);
        var candidates = Enumerable.Range(0, points.Length).ToList();
        for (var total = 0; zones.Count < count;)
        {
            var zone = Chance.Pick(candidates);
            zones.Add(zone);
            total += Shoot(combo, zone, points);
            var average = total / zones.Count;
            var isBehind = average < perShot;
            candidates = [.. Enumerable.Range(0, points.Length).Where(next => isBehind ? points[next] * combo.pCurrentMultiplier > average : points[next] * combo.pCurrentMultiplier < average)];
            if (candidates.Count == 0) candidates.Add(Array.IndexOf(points, isBehind ? points.Max() : points.Min()));
        }
        return zones;
    }
}
