/*
 * Each time the hub is shown, FindNearby asks the service twice for players by location, once for
 * guests and once for the others. OnNearbyFound gathers both replies in one list, from which
 * OnChallengeNearby draws a random opponent.
 */
namespace Ostrelle.Game;

/// <summary>For who doesn't mind whom he plays against: anybody of his country.</summary>
public sealed partial class UiPlayWithFriends
{
    public Button _NearbyBtn;

    /// <summary>
    /// Kept between showings, so the button can work before new replies come.
    /// </summary>
    private readonly List<ZVPlayerInfo> mRandomPlayers = [];

    /// <summary>The friend or stranger who was chosen last came from there.</summary>
    public static bool pIsPlayingNearbyMatch { get; private set; }

    public void OnChallengeNearby()
    {
        if (!isShown || mRandomPlayers.Count == 0) return;
        pIsPlayingNearbyMatch = true;
        FriendChallenge.Begin(Chance.Pick(mRandomPlayers));
    }

    private void FindNearby()
    {
        // Being back in the hub means that the nearby match is over.
        pIsPlayingNearbyMatch = false;
        _NearbyBtn.Enabled = mRandomPlayers.Count > 0;
        if (!ProductConfig.HasService) return;
        var count = GameDataConfig.GetInt("RandomPlayersToLoadByLocation", 25);
        foreach (var isGuest in (ReadOnlySpan<bool>)[true, false]) WSBuddySystem.GetRandomPlayersByLocation(OnNearbyFound, count, isGuest, null);
    }

    private void OnNearbyFound(WebServiceEvent inEvent, string reply, object userData)
    {
        // The hub may be gone by the time the reply arrives.
        if (inEvent != WebServiceEvent.COMPLETE || !this) return;
        // The two replies, and those of later showings, can name the same player again.
        foreach (var player in Strangers.Read(reply))
            if (!mRandomPlayers.Exists(known => known._UUID == player._UUID)) mRandomPlayers.Add(player);
        _NearbyBtn.Enabled = mRandomPlayers.Count > 0;
    }
}
