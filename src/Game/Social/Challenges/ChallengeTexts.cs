namespace Ostrelle.Game;

/// <summary>What screens say of a challenge.</summary>
internal static class ChallengeTexts
{
    public static string Get(string key, string name) => string.Format(Localization.Get(key), name);

    /// <summary>The friend has said no, and the owner has his money back.</summary>
    public static string Declined(ZVChallengeData challenge) =>
        string.Format(Localization.Get("challenge_reject_text"), challenge.OpponentName, Utilities.GetNumInUSFormat(challenge.BetAmount));
}
