namespace Ostrelle.Game.Tests;

/// <summary>Has simulated players play a level and prints how they do. "tools/playtest" starts it for each level.</summary>
internal static class Playtest
{
    /// <summary>So many of an expert's tries should bring the second ball, and the third: in most levels, and in a hard one.</summary>
    private static readonly float[] ballShares = [0.8f, 0.25f, 0.12f];

    /// <summary>
    /// How often each wins at the first try, with how many balls, and how many of a hundred tries bring all three. Then the scores
    /// that the level's balls should ask for.
    /// </summary>
    public static void PrintWins(int level, int games)
    {
        var (row, scores) = ("", new List<int>());
        foreach (var skill in PlayerSkill.All)
        {
            using var player = new LevelPlayer(skill);
            if (row.Length == 0) row = $"{level,3} {Level(level)._StageName,-24}";
            var (balls, full) = (0, 0);
            scores.Clear();
            for (var game = 0; game < games; game++)
            {
                Chance.Seed(game * 1000 + level);
                if (player.Wins(level - 1, out var earned)) scores.Add(QuestManager.Instance.GetTotalScenarioScore());
                balls += earned;
                if (earned == 3) full++;
            }
            row += $"   {skill.Name} {scores.Count * 100 / games,3} % {(float)balls / Math.Max(1, scores.Count):0.0} {full * 100 / games,2}";
        }
        Console.WriteLine($"{row}   balls {string.Join(' ', ballShares.Select(ScoreOf))}");

        int ScoreOf(float share) => scores.Distinct().DefaultIfEmpty().MinBy(limit => MathF.Abs(scores.Count(score => score >= limit) - share * games));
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
                for (var game = 0; game < games; game++)
                {
                    Chance.Seed(game * 1000 + level);
                    ends[game] = player.PlayOut(level - 1, round);
                }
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
            for (var game = 0; game < games; game++)
                for (var aim = 0; aim < goals.Length; aim++)
                {
                    Chance.Seed(game * 1000 + level);
                    if (player.Shoot(shots[game % shots.Count], (LevelPlayer.Aim)aim, powerup) > 0) goals[aim]++;
                }
            Console.WriteLine($"{level,3} {Level(level)._StageName,-24} {(powerup == PowerupType.Undefined ? "no powerup" : powerup),-10}   past the wall {Share(0)}   behind it {Share(1)}   at the keeper {Share(2)}   a metre beside the goal {Share(3)}");

            string Share(int aim) => $"{goals[aim] * 100 / games,3} %";
        }
    }

    private static string Reached(int[][] ends, float share)
    {
        return $"{share * 100:0} %: {At(0)} goals {At(1)} points {At(2)} stars {At(3)} items";

        int At(int value) => ends.Select(end => end[value]).OrderDescending().ElementAt((int)(ends.Length * share));
    }

    private static MatchData Level(int number) => StageManager.GetMatches(Stage.Career)[number - 1];
}
