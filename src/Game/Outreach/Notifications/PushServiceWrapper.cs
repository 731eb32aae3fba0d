namespace Ostrelle.Game;

/// <summary>Writes notifications to other players. No service takes them here.</summary>
public static class PushServiceWrapper
{
    /// <param name="contents">The text in each language, by its code.</param>
    public static bool PostNotification(List<string> playerIds, Dictionary<string, string> contents)
    {
        var payload = new Dictionary<string, object> { ["contents"] = contents, ["include_player_ids"] = playerIds };
        ZVDebug.Log(Mask.Notifications, $"For {playerIds.Count} players: {contents.GetValueOrDefault("en")}");
        return true;
    }
}
