namespace Ostrelle.Game.Tests;

/// <summary>Has simulated players play a level and prints how they do. "tools/playtest" starts it for each level.</summary>
internal static class Playtest
{
    /// <summary>So many of a beginner's wins should bring the second ball.</summary>
    private const float SecondBallShare = 1 / 3f;

    /// <summary>So many of an expert's tries should bring the third ball: in most levels, and in a hard one.</summary>
    private static readonly float[] thirdBallShares = [0.25f, 0.12f];

    /// <summary>
    /// How often each wins at the first try, after how many kicks, with how many balls, and how many of a hundred tries bring all three. Then the scores
    /// that the level's balls should ask for.
    /// </summary>
    public static void PrintWins(int level, int games)
    {
        using var player = new LevelPlayer(PlayerSkill.Beginner);
        var (row, limits) = ($"{level,3} {Level(level)._StageName,-24}", new List<int>());
        foreach (var skill in PlayerSkill.All)
        {
            player.Skill = skill;
            var wins = player.WinGames(level - 1, games);
            row += $"   {skill.Name} {wins.Count * 100 / games,3} % {Average(static win => win.Kicks),4:0.0} {Average(static win => win.Balls):0.0} {wins.Count(static win => win.Balls == 3) * 100 / games,2}";
            if (skill == PlayerSkill.Beginner) limits.Add(FindLimit(wins, SecondBallShare * wins.Count));
            if (skill == PlayerSkill.Expert) limits.AddRange(thirdBallShares.Select(share => FindLimit(wins, share * games)));

            double Average(Func<LevelWin, int> value) => wins.Select(value).DefaultIfEmpty().Average();
        }
        Console.WriteLine($"{row}   balls {string.Join(' ', limits)}");
    }

    /// <summary>What nine, six and three of ten games bring in each round, so that one can choose what to ask for.</summary>
    public static void PrintReach(int level, int games)
    {
        foreach (var skill in PlayerSkill.All)
        {
            using var player = new LevelPlayer(skill);
            for (var round = 0; round < Level(level)._QuestData.GetNumberOfRounds(); round++)
            {
                var ends = new int[games][];
                Chance.Seed(level);
                for (var game = 0; game < games; game++) ends[game] = player.PlayOut(level - 1, round);
                Console.WriteLine($"{level,3} {Level(level)._StageName,-24} round {round + 1} {skill.Name,-8} {string.Join(" | ", new[] { 0.9f, 0.6f, 0.3f }.Select(share => Reached(ends, share)))}");
            }
        }
    }

    /// <summary>How many of a level's shots go in, aimed past the wall, behind it, at the keeper and beside the goal: without a powerup, and with each.</summary>
    public static void PrintPowerups(int level, int games)
    {
        using var player = new LevelPlayer(PlayerSkill.Steady);
        player.BringPowerups();
        var shots = MatchTest.Play(level - 1, 0)._Scenarios;
        foreach (var powerup in new[] { PowerupType.Undefined, PowerupType.FireBall, PowerupType.FreezeBall, PowerupType.MultiBall, PowerupType.MagnetBall })
        {
            var goals = new int[4];
            Chance.Seed(level);
            for (var game = 0; game < games; game++)
                for (var aim = 0; aim < goals.Length; aim++)
                    if (player.Shoot(shots[game % shots.Count], (LevelPlayer.Aim)aim, powerup) > 0) goals[aim]++;
            Console.WriteLine($"{level,3} {Level(level)._StageName,-24} {(powerup == PowerupType.Undefined ? "no powerup" : powerup),-10}   past the wall {Share(0)}   behind it {Share(1)}   at the keeper {Share(2)}   a metre beside the goal {Share(3)}");

            string Share(int aim) => $"{goals[aim] * 100 / games,3} %";
        }
    }

    /// <summary>The score that about so many of the wins reach.</summary>
    private static int FindLimit(List<LevelWin> wins, float count) =>
        wins.Select(static win => win.Score).Distinct().DefaultIfEmpty().MinBy(limit => MathF.Abs(wins.Count(win => win.Score >= limit) - count));

    private static string Reached(int[][] ends, float share)
    {
        return $"{share * 100:0} %: {At(0)} goals {At(1)} points {At(2)} stars {At(3)} items";

        int At(int value) => ends.Select(end => end[value]).OrderDescending().ElementAt((int)(ends.Length * share));
    }

    private static MatchData Level(int number) => StageManager.GetMatches(Stage.Career)[number - 1];
}
