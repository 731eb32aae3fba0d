namespace Ostrelle.Game;

/// <summary>What can be had for watching a video.</summary>
public enum VideoRewardTypes
{
    Coins = 0, Cash = 1, Energy = 2, ExtraKick = 3, ExtraTime = 4, FreeKick = 5, TournamentRound = 6, FreeCoins = 7,
}
