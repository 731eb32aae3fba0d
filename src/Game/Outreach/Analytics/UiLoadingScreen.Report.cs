/*
 * Reports the end of loading as a step of the game progress funnel.
 */
namespace Ostrelle.Game;

public sealed partial class UiLoadingScreen
{
    private static partial void ReportFirstLoading() => ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._InitialLoadingComplete);
}
