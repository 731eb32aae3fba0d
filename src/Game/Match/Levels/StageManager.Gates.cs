namespace Ostrelle.Game;

/// <summary>The gates opened in times when the flat map had a list of its own. Both maps go by that of the profile.</summary>
public sealed partial class StageManager
{
    private const string GatesKey = "Gates";

    /// <summary>The names of the cities behind them.</summary>
    public List<string> UnlockedStageGates { get; private set; } = [];

    public void LoadSavedGates()
    {
        UnlockedStageGates = [];
        if (UserData.GetString(GatesKey) is not { Length: > 0 } text) return;
        try
        {
            UnlockedStageGates = text.FromJson<List<string>>() ?? [];
        }
        catch (System.Text.Json.JsonException e)
        {
            ZVDebug.LogError("Failed to read the opened gates: " + e.Message);
        }
    }

    public void SaveGates()
    {
        UserData.AddData(GatesKey, UnlockedStageGates.ToJson());
        UserData.Save();
    }

    /// <summary>Takes over what the player has unlocked.</summary>
    public void OnUserLoggedIn() => LoadSavedGates();
}
