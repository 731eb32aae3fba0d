/*
 * Reports the finished first loading as a step of the game progress funnel.
 */
namespace Ostrelle.Game;

public sealed partial class UiLoadingScreen
{
    private static partial void ReportFirstLoading()
    {
        var names = ZVAnalyticEventsData.pInstance;
        ZVAnalyticsManager.SendFunnelEvent(names._GameProgressFunnel, names._InitialLoadingComplete);
    }
}
