/*
 * Keeps the names of funnel steps and of the booster event with its values in one shared instance,
 * so that senders use the same words. The fields can be written to, and a change reaches whoever
 * reads them afterwards.
 */
namespace Ostrelle.Game;

/// <summary>The names under which things are reported.</summary>
public sealed class ZVAnalyticEventsData
{
    public static ZVAnalyticEventsData pInstance { get; } = new();

    public string GameProgressFunnel = "game_progress";
    public string InitialLoading = "loading_start";
    public string ProductConfigReady = "product_config_ready";
    public string ResourceManagerReady = "resource_manager_ready";
    public string LoadingMainScene = "loading_main_scene";
    public string InitialLoadingComplete = "loading_complete";
    public string BoosterUseEvent = "boosterUse";
    public string BoosterID = "boosterId";
    public string BoosterCost = "boosterCost";
    public string BoosterCostType = "costType";
}
