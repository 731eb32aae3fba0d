/*
 * Opens one league screen, chosen by Part, and feeds it with invented boards. Open first loads the
 * stage with a function that answers its questions, then sets the player's zone, winnings and the
 * weekly reset, and only after that brings up the popup or panel. ChooseBoard picks the answer to
 * a leaderboard question and MakeBoard fills it, while "rise" hands a board from MakeBoard
 * straight to its popup. The figures in Open and MakeBoard have to agree, or one screen
 * contradicts another.
 */
using System.Collections;

namespace Ostrelle.Desktop;

/// <summary>
/// How a week in the league ends: "league-up" with a promotion, "league-stay" without, "league-late" after a longer break,
/// "league-climb" on the ladder. Then "league-ladder" with all leagues, "league-rise" after a match, and the prize of the week's event,
/// "league-prize". The boards themselves are "league-table", "league-begin" early in the week, "league-friends", "league-alone" without
/// any, "league-world", "league-career" for the event and "league-winners" for its last week.
/// </summary>
internal sealed class LeagueScene : ScreenShow
{
    /// <summary>
    /// Both lists are indexed by the remainder of the rank, so rank 1 is Jonas from FR and rank 9
    /// is Mia. With 9 names and 7 countries no pair comes twice among 30 ranks; lists of equal
    /// length would repeat theirs.
    /// </summary>
    private static readonly string[] names = ["Mia", "Jonas", "Aylin", "Maximilian", "Zoë", "Theo", "Lina", "Oskar", "Ravi"];
    private static readonly string[] countries = ["DE", "FR", "BR", "JP", "SE", "NG", "TR"];

    protected override IEnumerator Open()
    {
        ScreenStage.AddBags();
        // The board is built when the question comes, not here. The quotes make the encoded text a
        // JSON string; other questions get a plain false.
        yield return ScreenStage.Load(question => question.EndsWith("Leaderboard", StringComparison.Ordinal) ? $"\"{Utilities.EncryptAndEncode(Json.Write(ChooseBoard()))}\"" : "false");
        foreach (var bundle in new[] { "countryflags.gpak", "leaderboard.gpak", "pftournamentreward.gpak" }) ResourceManager.Load(bundle);
        Utilities.GetUniqueID();
        if (Part is "rise" or "climb") ShowWhereFrom();
        yield return AddFootballers();
        (UserData.pInstance.Zone, WeeklyLeague.pWinnings) = ("Novice", Part is "begin" or "stay" or "late" ? 0 : 6000);
        ServerTime.pGuestData.weeklyLBReset = 55 * 60 * 60;
        switch (Part)
        {
            case "up": UiLeagueResultsPopup.ShowLeagueResults(new ServerAwards { rewardsType = "Rare", Zone = "Amateur", rank = 2, score = 8500 }); break;
            case "stay" or "late": UiLeagueResultsPopup.ShowLeagueResults(new ServerAwards { rewardsType = "None", Zone = "Novice", rank = 12, score = 6000 }); break;
            case "climb": UiLeagueProgressionPopup.ShowPopUp(); break;
            case "ladder":
                Bring("leaderboard.gpak", "Panel-Leaderboard").Get<UiLeaderboard>()!.Show(true);
                LeaguePopup.ShowLeagueNames();
                break;
            // The player is at rank 12 on this board, so a last rank of 17 makes a rise of five
            // places.
            case "rise": UiLBProgressPopup.ShowPopUp(UiLBProgressPopup.LBType.MyLeague, MakeBoard(), lastRank: 17, static () => { }); break;
            case "table" or "begin" or "friends" or "alone" or "world":
                Bring("leaderboard.gpak", "Panel-Leaderboard").Get<UiLeaderboard>()!.Show(true);
                yield return Wait.Seconds(0.3f);
                // Tabs are found by their translated text, and "alone" uses the friends tab, only
                // with a shorter board. The wait above gives the panel time to set up its labels,
                // as Press throws when no tab matches.
                if (Part is "friends" or "alone" or "world") Press(Localization.Get(Part == "alone" ? "friends" : Part));
                break;
            case "career": EventLeaderboard.ShowLeaderboards(); break;
            case "winners": Bring("lastweekwinners.gpak", "Panel - TournamentLastWinners").Get<LastWeeksWinnerPanel>()!.Show(true); break;
            case "prize":
                GuiManager.Open<UiTournamentRewards>("pftournamentreward.gpak/Panel - TournamentWeeklyRewards", static screen =>
                {
                    screen.SetReward(new() { rewardsType = "Coins", rewardsValue = 500 });
                    screen._LeaderboardItem.SetupItem(new LBEntry { rank = 2, score = 18250, member = UserData.GetPlayerID(), member_data = new() { country = "DE" } });
                }); break;
        }
    }

    /// <summary>A rise is told between two matches, the ladder is climbed in the main menu.</summary>
    private void ShowWhereFrom()
    {
        AddBackground(isEvening: true);
        AddTopBar(Part == "rise" ? States.OneVsOne : States.MainMenu);
        if (Part == "rise") UiStageSelection.ShowStageSelection(States.OneVsOne);
    }

    private void Press(string tab) =>
        Root.GetAllInChildren<CheckBox>().First(check => check.Object.GetAllInChildren<Label>().Exists(label => label.Text == tab)).Value = true;

    /// <summary>
    /// "alone" keeps just the player's own entry, still with rank 12, and "late" answers with an
    /// empty list rather than null.
    /// </summary>
    private List<LBEntry> ChooseBoard() => Part switch
    {
        "alone" => MakeBoard().FindAll(static entry => Utilities.IsLocalPlayerID(entry.member)),
        "late" => [],
        _ => MakeBoard(Part == "begin"),
    };

    /// <summary>
    /// Scores fall from 8750 at rank 1 to 1500 at rank 30, and goals from 1600 to 150. Levels fall
    /// from 61 to 3 and would turn negative from rank 32, so a longer board needs other steps. On a
    /// young board the scores are 0 and the player is at rank 26.
    /// </summary>
    private static List<LBEntry> MakeBoard(bool isWeekYoung = false) =>
        [.. Enumerable.Range(1, 30).Select(rank => new LBEntry
        {
            rank = rank, score = isWeekYoung ? 0 : 9000 - 250 * rank, member = rank == (isWeekYoung ? 26 : 12) ? UserData.GetPlayerID() : $"{names[rank % names.Length]}-{rank}",
            member_data = new() { name = names[rank % names.Length], country = countries[rank % countries.Length], goals = 1650 - 50 * rank, levels = 63 - 2 * rank },
        })];
}
