namespace Ostrelle.Game;

/// <summary>The player has climbed past others: he sees whom. It goes by itself, or with a tap.</summary>
public sealed class UiLBProgressPopup : GuiPanel
{
    public enum LBType
    {
        MyLeague, FriendsLeague,
    }

    private const string BundlePath = "leaderboard.gpak/Panel - LB_SnapShot";

    /// <summary>How many places he has climbed, or, if that isn't known, on which board.</summary>
    public Label _Title;
    public Label _Total;

    /// <summary>His league's shield, or the friends' medal.</summary>
    public SpriteWidget _Sign;
    public Label _Rank;
    public BoardTable _Table;

    /// <summary>Holds the table. It is no higher than the rows of a few friends.</summary>
    public SceneObject _Card;

    /// <summary>Rows around the player.</summary>
    public int _MaxDisplayCount = 8;

    /// <param name="entries">All of the board's page that holds the player.</param>
    /// <param name="lastRank">Where he stood.</param>
    /// <param name="onHidden">Called when the popup has gone, or couldn't come.</param>
    public static void ShowPopUp(LBType type, List<LBEntry> entries, int lastRank, Action onHidden)
    {
        UiLBProgressPopup popup = null;
        GuiManager.Open<UiLBProgressPopup>(BundlePath, opened => popup = opened, isAwaited: false, onFailed: onHidden, onReady: show =>
        {
            // By now the player may be on his way into the next match.
            if (KOTournamentManager.CurrentTier >= 0)
            {
                popup.Object.Destroy();
                onHidden();
                return;
            }
            popup.OnShow.AddForNext(() => popup.Fill(type, entries, lastRank));
            popup.OnDidHide.AddForNext(_ => onHidden());
            show();
        });
    }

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
        _Total.Text = Localization.Get(isLeague ? "total_winnings" : "total_medals");
        _Sign.SpriteName = isLeague ? Leagues.GetShield(Leagues.Own) : "medal";
        var rank = BoardRows.FindPlayer(entries) + entries[0].rank;
        _Rank.Text = "#" + Localization.Number(rank);
        var climbed = lastRank == WeeklyLeague.NoRank ? 0 : lastRank - rank;
        _Title.Text = climbed > 0
            ? string.Format(Localization.Get(climbed == 1 ? "lb_risen_one" : "lb_risen"), Localization.Number(climbed))
            : Localization.Get(isLeague ? "my_league" : "friends");
        _Table._ScoreIcon = isLeague ? "CashIcon" : "medal";
        var rows = BoardRows.Around(entries, _MaxDisplayCount);
        var card = (WidgetTransform)_Card.Transform;
        card.Size = card.Size with { Y = card.Size.Y - (_MaxDisplayCount + 1 - rows.Count) * _Table._Grid.CellHeight };
        _Table.FillRise(rows, lastRank);
        AudioController.PlaySFX(Sounds.Win);
    }
}
