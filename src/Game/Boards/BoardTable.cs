namespace Ostrelle.Game;

/// <summary>
/// The rows of a board, hundreds if need be. It opens with the first of them, holds the player's row at its edge while he
/// looks elsewhere, and has everybody who has moved since he last looked glide to his new place.
/// </summary>
public sealed class BoardTable : ZVUIMenu
{
    private const float GlideTime = 0.8f;

    /// <summary>Seconds in which the screen comes in and the player sees how things stood.</summary>
    private const float GlideDelay = 0.45f;

    /// <summary>Height of what lies between the player's row at the edge and the others.</summary>
    private const float GapHeight = 64;

    /// <summary>The members of each board in the order in which the player saw them last.</summary>
    private static readonly Dictionary<string, List<string>> seen = [];

    /// <summary>The player's row once more, for when it is out of sight.</summary>
    public UiLeaderboardItem _OwnRow;

    /// <summary>What the scores count.</summary>
    public string _ScoreIcon = "medal";

    private List<LBEntry> rows = [];
    private int promoted;
    private int own;

    /// <summary>As the template has it; <see cref="FitRows"/> moves the rows a little together or apart.</summary>
    private float rowHeight;

    public int RowsInSight => CountRows(ViewHeight);

    private float ViewHeight => _Panel.Height;

    /// <param name="board">By this name the table remembers who stood where.</param>
    /// <param name="promoted">How many of the first go up a league.</param>
    /// <param name="player">His entry, for a board of which he isn't on the page.</param>
    public void Fill(string board, List<LBEntry> entries, int promoted = 0, LBEntry player = null)
    {
        this.promoted = promoted;
        Fill(entries, seen.GetValueOrDefault(board), player);
        seen[board] = entries.ConvertAll(static entry => entry.member);
    }

    /// <summary>Leaves the upper half of its place to something else, or takes it back.</summary>
    public void TakeLowerHalf(bool isHalf)
    {
        var table = (WidgetTransform)Transform;
        table.SizeRule = table.SizeRule with { Height = table.SizeRule.Height with { Share = isHalf ? 0.5f : 1 } };
    }

    /// <summary>Has the player climb past those who stood between him and his new rank.</summary>
    public void FillRise(List<LBEntry> entries, int lastRank)
    {
        var before = entries.ConvertAll(static entry => entry.member);
        if (BoardRows.FindPlayer(entries) is >= 0 and var player)
        {
            before.RemoveAt(player);
            before.Insert(entries.Count(entry => entry.rank <= lastRank) - 1, entries[player].member);
        }
        Fill(entries, before);
    }

    /// <summary>Leads to the player among his neighbours.</summary>
    public void ShowOwnPlace()
    {
        if (own >= 0) _ScrollView.GlideTo(new Vector2(0, (own - RowsInSight / 2) * _Grid.CellHeight));
        else _OwnRow.OpenPlayersProfile();
    }

    protected override void OnWake()
    {
        rowHeight = _Grid.CellHeight;
        Screen.ShapeChanged.Add(BeginAnew);
        base.OnWake();
    }

    protected override void FillRow(SceneObject item, int index)
    {
        var row = item.Get<UiLeaderboardItem>();
        row._ScoreIcon.SpriteName = _ScoreIcon;
        row.SetupItem(rows[index], isPromoted: index < promoted);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        FollowOwnRow();
    }

    private void Fill(List<LBEntry> entries, List<string> before, LBEntry player = null)
    {
        (rows, own) = (entries, BoardRows.FindPlayer(entries));
        _OwnRow.Object.SetActive(true);
        _OwnRow._ScoreIcon.SpriteName = _ScoreIcon;
        _OwnRow.SetupItem(own >= 0 ? rows[own] : player);
        FitRows();
        ShowRows(rows.Count);
        foreach (var item in _Grid.Object.Children)
            item.Get<UiLeaderboardItem>().GlideFrom(FindWay(before, item.Get<ZVWidget>().GetIndex()) * _Grid.CellHeight, GlideTime, before is null ? 0 : GlideDelay);
        FollowOwnRow();
    }

    /// <summary>How many rows above its new place a row stood; newcomers rise from below the view. The line comes with the first of them and then stays, whatever it says.</summary>
    private int FindWay(List<string> before, int row)
    {
        if (before is not null && rows[row].rank == BoardRows.Separator) return 0;
        var last = before?.IndexOf(rows[row].member) ?? -1;
        return last < 0 ? -mItemsInMenu : Math.Clamp(row - last, -mItemsInMenu, mItemsInMenu);
    }

    private void BeginAnew()
    {
        FitRows();
        ShowRows(rows.Count);
    }

    private int CountRows(float height) => Math.Max(1, (int)(height / rowHeight + 0.2f));

    /// <summary>No row is cut off where the table begins or ends, or where the player's own stands below the first.</summary>
    private void FitRows()
    {
        var isOwnApart = _OwnRow.mLeaderboardItem is not null && (own < 0 || own >= RowsInSight);
        var height = ViewHeight - (isOwnApart ? GapHeight : 0);
        _Grid.CellHeight = height / CountRows(height);
        ((WidgetTransform)_OwnRow.Transform).Size = new Vector2(_Grid.CellWidth, _Grid.CellHeight);
    }

    /// <summary>Below it counts as out of sight where the last row fades.</summary>
    private void FollowOwnRow()
    {
        var top = own * _Grid.CellHeight - _ScrollView.Offset.Y;
        var isAbove = own >= 0 && top < -_Grid.CellHeight / 2;
        var isShown = _OwnRow.mLeaderboardItem is not null && (own < 0 || isAbove || top > ViewHeight - _Grid.CellHeight - 1);
        if (_OwnRow.Object.ActiveSelf != isShown) _OwnRow.Object.SetActive(isShown);
        if (!isShown) return;
        var side = isAbove ? 0.5f : -0.5f;
        Place(_OwnRow.Transform, side * (ViewHeight - _Grid.CellHeight));
        Place(_OwnRow._Gap.Transform, -side * (_Grid.CellHeight + GapHeight));
        _OwnRow._Gap.SetActive(own < 0 || isAbove || top > ViewHeight - _Grid.CellHeight / 2);
    }

    /// <summary>What is placed anew counts as moving, and is drawn less sharp.</summary>
    private static void Place(Transform transform, float height)
    {
        if (transform.LocalPosition.Y != height) transform.LocalPosition = new Vector3(0, height, 0);
    }
}
