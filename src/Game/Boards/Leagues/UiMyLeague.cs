namespace Ostrelle.Game;

/// <summary>The player's week: his league's table with the line that leads up, and the time that is left until Sunday.</summary>
public sealed class UiMyLeague : BoardPanel
{
    public Label _PlayerCurrentZone;
    public SpriteWidget _Trophy;
    public Label _LbTimer;

    /// <summary>What leads to the next league, and what comes with it.</summary>
    public Label _Goal;
    public SceneObject _Prize;
    public LeagueLadder _Ladder;

    /// <summary>Seconds between two looks at the clock.</summary>
    public float _RefreshTime = 1;

    private float mRefreshTIme;

    private static string Zone => UserData.pInstance.Zone;

    public void OnClickView() => UiLeagueProgressionPopup.ShowLeagueNames();

    protected override void Ask() => WSLeague.GetZonedLeaderboardLeaders(BoardRows.ReadLeague(Take), WSLeague.pWeeklyLeaderboard, 1, Zone, null);

    protected override void Fill(List<LBEntry> entries)
    {
        var places = GameDataConfig.GetInt("LBPromotionZoneCount", 3);
        var wayUp = WriteWayUp(entries, places);
        var rows = BoardRows.League(
            entries, Leagues.GetWinningsToAdvance(Zone), places, CountNeighbours(places), wayUp ?? Localization.Get("lb_promotion_zone"),
            ranks => wayUp ?? WriteGap(ranks), out var promoted);
        _Table.Fill(WSLeague.pWeeklyLeaderboard + Zone, rows, promoted, FindPlayer());
    }

    protected override void OnShown()
    {
        base.OnShown();
        var league = Math.Max(1, Leagues.GetNumber(Zone));
        _PlayerCurrentZone.Text = Localization.Get(Leagues.GetNameKey(league)).InCapitals();
        _Trophy.SpriteName = Leagues.GetShield(league);
        _Goal.Text = Leagues.Describe(league);
        _Ladder.Fill();
        _Prize.SetActive(Leagues.GetWinningsToAdvance(Zone) is not null);
    }

    /// <summary>As many as leave the first in sight, and the line below them.</summary>
    private int CountNeighbours(int places) =>
        Math.Clamp(_Table.RowsInSight - places - 2, 2, 2 * Math.Max(1, GameDataConfig.GetInt("LBPlayerCountAroundLoc", 1)));

    protected override void OnFrame()
    {
        base.OnFrame();
        if ((mRefreshTIme -= Clock.Delta) >= 0) return;
        mRefreshTIme = _RefreshTime;
        _LbTimer.Text = TimeUtilities.GetTimerString((long)ServerTime.pGuestData.weeklyLBReset);
    }

    /// <summary>Stands below those who go up, as long as the player isn't one of them.</summary>
    private static string WriteWayUp(List<LBEntry> entries, int places)
    {
        if (Leagues.GetWinningsToAdvance(Zone) is not { } toAdvance) return null;
        var own = BoardRows.FindPlayer(entries) is >= 0 and var player ? entries[player].score : UserData.pInstance.TotalWinningsLB;
        return BoardRows.FindWayUp(entries, own, toAdvance, places) is > 0 and var missing ? string.Format(Localization.Get("lb_way_up"), Localization.Number(missing)) : null;
    }

    /// <summary>In a large league he may stand behind the page that the service has sent.</summary>
    private static LBEntry FindPlayer() => WeeklyLeague.pRank == WeeklyLeague.NoRank ? null : new()
    {
        rank = WeeklyLeague.pRank, member = UserData.GetPlayerID(), score = UserData.pInstance.TotalWinningsLB, member_data = new() { country = UserData.pInstance.Country },
    };
}
