namespace Ostrelle.Game;

/// <summary>The player's week: his league's table with the line that leads up, and the time that is left until Sunday.</summary>
public sealed class UiMyLeague : LeagueBoard
{
    public Label _PlayerCurrentZone;
    public SpriteWidget _Trophy;
    public Label _LbTimer;

    /// <summary>What leads to the next league, ticked off as far as it is reached, and what comes with it.</summary>
    public SceneObject _WayUp;
    public Label _Winnings;
    public SceneObject _WinningsReached;
    public SceneObject _PlaceReached;

    /// <summary>Nothing leads out of the last league: it is praised instead.</summary>
    public Label _Top;
    public LeagueLadder _Ladder;

    /// <summary>Seconds between two looks at the clock.</summary>
    public float _RefreshTime = 1;

    private float mRefreshTIme;

    public void OnClickView() => LeaguePopup.ShowLeagueNames();

    protected override void Ask() => WSLeague.GetZonedLeaderboardLeaders(BoardRows.ReadLeague(Take), WSLeague.pWeeklyLeaderboard, 1, Zone, null);

    protected override void OnShown()
    {
        base.OnShown();
        var league = Leagues.Own;
        _PlayerCurrentZone.Text = Localization.Get(Leagues.GetNameKey(league)).InCapitals();
        _Trophy.SpriteName = Leagues.GetShield(league);
        _Ladder.Fill();
        ShowWayUp(league);
    }

    protected override void Fill(List<LBEntry> entries)
    {
        base.Fill(entries);
        _PlaceReached.SetActive(BoardRows.FindPlayer(entries) is >= 0 and var place && place < Places);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        if ((mRefreshTIme -= Clock.Delta) >= 0) return;
        mRefreshTIme = _RefreshTime;
        _LbTimer.Text = TimeUtilities.GetTimerString((long)ServerTime.pGuestData.weeklyLBReset);
    }

    private void ShowWayUp(int league)
    {
        var toAdvance = Leagues.GetWinningsToAdvance(Zone);
        _WayUp.SetActive(toAdvance is not null);
        _Top.Object.SetActive(toAdvance is null);
        _Top.Text = Leagues.Describe(league);
        _Winnings.Text = string.Format(Localization.Get("league_winnings"), Localization.Number(toAdvance ?? 0));
        _WinningsReached.SetActive(UserData.pInstance.TotalWinningsLB >= toAdvance);
    }
}
