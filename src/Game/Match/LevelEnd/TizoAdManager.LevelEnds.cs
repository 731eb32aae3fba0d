/*
 * Allows level-end ads only outside China and from a minimum match info length, null counting as
 * 0.
 */
namespace Ostrelle.Game;

public static partial class TizoAdManager
{
    private static partial bool AllowsLevelEnds() =>
        StageManager.Instance
        && (StageManager.CurrentStageMatchInfo?.Length ?? 0) >= ZVAdManager.GetMinLevelToShowInterstitials()
        && Utilities.GetBuildRegion() != Utilities.BuildRegion.China;
}
