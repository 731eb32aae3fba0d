/*
 * Shows the player's league from the profile at once, while Ask fetches the first page of the
 * weekly table and Fill completes the panel from it. OnFrame keeps the countdown going separately.
 */
namespace Ostrelle.Game;

/// <summary>The player's week: his league's table with the line that leads up, and the time that is left until Sunday.</summary>
public sealed class UiMyLeague : LeagueBoard
{
    public Label _PlayerCurrentZone;
    public SpriteWidget _Trophy;
    public Label _LbTimer;

    public WayUp _WayUp;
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
        // This ticks only the winnings; the place has to wait for the table in Fill.
        _WayUp.Show(league, WeeklyLeague.pWinnings);
    }

    protected override void Fill(List<LBEntry> entries)
    {
        base.Fill(entries);
        // The index counts from 0: with three places, 0 to 2 are ticked. A player missing from the
        // page, or without a rank, gets no tick.
        _WayUp._PlaceReached.SetActive(BoardRows.FindPlayer(entries) is >= 0 and var place && place < Places && entries[place].rank > 0);
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        // Begins at 0, so the first frame that takes any time writes the timer.
        if ((mRefreshTIme -= Clock.Delta) >= 0) return;
        mRefreshTIme = _RefreshTime;
        _LbTimer.Text = TimeUtilities.GetTimerString((long)ServerTime.pGuestData.weeklyLBReset);
    }
}
