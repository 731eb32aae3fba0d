namespace Ostrelle.Game;

/// <summary>How a request for an advertisement ended. Only <see cref="AdCloseFinish"/> says that it was seen to its end.</summary>
public enum AdState
{
    AdLoaded, AdFailedToLoad, AdCloseAborted, AdCloseFinish, ReachedMaxLimit, NotEnabled,
}

public enum AdType
{
    Banner, Interstitial, Video, RewardVideo, Offerwall,
}

/// <summary>The moments of the game at which an advertisement may stand.</summary>
public enum AdsPlacementType
{
    Launch, Play, LevelSelection, LevelCompleted, LevelFailed, Settings, Profile, Store, Gift, MultiplayerExit, ClashExit,
    MultiplayerMatchEnd, ChallengeFriends,
}

/// <summary>The advertising networks, known by number.</summary>
public enum AdsProvider
{
    Provider0, Provider1, Provider2, Provider3, Provider4, Provider5, Provider6, Provider7,
}

public delegate void AdStateHandler(object sender, AdState state);

/// <summary>Hears of rewards that a network grants by itself.</summary>
public delegate void RewardHanlder(string currencyId, int amount);
