namespace Ostrelle.Game.Tests;

/// <summary>Simulated players meet bots in an arena, one match after the other. "tools/playtest duels" starts it for each arena.</summary>
internal static class Duels
{
    private static readonly int[] points = [0, 10, 20, 30];

    /// <summary>What each scores on average, and how many matches he wins.</summary>
    public static void Print(int arena, int matches)
    {
        var row = $"{(Stage)arena,-14}";
        foreach (var skill in PlayerSkill.All)
        {
            using var player = new LevelPlayer(skill);
            TutorialManager._TutorialsComplete = true;
            MedalSystemManager.Init();
            MultiplayerBotManager.pInstance.Init();
            for (var i = 0; i < 20; i++) FrameLoop.Step(1 / 60f);
            var (record, name, wins) = (new UserData(), $"{(Stage)arena}", 0);
            for (var match = 0; match < matches; match++)
            {
                Chance.Seed(match * 1000 + arena);
                var score = player.PlayDuel(new MultiplayerMatch().GenerateRandomMatchData(arena));
                if (score > MeetBot(arena, record.GetMultiplayerAvgScore(name))) wins++;
                record.UpdateMultiplayerAvgScore(name, arena, score);
            }
            row += $"   {skill.Name} {record.GetMultiplayerAvgScore(name),4} points {wins * 100 / matches,3} %";
        }
        Console.WriteLine(row);
    }

    /// <summary>The points of a bot who has seen the player's average.</summary>
    private static int MeetBot(int arena, int average)
    {
        var medals = MedalSystemManager.GetTotalAmountToUnlockTier(arena, GameType.OneVsOne);
        var profile = MultiplayerBotManager.pInstance.GetBotConfigForMode(StageManager.Mode.PvP, TournamentStages.Final, medals);
        return Score(BotPlan.Draw(profile, Math.Max(average, MultiplayerBotManager.pInstance.GetMinimumAvgScore(arena)), 60, points));
    }

    internal static int Score(BotScoringShot[] shots)
    {
        var (combo, score) = (new ScoringSystem(), 0);
        foreach (var shot in shots)
        {
            if (shot._ScoringIndex > 0) combo.OnGoal(shot._ScoringIndex);
            else combo.OnMiss();
            score += combo.pCurrentMultiplier * points[shot._ScoringIndex];
        }
        return score;
    }
}
