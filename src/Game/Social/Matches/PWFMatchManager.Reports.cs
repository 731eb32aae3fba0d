/*
 * Sends two analytics events: in a live match only the winner's game sends both, while a challenge
 * sends the pair once the first player is done and the match once the second is.
 */
namespace Ostrelle.Game;

/// <summary>What the team learns of matches between friends.</summary>
public sealed partial class PWFMatchManager
{
    /// <summary>
    /// Indexed by the number of guests, so the order matters.
    /// </summary>
    private static readonly string[] pairs = ["fb-fb", "fb-guest", "guest-guest"];

    protected override void MatchEnded(KOTournamentStageMatch match)
    {
        UiPlayWithFriends.pShowInterstitials = true;
        base.MatchEnded(match);
    }

    /// <param name="rivalId">The friend, or a stranger who was challenged.</param>
    private static void ReportPair(string status, string rivalId)
    {
        // Either one may be the guest: a player who is logged in against a guest gives 0 + 1,
        // hence "fb-guest".
        var guests = (FacebookManager.pIsLoggedIn ? 0 : 1) + (Utilities.IsGuestUser(rivalId) ? 1 : 0);
        ZVAnalyticsManager.SendCustomEvent(Names._GamePlayedWithFriends_Event, new Dictionary<string, object>
        {
            [Names._ChallengeFriendsStatus] = status, [Names._ChallengeFriendsPlayerType] = pairs[guests],
            [Names._ChallengeFriendsLocationType] = UiPlayWithFriends.pIsPlayingNearbyMatch ? "nearby" : "world",
        });
    }

    /// <summary>
    /// The bet counts both stakes: 50 each is reported as 100.
    /// </summary>
    private void ReportMatch() => ZVAnalyticsManager.SendCustomEvent(Names._Matches_Played_Event, new Dictionary<string, object>
    {
        [Names._Tier_Selected_Params] = mArena._Name, [Names._GameMode_Params] = "vs_friends",
        [Names._TotalCashBet_Params] = 2 * mArena._BetAmount, [Names._Cash_Reward_Params] = mArena._WinnerAmount,
    });
}
