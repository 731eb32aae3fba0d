namespace Ostrelle.Game;

/// <summary>The player has climbed past others: he sees whom. It goes by itself, or with a tap.</summary>
public sealed class UiLBProgressPopup : GuiPanel
{
    public enum LBType
    {
        MyLeague, FriendsLeague,
    }

    private const string BundlePath = "leaderboard.gpak/Panel - LB_SnapShot";

    public Label _Title;
    public Label _Total;

    /// <summary>His league's shield, or the friends' medal.</summary>
    public SpriteWidget _Sign;
    public Label _Rank;

    /// <summary>How many places he has climbed, if that is known.</summary>
    public SceneObject _Climbed;
    public Label _Places;
    public BoardTable _Table;

    /// <summary>Holds the table. It is no higher than the rows of a few friends.</summary>
    public SceneObject _Card;

    /// <summary>Rows around the player.</summary>
    public int _MaxDisplayCount = 8;

    /// <param name="entries">All of the board's page that holds the player.</param>
    /// <param name="lastRank">Where he stood.</param>
    /// <param name="onHidden">Called when the popup has gone, or couldn't come.</param>
    public static void ShowPopUp(LBType type, List<LBEntry> entries, int lastRank, Action onHidden) =>
        GuiManager.Open<UiLBProgressPopup>(BundlePath, popup =>
        {
            popup.OnShow.AddForNext(() => popup.Fill(type, entries, lastRank));
            popup.OnDidHide.AddForNext(_ => onHidden());
        }, isAwaited: false, onFailed: onHidden);

    /// <summary>Seconds.</summary>
    public float _DisplayTime = 4.5f;

    public void OnFinishedDisplaying()
    {
        if (!isShown) return;
        Hide(true);
        if (UiStageSelection.HasInstance()) UiStageSelection.Instance.ToggleToolTipWraper();
    }

    protected override void OnAnimInComplete()
    {
        base.OnAnimInComplete();
        Delay(OnFinishedDisplaying, _DisplayTime);
    }

    private void Fill(LBType type, List<LBEntry> entries, int lastRank)
    {
        var isLeague = type == LBType.MyLeague;
        _Title.Text = Localization.Get(isLeague ? "my_league" : "friends");
        _Total.Text = Localization.Get(isLeague ? "total_winnings" : "total_medals");
        _Sign.SpriteName = isLeague ? Leagues.GetShield(Leagues.Own) : "medal";
        var rank = BoardRows.FindPlayer(entries) + entries[0].rank;
        _Rank.Text = "#" + Localization.Number(rank);
        _Climbed.SetActive(lastRank > rank && lastRank != WeeklyLeague.NoRank);
        _Places.Text = "+" + Localization.Number(lastRank - rank);
        _Table._ScoreIcon = isLeague ? "CashIcon" : "medal";
        var rows = BoardRows.Around(entries, _MaxDisplayCount);
        var card = (WidgetTransform)_Card.Transform;
        card.Size = card.Size with { Y = card.Size.Y - (_MaxDisplayCount + 1 - rows.Count) * _Table._Grid.CellHeight };
        _Table.FillRise(rows, lastRank);
        AudioController.PlaySFX(Sounds.Win);
    }
}
