/*
 * Opens only with a connection, asks the service for last week's leaders of the board of all
 * levels, and shows them as leading places with prizes and a table of the rest.
 */
namespace Ostrelle.Game;

/// <summary>Who led the board of all levels when last week ended.</summary>
public sealed class LastWeeksWinnerPanel : BoardPanel
{
    private const string BundlePath = "lastweekwinners.gpak/Panel - TournamentLastWinners";

    public static void LoadLeaderBoardPopUp()
    {
        if (ConnectivityMonitor.pIsInternetAvailable) GuiManager.Open<LastWeeksWinnerPanel>(BundlePath, parent: GuiManager.Instance._OverlayPanels.Object);
        else GuiManager.ShowNoInternetPopUp(showOk: true, showBtns: true);
    }

    public void Close() => Hide(true);

    protected override void Ask() => WSLeague.GetLastWeekWinners(BoardRows.Read(Take), CareerMap.GlobalLBName, null);

    protected override void Fill(List<LBEntry> entries)
    {
        // A name apart from the running board's, whose remembered order would otherwise be
        // overwritten.
        _Table.Fill("last week", FillFirst(entries));
        // Zip stops at the shorter list, so with two configured prizes a third place gets none.
        foreach (var (place, prize) in _First.Zip(GameDataConfig.GetIntArray("LBWeekPrizes", []))) place.ShowPrize(prize);
    }
}
