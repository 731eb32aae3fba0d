namespace Ostrelle.Game;

/// <summary>How far the player has come in the career, and what a level costs him.</summary>
public sealed partial class StageManager
{
    private const int BallsOfALevel = 3;

    /// <summary>The balls that the latest result has brought: 1 for a ball earned.</summary>
    public static byte[] newMatchBalls { get; set; }

    /// <summary>The balls that the level had before the latest result; none before there was one.</summary>
    public static bool[] oldMatchBalls { get; set; }

    public static int OldMatchBalls => oldMatchBalls?.Count(static ball => ball) ?? 0;

    public static int CurrentMatchBalls => newMatchBalls?.Count(static ball => ball == 1) ?? 0;

    private static List<MatchInfo> Progress => PlayerIOManager.UserData.pCareerProgress;

    public static void UpdateOldMatchBalls() => oldMatchBalls = [.. Instance.GetMatchBalls(currentStage, currentMatch)];

    public static void OnFacebookLogin() => CurrentStageMatchInfo = [.. Progress];

    /// <summary>All balls of the career, whatever city is named.</summary>
    public int GetBallsEarned(int inStage) => GetBallsEarned();

    public int GetBallsEarned() => CountBalls(0, Progress.Count);

    /// <summary>There is nothing left to earn in the whole career.</summary>
    public bool HasAllBalls => GetBallsEarned() == QuestManager.Instance.GetTotalQuestMatches() * BallsOfALevel;

    public int GetBallsEarnedInStage(Stage inStage) =>
        inStage == Stage.Street ? CountBalls(0, GetMatchesTillStage(Stage.Street)) : GetEarnedBallsForStage(inStage);

    public int GetEarnedBallsForStage(Stage inStage) =>
        CountBalls(GetMatchesTillStage(GetPreviousStage(inStage)), GetMatches(inStage)?.Length ?? 0);

    /// <summary>Whether all levels up to the end of a city have been passed.</summary>
    public bool IsStagePassed(Stage inStage) => Progress.Count >= GetMatchesTillStage(inStage);

    public bool[] GetMatchBalls(Stage inStage, int inMatchId) => At(Progress, inMatchId)?.matchBalls ?? new bool[BallsOfALevel];

    /// <summary>What the player has reached in a level; blank for one that he hasn't won.</summary>
    internal static MatchInfo GetMatchInfo(int inMatchId) => At(CurrentStageMatchInfo, inMatchId) ?? new() { matchBalls = new bool[BallsOfALevel] };

    public uint GetMatchHighScore(int inMatchId) => At(Progress, inMatchId)?.highScore ?? 0;

    public int GetMatchBallHighScoreTarget() => QuestManager.Instance ? QuestManager.Instance.GetHighScore() : 0;

    /// <summary>What a level costs: its first round says so for all of them.</summary>
    public RoundBasedEnergy GetLivesForAllRounds(int inMatchId)
    {
        var level = At(GetMatches(), inMatchId);
        var energy = level && level._QuestData && level._QuestData._RoundData is [var first, ..] ? first.EnergyData : null;
        return new()
        {
            _LivesDeduction = energy?._LivesDeduction ?? 0,
            _ReduceLivesOnLevelComplete = energy?._ReduceLivesOnLevelComplete ?? false,
        };
    }

    public int GetLivesForCurrentRound(int inMatchId) => QuestManager.CurrentRound?.EnergyData?._LivesDeduction ?? 0;

    private static int CountBalls(int start, int levels) =>
        Progress.Skip(start).Take(levels).Sum(static level => level?.matchBalls?.Count(static ball => ball) ?? 0);
}
