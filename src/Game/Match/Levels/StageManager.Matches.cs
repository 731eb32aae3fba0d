namespace Ostrelle.Game;

/// <summary>The definitions of matches: those of the career by city, and the one that was put together to be played now.</summary>
public sealed partial class StageManager
{
    private static MatchData blitzMatchData;
    private static MatchData mCustomMatchData;

    /// <summary>The match being played, or the one that the quick-play harness puts in its place.</summary>
    internal static MatchData MatchInPlay => GetMatch(CurrentMatchType);

    /// <summary>The levels of a city, or with <see cref="Stage.Career"/> of all of them; none for a city without levels.</summary>
    public static MatchData[] GetMatches(Stage inStage)
    {
        if (!Instance) return null;
        return inStage == Stage.Career ? Instance.careerMatches : Instance.mMatches.GetValueOrDefault((int)inStage);
    }

    /// <summary>The levels that are being played through.</summary>
    public static MatchData[] GetMatches() =>
        GetMatches(MatchMode.Current.HasRounds && currentStage != Stage.FTUE ? Stage.Career : currentStage);

    /// <summary>How many levels there are up to the end of a city.</summary>
    public static int GetMatchesTillStage(Stage inStage) =>
        inStage == Stage.Career || !Instance ? 0 : Instance.mMatches.Sum(city => city.Key <= (int)inStage ? city.Value.Length : 0);

    /// <summary>The match being played.</summary>
    public static MatchData GetMatch() => GetMatch(currentMatch);

    /// <summary>A level by its place in the career; other matches have only the one being played.</summary>
    public static MatchData GetMatch(int inIndex) => MatchMode.Current.FindMatch(inIndex);

    public static MatchData GetMatch(Stage inStage, int inIndex) => GetMatch(inIndex);

    public static MatchData GetMatch(MatchData.Type inType) =>
        QuickPlay.pInstance ? QuickPlay.pInstance._MatchData : MatchMode.Of(inType).FindMatch(currentMatch);

    public static MatchData GetCustomMatchData() => mCustomMatchData;

    public static void SetCustomMatchData(MatchData inMatch) => mCustomMatchData = inMatch;

    public static void ClearCustomMatchData() => mCustomMatchData = null;

    public static MatchData GetBlitzMatchData() => blitzMatchData;

    public static void SetBlitzMatchData(MatchData inMatch) => blitzMatchData = inMatch;

    public static void ClearBlitzMatchData() => blitzMatchData = null;

    /// <summary>Makes a level of the career the one to be played, from its first round on.</summary>
    /// <param name="index">Its place in the career, counted from 0.</param>
    public static void ChooseLevel(int index)
    {
        (CurrentMatchType, currentStage) = (MatchData.Type.Career, (Stage)Instance.GetStageByIndex(index));
        (currentMatch, pCurrentRound, shouldIntroduceStage) = (index, 0, true);
        SetMode(Mode.Saga);
    }

    public static Stage GetNextStage(Stage inStage) => inStage + 1;

    public static Stage GetPreviousStage(Stage inStage) => inStage - 1;

    /// <summary>The present round of a level; none if it has no such round.</summary>
    internal static RoundData GetRound(MatchData match)
    {
        if (!match || !match._QuestData || match._QuestData._RoundData is not { } rounds) return null;
        return pCurrentRound >= 0 && pCurrentRound < rounds.Count ? rounds[pCurrentRound] : null;
    }

    /// <summary>The city of a career level.</summary>
    public int GetStageByIndex(int inIndex)
    {
        var end = 0;
        for (var city = 0; inIndex >= 0 && city < mMatches.Count; city++)
            if (mMatches.TryGetValue(city, out var matches) && inIndex < (end += matches.Length)) return city;
        return 0;
    }

    public int GetStageByIndex(int inIndex, MatchData.Type inType) => GetStageByIndex(inIndex);

    /// <summary>The shot to play now; none when the match has no more.</summary>
    public ScenarioData GetScenarioData()
    {
        var (match, shot) = (MatchInPlay, matchStateData?.currentScenario ?? 0);
        var found = At(MatchMode.Current.ListShots(match), shot);
        if (!found && shot >= 0 && match && match._QuestData is { _RoundData: { } rounds })
            ZVDebug.LogException($"TotalRounds :{rounds.Count} : Round# :{pCurrentRound} : CurrentScenario#: {shot}");
        return found;
    }

    /// <summary>A shot for the end of a level that was won with kicks or time to spare.</summary>
    public ScenarioData GetClimaxShot() => _ClimaxScenarioData is { Count: > 0 } shots ? Chance.Pick(shots) : null;

    private static T At<T>(IReadOnlyList<T> items, int index) where T : class =>
        items is not null && index >= 0 && index < items.Count ? items[index] : null;
}
