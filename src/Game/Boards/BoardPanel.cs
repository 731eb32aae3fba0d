namespace Ostrelle.Game;

/// <summary>
/// A screen with a board. It asks for the board when it first shows. As long as there are no rows it says why, and the
/// player may ask again; nothing else waits for the service.
/// </summary>
public abstract class BoardPanel : GuiPanel
{
    public BoardTable _Table;

    /// <summary>Shows the first in large; the table goes on below them.</summary>
    public List<UiLeaderboardItem> _First = [];

    /// <summary>Turns while the service is being asked.</summary>
    public SceneObject _Loading;

    /// <summary>Says that there is nothing to see.</summary>
    public Label _Message;

    /// <summary>Asks again.</summary>
    public Button _Retry;

    /// <summary>Stands in the place of the board as long as nobody is on it.</summary>
    [Optional] public SceneObject _Nobody;
    [Optional] public SceneObject _Board;

    /// <summary>The text for a board on which nobody stands.</summary>
    public string _EmptyText = "board_empty";

    public void Load()
    {
        ShowState(isLoading: true);
        Ask();
    }

    /// <summary>Asks the service and hands the answer to <see cref="Take"/>.</summary>
    protected abstract void Ask();

    /// <summary>Puts the rows into the table. There are some.</summary>
    protected abstract void Fill(List<LBEntry> entries);

    /// <summary>Asks a board of the whole world for its first page, and for the player's own when he isn't on that one.</summary>
    protected void AskWorld(string board) => WSLeague.GetGlobalLeaderboardLeaders(BoardRows.Read(first =>
    {
        if (first is null || BoardRows.FindPlayer(first) >= 0) Take(first);
        else WSLeague.GetGlobalLeaderboardRank((inEvent, inData, _) => AskPage(board, first, inEvent, inData), board, null);
    }), board, 1, null);

    /// <param name="entries">None when the service has failed.</param>
    protected void Take(List<LBEntry> entries)
    {
        if (!this) return;
        ShowState(isLoading: false, entries switch { null => "board_failed", [] => _EmptyText, _ => null }, canRetry: entries is null);
        if (entries is { Count: > 0 }) Fill(entries);
    }

    /// <returns>Those who are left for the table; all, if it would be empty without them.</returns>
    protected List<LBEntry> FillFirst(List<LBEntry> entries)
    {
        foreach (var (entry, place) in entries.Zip(_First))
        {
            place.SetupItem(entry);
            place.Object.SetActive(true);
        }
        return entries.Count > _First.Count ? entries[_First.Count..] : entries;
    }

    /// <summary>The first of a board in large, and below them as many more as are listed, with the player between his neighbours.</summary>
    protected void FillWorld(string board, List<LBEntry> entries) => _Table.Fill(board, FillFirst(BoardRows.World(
        entries, Math.Max(_First.Count, GameDataConfig.GetInt("GlobalLBTopPlayers", 3)), GameDataConfig.GetInt("GlobalLBPlayerCountAroundLoc", 1), WriteGap)));

    /// <summary>Stands in the table for the ranks that are left out.</summary>
    protected static string WriteGap(int ranks) => string.Format(Localization.Get("lb_positions"), Localization.Number(ranks));

    protected override void OnWake()
    {
        base.OnWake();
        Load();
    }

    /// <param name="message">Stands in the empty table.</param>
    protected void ShowState(bool isLoading, string message = null, bool canRetry = false)
    {
        _Loading.SetActive(isLoading);
        _Message.Object.SetActive(message is not null);
        if (message is not null) _Message.Text = Localization.Get(message);
        _Retry.Object.SetActive(canRetry);
        if (!_Nobody) return;
        _Nobody.SetActive(message == _EmptyText);
        _Board.SetActive(message != _EmptyText);
    }

    /// <param name="rank">The service's answer; no number for a player who isn't on the board.</param>
    private void AskPage(string board, List<LBEntry> first, WebServiceEvent inEvent, string rank)
    {
        if (inEvent == WebServiceEvent.PROGRESS) return;
        if (int.TryParse(rank, out var place) && BoardRows.GetPage(place) is > 1 and var page)
            WSLeague.GetGlobalLeaderboardLeaders(BoardRows.Read(own => Take([.. first, .. own ?? []])), board, page, null);
        else Take(first);
    }
}
