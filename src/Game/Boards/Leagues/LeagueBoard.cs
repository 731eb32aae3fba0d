namespace Ostrelle.Game;

/// <summary>A week's table of the player's league, with the line that leads up.</summary>
public abstract class LeagueBoard : BoardPanel
{
    /// <summary>Says how much the player lacks for going up.</summary>
    public string _WayUpText = "lb_way_up";

    /// <summary>The same for who has won enough, and only stands behind others.</summary>
    public string _WayToPlaceText = "lb_way_to_place";

    /// <summary>What waits for the first, in large above the rows, as long as nobody has won anything.</summary>
    public SceneObject _Prizes;

    protected static string Zone => UserData.pInstance.Zone;

    /// <summary>So many go up.</summary>
    internal static int Places => GameDataConfig.GetInt("LBPromotionZoneCount", 3);

    protected override void Fill(List<LBEntry> entries)
    {
        var promoted = 0;
        var hasWinner = entries[0].score > 0;
        _Prizes.SetActive(!hasWinner);
        _Table.TakeLowerHalf(!hasWinner);
        var rows = hasWinner ? ChooseRows(entries, out promoted) : BoardRows.Unranked(entries, _Table.RowsInSight);
        _Table.Fill(WSLeague.pWeeklyLeaderboard + Zone, rows, promoted, FindPlayer());
    }

    private List<LBEntry> ChooseRows(List<LBEntry> entries, out int promoted)
    {
        var places = Places;
        var wayUp = WriteWayUp(entries, places);
        return BoardRows.League(
            entries, Leagues.GetWinningsToAdvance(Zone), places, CountNeighbours(places), wayUp ?? Localization.Get("lb_promotion_zone"),
            ranks => wayUp ?? WriteGap(ranks), out promoted);
    }

    /// <summary>In a large league he may stand behind the page that the service has sent.</summary>
    private static LBEntry FindPlayer() => WeeklyLeague.pRank == WeeklyLeague.NoRank ? null : new()
    {
        rank = WeeklyLeague.pRank, member = UserData.GetPlayerID(), score = WeeklyLeague.pWinnings, member_data = new() { country = UserData.pInstance.Country },
    };

    /// <summary>As many as leave the first in sight, and the line below them.</summary>
    private int CountNeighbours(int places) =>
        Math.Clamp(_Table.RowsInSight - places - 2, 2, 2 * Math.Max(1, GameDataConfig.GetInt("LBPlayerCountAroundLoc", 1)));

    /// <summary>Stands below those who go up, as long as the player isn't one of them.</summary>
    private string WriteWayUp(List<LBEntry> entries, int places)
    {
        if (Leagues.GetWinningsToAdvance(Zone) is not { } toAdvance) return null;
        var own = BoardRows.FindPlayer(entries) is >= 0 and var player ? entries[player].score : WeeklyLeague.pWinnings;
        return BoardRows.FindWayUp(entries, own, toAdvance, places) is > 0 and var missing
            ? string.Format(Localization.Get(own < toAdvance ? _WayUpText : _WayToPlaceText), Localization.Number(missing)) : null;
    }
}
