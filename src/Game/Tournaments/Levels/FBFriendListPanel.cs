using System.Text.Json;

namespace Ostrelle.Game;

/// <summary>
/// How friends did on the level just played; when none of them has played it, how the rest of the world did. The player
/// stands between his neighbours: they are whom he can beat next.
/// </summary>
public sealed class FBFriendListPanel : GuiPanel
{
    /// <summary>The rows stand. It may be raised again: the friends' results can come later than the board.</summary>
    public readonly Signal OnLBItemsLoaded = new();

    public UiLeaderboardItem _Template;
    public Table _Grid;
    public int _ItemCount = 5;

    public void ShowLB()
    {
        Clear();
        Show(true);
        LeaderboardManager.RegisterOnLevelLeaderbardLoaded(HandleOnLoaded);
    }

    protected override void OnSwitchedOff()
    {
        LeaderboardManager.UnRegisterOnLevelLeaderbardLoaded(HandleOnLoaded);
        Clear();
    }

    private void HandleOnLoaded() => LeaderboardManager.LoadLeaderboard(StageManager.currentMatch, OnLeaderboardLoaded);

    private void OnLeaderboardLoaded(LeaderboardVO board)
    {
        if (!isShown) return;
        if (board is not null && board.leaders.Exists(static friend => !Utilities.IsLocalPlayerID(friend.facebookId))) Fill([.. board.leaders.Select(MakeEntry)]);
        else WSLeague.GetNearbyPlayers(OnLevelBoard, CareerMap.LevelLBName + StageManager.currentMatch, StageManager.currentMatch);
    }

    private void OnLevelBoard(WebServiceEvent inEvent, string inData, object inLevel)
    {
        if (!isShown || (int)inLevel != StageManager.currentMatch) return;
        if (inEvent == WebServiceEvent.ERROR) ZVDebug.LogError("Error in loading Events Level LB");
        if (inEvent != WebServiceEvent.COMPLETE) return;
        try
        {
            Fill(Json.Read<List<LBEntry>>(inData) ?? []);
        }
        catch (JsonException e)
        {
            ZVDebug.LogException($"Exceptoin : {e.Message}\n inData : \n{inData}");
        }
    }

    private void Fill(List<LBEntry> entries)
    {
        Clear();
        foreach (var entry in BoardRows.Around(entries, _ItemCount - 1))
        {
            var row = Utilities.AddChild(_Grid.Object, _Template.Object);
            row.Get<UiLeaderboardItem>().SetupItem(entry, inShowRankNumber: true);
            row.SetActive(true);
        }
        _Grid.Reposition();
        OnLBItemsLoaded.Raise();
    }

    private void Clear()
    {
        foreach (var row in _Grid.Object.Children.ToArray()) row.DestroyNow();
    }

    private static LBEntry MakeEntry(LeaderboardEntryVO friend, int index) =>
        new() { rank = index + 1, member = friend.facebookId, score = friend.highScore, member_data = new() { name = friend.firstName } };
}
