namespace Ostrelle.Game;

/// <summary>A row of the friend list: a friend, somebody to invite, or a headline between both.</summary>
public sealed record ChallengeFriendsData(ZVPlayerInfo _PlayerInfo = null, User _FBUser = null);
