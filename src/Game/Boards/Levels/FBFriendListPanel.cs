namespace Ostrelle.Game;

/// <summary>
/// How friends did on the level just played; when none of them has played it, how the rest of the world did. The player
/// stands between his neighbours: they are whom he can beat next. Where a place is left, a row leads to new friends.
/// </summary>
public sealed class FBFriendListPanel : GuiPanel
{
    /// <summary>The rows stand. It may be raised again: the friends' results can come later than the board.</summary>
    public readonly Signal OnLBItemsLoaded = new();

    public UiLeaderboardItem _Template;
    public Button _AddFriendTemplate;
    public Table _Grid;
    public int _ItemCount = 5;

    public void ShowLB()
    {
        Clear();
        Show(true);
        LeaderboardManager.RegisterOnLevelLeaderbardLoaded(HandleOnLoaded);
    }

    public void HandleOnClickInvite() => UiAddFriends.ShowUi();

    protected override void OnSwitchedOff()
    {
        LeaderboardManager.UnRegisterOnLevelLeaderbardLoaded(HandleOnLoaded);
        Clear();
    }

    private void HandleOnLoaded() => LeaderboardManager.LoadLeaderboard(StageManager.currentMatch, OnLeaderboardLoaded);

    private void OnLeaderboardLoaded(LeaderboardVO board)
    {
        if (!isShown) return;
        if (board is { HasFriends: true }) Fill(board.ToEntries(), _ItemCount);
        else AskWorld(StageManager.currentMatch);
    }

    private void AskWorld(int level) => WSLeague.GetNearbyPlayers(BoardRows.Read(entries =>
    {
        if (isShown && level == StageManager.currentMatch) Fill(entries ?? [], _ItemCount - 1);
    }), CareerMap.LevelLBName + level, null);

    private void Fill(List<LBEntry> entries, int places)
    {
        Clear();
        foreach (var entry in BoardRows.Around(entries, _ItemCount - 1).Take(places)) AddRow(_Template.Object).Get<UiLeaderboardItem>().SetupItem(entry);
        if (_Grid.Object.Children.Count < _ItemCount) AddRow(_AddFriendTemplate.Object);
        _Grid.Reposition();
        OnLBItemsLoaded.Raise();
    }

    private SceneObject AddRow(SceneObject template)
    {
        var row = Utilities.AddChild(_Grid.Object, template);
        row.SetActive(true);
        return row;
    }

    private void Clear()
    {
        foreach (var row in _Grid.Object.Children.ToArray()) row.DestroyNow();
    }
}
