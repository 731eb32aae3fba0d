using System.Text.Json.Serialization;

namespace Ostrelle.Game;

/// <summary>What the game knows about another player: a friend, somebody who wants to be one, or a stranger.</summary>
public sealed class ZVPlayerInfo : IComparable<ZVPlayerInfo>
{
    [JsonConverter(typeof(JsonNameConverter))] public string _Name;
    public bool _IsGuest = true;
    public bool _IsOnline;

    /// <summary>Online, and in a room.</summary>
    public bool _IsBusy;

    /// <summary>Ticked in a list.</summary>
    public bool _IsChecked;

    /// <summary>Shows his avatar instead of the social network's picture.</summary>
    public bool _UseAvatarPic;

    /// <summary>The player's id: a number for social accounts, otherwise his device's.</summary>
    public string _UUID;

    /// <summary>Those that he had as a guest, before he connected his account.</summary>
    public string[] _FormerIDs;

    /// <summary>Finds him as a friend and in the rooms.</summary>
    [JsonConverter(typeof(JsonNameConverter))] public string _BuddyCode;
    public string _Country = "NoCountry";

    /// <summary>Where notes for him go.</summary>
    public string _OneSignalID;
    public int _TotalTournamentsWon;
    public int _TotalTournamentsPlayed;
    public int _CurrentMedals;
    public DateTime _LastCheckinTime;

    /// <summary>The name that others see. Who has none is shown like a guest.</summary>
    public string Name => _IsGuest || string.IsNullOrEmpty(_Name) ? "Guest-" + _BuddyCode : _Name;

    public bool pIsBlocked => FriendManager.IsBlocked(_UUID);

    /// <summary>
    /// How far up in lists he stands: who is online comes first, and among equals who has played most against the player. Whom only the
    /// social network has brought stands below those whom the player has found himself. It reads the profile, so a list is sorted with
    /// <see cref="Sort"/>, which asks once.
    /// </summary>
    public int pWeight
    {
        get
        {
            var isBlocked = pIsBlocked;
            var weight = _IsOnline ? 10000 + (_IsGuest ? 0 : 1) : isBlocked ? -1 : 0;
            if (FacebookManager.mGameFriends.Exists(friend => friend.ID == _UUID)) weight -= 100_000;
            return isBlocked ? weight : weight + PWFStats.Load(_UUID).TotalMatchesPlayed;
        }
    }

    /// <summary>Somebody of whom only the profile is at hand.</summary>
    /// <param name="id">The one under which the profile was asked for.</param>
    public static ZVPlayerInfo Of(UserData profile, string id) => new()
    {
        _UUID = id, _IsGuest = Utilities.IsGuestUser(id), _Name = profile.PlayerName, _BuddyCode = profile.BuddyCode, _Country = profile.Country,
        _UseAvatarPic = profile.UseAvatarPic, _CurrentMedals = profile.CurrentMedals,
    };

    /// <summary>Equals stay in their order.</summary>
    public static List<ZVPlayerInfo> Sort(IEnumerable<ZVPlayerInfo> players) => [.. players.OrderByDescending(static player => player.pWeight)];

    public int CompareTo(ZVPlayerInfo other) => other is null ? -1 : other.pWeight.CompareTo(pWeight);

    public override string ToString() =>
        $"{Name}\t {(_IsOnline ? "Online" : "offline")} \t {(_IsBusy ? "Busy" : "Available")}\t {(_IsGuest ? "Guest" : "FB")} \t {(pIsBlocked ? "Blocked" : "Active")}";
}
