namespace Ostrelle.Game;

/// <summary>
/// The first of a level: friends who have played it, or else those of the whole world. It sits inside another screen, and
/// comes only when there is somebody to beat.
/// </summary>
public sealed class EventFriendsLBPanel : GuiPanel
{
    private const string Template = "eventlb.gpak/Panel - EventFriendsLB";

    public Label _Title;
    public UiLeaderboardItem _Templete;
    public Table _Grid;
    public int _ItemCount = 5;

    /// <summary>Is as high as its rows, and so much more.</summary>
    public WidgetTransform _Card;
    public float _CardFrame = 160;

    /// <param name="parent">If it goes before the service has answered, nobody wants to know any more.</param>
    public static void ShowFor(int level, SceneObject parent) => LeaderboardManager.LoadLeaderboard(level, friends =>
    {
        if (friends is { HasFriends: true }) Open("level_best_friends", friends.ToEntries(), parent);
        else WSLeague.GetGlobalLeaderboardLeaders(BoardRows.Read(entries => Open("level_best", entries, parent)), CareerMap.LevelLBName + level, 1, null);
    });

    private static void Open(string title, List<LBEntry> entries, SceneObject parent)
    {
        if (parent && entries is { Count: > 0 }) GuiManager.Open<EventFriendsLBPanel>(Template, panel => panel.Fill(title, entries), parent, isAwaited: false);
    }

    private void Fill(string title, List<LBEntry> entries)
    {
        _Title.Text = Localization.Get(title);
        foreach (var entry in entries.Take(_ItemCount))
        {
            var row = Utilities.AddChild(_Grid.Object, _Templete.Object);
            row.Get<UiLeaderboardItem>().SetupItem(entry);
            row.SetActive(true);
        }
        _Grid.Reposition();
        _Card.SizeRule = new WidgetSize(_Card.Size.X, _Grid.Area.Size.Y + _CardFrame);
    }
}
