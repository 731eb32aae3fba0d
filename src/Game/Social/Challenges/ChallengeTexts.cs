namespace Ostrelle.Game;

/// <summary>What screens say of a challenge.</summary>
internal static class ChallengeTexts
{
    public static string Get(string key, string name) => string.Format(Localization.Get(key), name);

    /// <summary>The friend has said no, and the owner has his money back.</summary>
    public static string Declined(ZVChallengeData challenge) => GetWithBet("challenge_reject_text", challenge);

    /// <summary>Nobody has played in time.</summary>
    public static string Expired(ZVChallengeData challenge) => challenge.IsOwn ? GetWithBet("challenge_unanswered", challenge) : Localization.Get("challenge_expired");

    /// <summary>Names the friend, and what the player gets back.</summary>
    public static string GetWithBet(string key, ZVChallengeData challenge) =>
        string.Format(Localization.Get(key), challenge.OpponentName.Stress(), Utilities.GetNumInUSFormat(challenge.BetAmount).Stress());
}
