namespace Ostrelle.Game;

/// <summary>The first of a level's board. It sits inside another screen, and comes only when there is somebody to beat.</summary>
public sealed class EventFriendsLBPanel : GuiPanel
{
    private const string Template = "eventlb.gpak/Panel - EventFriendsLB";

    public UiLeaderboardItem _Templete;
    public Table _Grid;
    public int _ItemCount = 5;

    /// <param name="parent">If it goes before the service has answered, nobody wants to know any more.</param>
    public static void ShowFor(int level, SceneObject parent) => WSLeague.GetGlobalLeaderboardLeaders(BoardRows.Read(entries =>
    {
        if (parent && entries is { Count: > 0 }) GuiManager.Open<EventFriendsLBPanel>(Template, panel => panel.Fill(entries), parent, isAwaited: false);
    }), CareerMap.LevelLBName + level, 1, null);

    private void Fill(List<LBEntry> entries)
    {
        foreach (var entry in entries.Take(_ItemCount))
        {
            var row = Utilities.AddChild(_Grid.Object, _Templete.Object);
            row.Get<UiLeaderboardItem>().SetupItem(entry, inShowRankNumber: true);
            row.SetActive(true);
        }
        _Grid.Reposition();
    }
}
