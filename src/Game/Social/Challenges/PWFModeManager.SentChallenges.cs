namespace Ostrelle.Game;

/// <summary>Matches against friends. The device remembers the challenges that the player has sent until they are answered.</summary>
public sealed partial class PWFModeManager
{
    /// <summary>None if there are none.</summary>
    public static List<ZVChallengeData> GetSavedChallenges() => Stored.Get<List<ZVChallengeData>>(GameConfig.SentChallengesKey);

    public static void SaveToSentChallenges(List<ZVChallengeData> history)
    {
        if (history is { Count: > 0 }) Stored.Keep(GameConfig.SentChallengesKey, history);
        else Preferences.Delete(GameConfig.SentChallengesKey);
        Preferences.Save();
    }

    public static void SaveToSentChallenges(ZVChallengeData challengeData) => SaveToSentChallenges([.. GetSavedChallenges() ?? [], challengeData]);
}
