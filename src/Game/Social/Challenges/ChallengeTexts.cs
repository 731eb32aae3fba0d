namespace Ostrelle.Game;

/// <summary>What screens say of a challenge.</summary>
internal static class ChallengeTexts
{
    public static string Get(string key, string name) => string.Format(Localization.Get(key), name);

    /// <summary>The friend has said no, and the owner has his money back.</summary>
    public static string Declined(ZVChallengeData challenge, bool withBet = true) => GetWithBet("challenge_reject_text", challenge, withBet);

    /// <summary>Nobody has played in time.</summary>
    public static string Expired(ZVChallengeData challenge, bool withBet = true) =>
        challenge.IsOwn ? GetWithBet("challenge_unanswered", challenge, withBet) : Localization.Get("challenge_expired");

    /// <summary>Names the friend, and on a line of its own what the player gets back, unless that is shown beside it.</summary>
    public static string GetWithBet(string key, ZVChallengeData challenge, bool withBet = true)
    {
        var text = Localization.Get(key);
        return string.Format(withBet ? text : text.Split('\n')[0], challenge.OpponentName.Stress(), Utilities.GetNumInUSFormat(challenge.BetAmount).Stress());
    }
}
