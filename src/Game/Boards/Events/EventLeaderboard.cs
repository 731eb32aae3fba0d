namespace Ostrelle.Game;

/// <summary>The board of all levels together: whoever scores most in his career leads it. Its first win a prize each week.</summary>
public sealed class EventLeaderboard : BoardPanel
{
    private const string BundlePath = "eventlb.gpak/Panel - EventLeaderboards";

    /// <summary>So many are listed; the player's own row is there whatever his rank.</summary>
    private const int DisplayCount = 100;

    public static void ShowLeaderboards() => GuiManager.Open<EventLeaderboard>(BundlePath, parent: GuiManager.Instance._StatePanels.Object);

    public void OnLoadWeeklyLB() => LastWeeksWinnerPanel.LoadLeaderBoardPopUp();

    public void OnClose() => Hide(true);

    protected override void Ask() => AskWorld(CareerMap.GlobalLBName);

    protected override void Fill(List<LBEntry> entries)
    {
        var others = FillFirst(entries);
        _Table.Fill(CareerMap.GlobalLBName, [.. others.Take(DisplayCount - _First.Count)], player: others.Find(static entry => Utilities.IsLocalPlayerID(entry.member)));
    }
}
