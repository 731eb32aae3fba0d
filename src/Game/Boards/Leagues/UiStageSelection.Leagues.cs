namespace Ostrelle.Game;

public sealed partial class UiStageSelection
{
    private static partial void CelebrateRank() => UiLeaderboard.CheckPlayerRankedUpOrNot();
}
