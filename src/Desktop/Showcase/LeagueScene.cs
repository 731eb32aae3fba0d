using System.Collections;

namespace Ostrelle.Desktop;

/// <summary>
/// How a week in the league ends: "league-up" with a promotion, "league-stay" without, "league-climb" on the ladder. Then
/// "league-ladder" with all leagues, "league-rise" after a match, and the prize of the week's event, "league-prize".
/// </summary>
internal sealed class LeagueScene : ScreenShow
{
    protected override IEnumerator Open()
    {
        ScreenStage.AddBags();
        yield return ScreenStage.Load();
        UserData.pInstance.Zone = "Novice";
        switch (Part)
        {
            case "up": UiLeagueResultsPopup.ShowLeagueResults(new ServerAwards { rewardsType = "Rare", Zone = "Amateur", rank = 2 }); break;
            case "stay": UiLeagueResultsPopup.ShowLeagueResults(new ServerAwards { rewardsType = "None", Zone = "Novice", rank = 17 }); break;
            case "climb": UiLeagueProgressionPopup.ShowPopUp(); break;
            case "ladder": UiLeagueProgressionPopup.ShowLeagueNames(); break;
            case "rise": UiLBProgressPopup.ShowPopUp(UiLBProgressPopup.LBType.MyLeague, MakeBoard(), lastRank: 17, static () => { }); break;
            case "prize": GuiManager.Open<UiTournamentRewards>("pftournamentreward.gpak/Panel - TournamentWeeklyRewards", static screen => screen.SetReward("Coins|500|18250|2")); break;
        }
    }

    private static List<LBEntry> MakeBoard() =>
        [.. Enumerable.Range(1, 30).Select(static rank => new LBEntry
        {
            rank = rank, score = 9000 - 250 * rank, member = rank == 12 ? UserData.GetPlayerID() : "player " + rank, member_data = new() { name = "Player " + rank, country = "BR" },
        })];
}
