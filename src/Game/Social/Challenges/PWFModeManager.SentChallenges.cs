namespace Ostrelle.Game;

/// <summary>Matches against friends. The device remembers the challenges that the player has sent until they are answered.</summary>
public sealed partial class PWFModeManager
{
    private const string SentChallenges = "SentChallenges";

    /// <summary>None if there are none.</summary>
    public static List<ZVChallengeData> GetSavedChallenges() => Stored.Get<List<ZVChallengeData>>(SentChallenges);

    public static void SaveToSentChallenges(List<ZVChallengeData> history)
    {
        if (history is { Count: > 0 }) Stored.Keep(SentChallenges, history);
        else Preferences.Delete(SentChallenges);
        Preferences.Save();
    }

    public static void SaveToSentChallenges(ZVChallengeData challengeData) => SaveToSentChallenges([.. GetSavedChallenges() ?? [], challengeData]);
}
