namespace Ostrelle.Game;

/// <summary>Support for this edition: it says how far the player is in the present city.</summary>
public sealed class TizoSupport : SupportManager
{
    protected override void OnShowHelp()
    {
        var metadata = new Dictionary<string, string>();
        if (StageManager.CurrentStageMatchInfo is { } levels) metadata["CurrentLevelNumber"] = levels.Length.ToString();
        OnShowHelp(metadata, []);
    }
}
