/*
 * Carries out the words behind "level" on the career and on the round being played. OnExecute
 * chooses by the first word and relies on there being one: UiConsole answers a bare "level" with
 * help and doesn't call it. Pass rewrites the career and saves it, while EndRound reports invented
 * results to the current quest and then tells the match to end. The result is true even for a word
 * that fits no case, so no help follows.
 */
namespace Ostrelle.Game;

/// <summary>"level": opens levels, passes them, and ends the round that is being played.</summary>
public sealed class LevelConsole() : ConsoleModule("level", "Help from LevelConsole", "unlock all   lock all   max 20   complete   fail   name")
{
    private const string Usage = "Invalid number of args. Usage level {0} all/levelNum";

    public override bool OnExecute(List<string> args, string baseCommand)
    {
        switch (args[0])
        {
            case "unlock" or "lock": Unlock(args, args[0] == "unlock"); break;
            case "name" when StageManager.Instance.GetScenarioData() is { } shot && shot: Write(shot.Name); break;
            case "max": Pass(Number(args[1])); break;
            case "complete": EndRound(isWon: true); break;
            case "fail": EndRound(isWon: false); break;
        }
        return true;
    }

    private static void Unlock(List<string> args, bool isOpen)
    {
        if (args.Count != 2) Write(string.Format(Usage, args[0]));
        else if (args[1] == "all")
        {
            StageManager.Instance.UnlockAllMatches = isOpen;
            Write(isOpen ? "Unlocked all levels." : "Locked all levels.");
        }
    }

    /// <summary>The career becomes that of somebody who has passed so many levels, all perfectly.</summary>
    private static void Pass(int levels)
    {
        // GroupBy keeps the order of the levels, so the place within a city counts up from 0 while
        // index runs on through the career. If the first city had 12 levels, level 12 would get
        // matchID 0 in the second city and index 12.
        var progress = Enumerable.Range(0, Math.Min(levels, StageManager.GetMatches(Stage.Career).Length))
            .GroupBy(StageManager.Instance.GetStageByIndex)
            .SelectMany(static city => city.Select((level, place) => new MatchInfo
            {
                matchBalls = [true, true, true], highScore = 1000, stageID = city.Key, matchID = place, index = level,
            }))
            .ToList();
        UserData.pInstance.CareerProgress = progress;
        // The current stage gets a collection of its own, filled with the same entries, and both
        // are set before the save.
        StageManager.CurrentStageMatchInfo = [.. progress];
        UserData.Save();
    }

    private static void EndRound(bool isWon)
    {
        var quests = QuestManager.Instance;
        if (!quests || quests.pCurrentQuest is null)
        {
            Write("Error!! Either QuestManager.Instance or QuestManager.Instance.pCurrentQuest is null.");
            return;
        }
        var round = quests.GetRoundData();
        // A lost round reports 0 for whatever it should have collected, so the same steps serve
        // both ends.
        int Target(int wanted) => isWon ? wanted : 0;
        // The loop below then makes as many kicks as the larger of shots and wanted goals. A win
        // with 5 shots and 3 goals scores 5 times, and one with no shots and 3 goals scores 3
        // times. A loss with 5 shots misses 5 times, and one with no shots doesn't kick at all.
        quests.pCurrentQuest.OnStarsCollect(Target(round?.CollectStarsCount ?? 0));
        // A round against the clock has no number of shots.
        for (var shot = 0; shot < Math.Max(round?.NumberOfShots ?? 0, Target(round?.Goals ?? 0)); shot++)
            if (isWon) StageManager.matchStateData.GoalKickResult(3, 5);
            else StageManager.matchStateData.MissedKickResult();
        foreach (var thing in round?.CollectData ?? []) thing.OnCollect(Target(thing._CollectCount));

        // Comes last, so that the stars, kicks and collected things are reported before the match
        // is told to end.
        if (Scenes.FindFirst<MatchLogic>() is { } match) match.Object.Send(isWon ? "EndMatchWithDelay" : "EndMatch", required: true);
        else Write("Error!! Could not find component of type SinglePlayerLogic");
    }
}
