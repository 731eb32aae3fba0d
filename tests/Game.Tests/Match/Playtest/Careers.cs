namespace Ostrelle.Game.Tests;

/// <summary>
/// Somebody plays the career from its first level on, each level until he has won it, and won ones once more where the gate of a city
/// asks for more balls. "tools/playtest careers" starts it for those who learn.
/// </summary>
internal static class Careers
{
    private const int CityLevels = 20, Levels = CityLevels * ShippedCareer.Cities;

    /// <summary>A level that takes more tries is named.</summary>
    private const int Patience = 3;

    /// <summary>In how many tries he wins all levels, how many more he needs before each gate, and which levels hold him up.</summary>
    public static void Print(Learner learner, int players)
    {
        using var player = new LevelPlayer(learner.First);
        Chance.Seed(players);
        var careers = Enumerable.Range(0, players).Select(_ => Play(player, learner)).ToList();
        var tries = Enumerable.Range(0, Levels).Select(level => careers.Average(career => career.Tries[level])).ToList();
        var replays = Enumerable.Range(1, ShippedCareer.Cities - 1).Select(city => $"{careers.Average(career => career.Replays[city]):0}");
        var hard = tries.Index().Where(static level => level.Item > Patience).Select(static level => $"{level.Index + 1}: {level.Item:0.0}");
        Console.WriteLine($"{learner.Name,-7} {tries.Sum():0} tries   before the gates {string.Join(", ", replays)} more   {string.Join("  ", hard)}");
    }

    private static (int[] Tries, int[] Replays) Play(LevelPlayer player, Learner learner)
    {
        var gates = StageManager.Instance.Database.StageDataList;
        var (balls, tries, replays, matches) = (new int[Levels], new int[Levels], new int[ShippedCareer.Cities], 0);
        for (var level = 0; level < Levels; level++)
        {
            var city = level / CityLevels;
            for (var won = 0; balls.Sum() < gates[city].RequiredBalls; won = (won + 1) % level, replays[city]++) Try(won);
            for (; balls[level] == 0; tries[level]++) Try(level);
        }
        return (tries, replays);

        void Try(int level)
        {
            player.Skill = learner.After(matches++);
            if (player.Win(level) is { } win) balls[level] = Math.Max(balls[level], win.Balls);
        }
    }
}
