using System.Text.Json.Serialization;

namespace Ostrelle.Game;

/// <summary>
/// A match that one player has played and a friend may play as well, on the same shots and for the same bet. The record
/// travels between the two; each answer is a copy with the same id.
/// </summary>
public sealed class ZVChallengeData
{
    public enum ChallengeState
    {
        Waiting = 0,

        /// <summary>The friend is playing.</summary>
        Accepted = 1,
        Rejected = 2,

        /// <summary>Both have played.</summary>
        Completed = 3,
    }

    /// <summary>The owner's name and score; he has played first.</summary>
    [JsonConverter(typeof(JsonNameConverter))] public string ChallengerName;

    /// <summary>The friend's name and score.</summary>
    [JsonConverter(typeof(JsonNameConverter))] public string OpponentName;
    public string ChallengeOwnerCountry;
    public long ChallengerScore;
    public long OpponentScore;

    /// <summary>What each of them pays, and what the winner gets, in soft currency.</summary>
    public int BetAmount = 100;
    public int RewardAmount = 1000;
    public MultiplayerMatchData MatchData;

    /// <summary>How many minutes the service keeps this copy.</summary>
    public long ExpiryTime = 1140;

    /// <summary>The id of whoever this copy is for.</summary>
    public string[] Receivers;
    public string ChallengeOwnerUUID;

    /// <summary>The id of whoever has sent this copy.</summary>
    public string Challenger;
    public string ChallengeID;
    public DateTime ChallengeExpiryTime;

    /// <summary>Until then the friend has to have played.</summary>
    public DateTime ChallengeCompletionTime;
    public ChallengeState State;

    /// <summary>From then on the owner may remind his friend again.</summary>
    public DateTime BuzzExpireTime;

    /// <summary>Whether the player has sent it.</summary>
    public bool IsOwn => Utilities.IsLocalPlayerID(ChallengeOwnerUUID);

    /// <summary>As long as nothing is known of the host, nobody is taken for him.</summary>
    public bool IsFromHost => HostSystem.GetHostUserID() is { Length: > 0 } host && ChallengeOwnerUUID == host;

    /// <summary>The id of the other one of the two.</summary>
    public string Friend => Utilities.IsLocalPlayerID(Challenger) ? Receivers[0] : Challenger;

    public string FriendsCountry => IsFromHost ? HostSystem.GetHostCountry() : IsOwn ? FriendManager.GetFriendByUUID(Friend)?._Country : ChallengeOwnerCountry;

    public bool IsDraw => State == ChallengeState.Completed && ChallengerScore == OpponentScore;

    public bool IsComplete() => State is ChallengeState.Rejected or ChallengeState.Completed;

    public bool CanDelete() => IsComplete();

    public bool HasExpired() => ChallengeExpiryTime < ServerTime.pCurrentTime;

    public bool HasBuzzExpired() => BuzzExpireTime < ServerTime.pCurrentTime;

    public bool HasLocalPlayerWonChallenge() =>
        State == ChallengeState.Completed && (IsOwn ? ChallengerScore > OpponentScore : OpponentScore > ChallengerScore);

    public ZVChallengeData Clone() => Json.Read<ZVChallengeData>(Json.Write(this));
}
