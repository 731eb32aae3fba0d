namespace Ostrelle.Game.Tests;

/// <summary>
/// Somebody meets bots online, one match after the other. He learns on the way, and moves up to dearer arenas as they open and
/// he can pay. "tools/playtest duels" starts it for each learner.
/// </summary>
internal static class Duels
{
    private const int Matches = 400;

    /// <summary>The matches with which the columns begin: the first is made for him, and within the next few he decides whether he comes back.</summary>
    private static readonly int[] columnStarts = [0, 1, 10, 20, 50, 100, 200, 300];

    /// <summary>Cash that comes in between two matches: from levels, gifts and bags.</summary>
    private const int Income = 15;

    /// <summary>He keeps enough cash for so many matches.</summary>
    private const int Reserve = 5;

    private const GameType type = GameType.OneVsOne;

    private static readonly int[] points = [0, 10, 20, 30];

    /// <summary>How many matches he wins, and where he plays most of them.</summary>
    public static void Print(Learner learner, int players)
    {
        using var player = new LevelPlayer(learner.First);
        new SceneObject().Add<BasicsTutorialFlowManager>(static first => (first._MinBotScoreRange, first._MaxBotScoreRange) = (50, 130));
        MedalSystemManager.Init();
        MultiplayerBotManager.pInstance.Init();
        for (var i = 0; i < 20; i++) FrameLoop.Step(1 / 60f);

        var matches = Enumerable.Range(0, players).SelectMany(seed => PlayAll(player, learner, seed)).ToList();
        var columns = matches.GroupBy(static match => columnStarts.Last(start => start <= match.Number))
            .Select(static column => $"{column.Key + 1}: {Share(column),3} % {column.CountBy(static match => match.Arena).MaxBy(static visits => visits.Value).Key,-13}");
        Console.WriteLine($"{learner.Name,-7} {string.Join("   ", columns)}   all {Share(matches)} %");
    }

    internal static int Score(BotScoringShot[] shots) => BotPlan.Count(shots, float.MaxValue, points);

    private static int Share(IEnumerable<(int, string, bool IsWon)> matches) => (int)(100 * matches.Average(static match => match.IsWon ? 1 : 0f));

    private static IEnumerable<(int Number, string Arena, bool IsWon)> PlayAll(LevelPlayer player, Learner learner, int seed)
    {
        var arenas = SimulatedPlayer.Arenas("onevsonedata.gpak", "OneVsOne");
        var (record, cash, medals, wonMedals) = (new UserData(), 0, 0, 0);
        Chance.Seed(seed);
        for (var number = 0; number < Matches; number++)
        {
            TutorialManager._TutorialsComplete = number > 0;
            player.Skill = learner.After(number);
            cash += Income;
            var arena = Array.FindLast(arenas, arena => arena._BetAmount * Reserve <= cash && MedalSystemManager.GetTotalAmountToUnlockTier(arena._Id, type) <= wonMedals) ?? arenas[0];
            var isWon = Beats(player, record, arena, medals);
            cash += (isWon ? arena._WinnerAmount : 0) - arena._BetAmount;
            var won = isWon ? MedalSystemManager.GetAmountOnWinForMode(type, arena._Id) : 0;
            wonMedals += won;
            medals = isWon ? medals + won : Math.Max(0, medals - MedalSystemManager.GetAmountOnLoseForMode(type, arena._Id));
            yield return (number, arena._Name, isWon);
        }
    }

    /// <summary>Whether he beats a bot who has seen his average.</summary>
    private static bool Beats(LevelPlayer player, UserData record, ZVMatchArenaSettings.ZVMatchAreana arena, int medals)
    {
        var score = player.PlayDuel(DrawShots(arena));
        var best = Math.Max(record.GetMultiplayerAvgScore(arena._Name), MultiplayerBotManager.pInstance.GetMinimumAvgScore(arena._Id));
        if (BasicsTutorialFlowManager.IsFirstMatchOver) record.UpdateMultiplayerAvgScore(arena._Name, arena._Id, score);
        var bot = MultiplayerBotManager.pInstance.GetBotConfigForMode(StageManager.Mode.PvP, TournamentStages.Final, medals);
        var rival = Score(BotPlan.Draw(bot, best, arena._PlayDuration, points));
        // After a draw, extra time decides.
        return score == rival ? Chance.Value < 0.5f : score > rival;
    }

    private static List<ScenarioData> DrawShots(ZVMatchArenaSettings.ZVMatchAreana arena) => BasicsTutorialFlowManager.IsFirstMatchOver
        ? [.. new MultiplayerMatch().GenerateRandomMatchData(arena._Id)._Scenarios.Select(ScenarioManager.pInstance.GetScenarioData)]
        : BasicsTutorialFlowManager.GetFTUEMatchData().scenarios;
}
