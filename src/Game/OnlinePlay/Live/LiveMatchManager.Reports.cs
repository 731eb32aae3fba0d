/*
 * Sends up to two analytics events when a match ends, then hands the match on to the base class.
 * MatchEnded decides what is due: the room's master reports a public match through Report, and a
 * local winner of a medal final reports his own medals. Both events start from the fields that
 * DescribeGame gives.
 */
namespace Ostrelle.Game;

/// <summary>What the team learns of online matches.</summary>
public abstract partial class LiveMatchManager
{
    protected static ZVAnalyticEventsData Names => ZVAnalyticEventsData.pInstance;

    protected override void MatchEnded(KOTournamentStageMatch match)
    {
        if (ZVMultiplayerManager.pIsMaster && !pIsPrivateTournament) Report(match);
        // Doesn't depend on being master: the medals are the local player's, so his own game tells
        // of them, even after a private tournament.
        if (match.HasLocalWinner && match.pStage == TournamentStages.Final && OnlineMode.Current.IsForMedals)
            ZVAnalyticsManager.SendCustomEvent(Names._MedalsEarned_Event, new Dictionary<string, object>(DescribeGame())
            {
                [Names._MedalCount_Params] = MedalSystemManager.GetAmountOnWinForMode(CurrentGameType, mArena._Id),
            });
        if (!pIsPrivateTournament) UiStageSelection.pShowInterstitials = true;
        base.MatchEnded(match);
    }

    /// <summary>
    /// Built anew at each call, so Report can add its own entries without touching another event.
    /// </summary>
    private Dictionary<string, object> DescribeGame() => new()
    {
        [Names._GameType_Params] = CurrentGameType.ToString(), [Names._Tier_Selected_Params] = mArena._Name,
        [Names._GameMode_Params] = Mode == StageManager.Mode.Tournament ? "tournaments" : "vs_global",
    };

    /// <summary>Once for all who took part.</summary>
    private void Report(KOTournamentStageMatch match)
    {
        var players = match.GetPlayersInMatch<KOTournamentPlayer>();
        var people = players.FindAll(static player => !player.IsBot);
        var report = DescribeGame();
        // Without a winner the entry is left out, not set to false.
        if (match.GetWinner() is var winner && winner) report[Names._Bot_Won_Params] = winner.IsBot;
        report[Names._BotsCount_Params] = players.Count - people.Count;
        report[Names._PlayersType_Params] = people.Count == players.Count ? "only_realplayers" : people.Count > 0 ? "bots_and_realplayers" : "only_bots";
        report[Names._StageType_Params] = match.pStage.ToString();
        if (match.pStage == TournamentStages.Final)
        {
            report[Names._Cash_Reward_Params] = mArena._WinnerAmount;
            report[Names._MaxScore_Params] = players.Max(static player => player.Score);
            // A sum above zero means there is at least one person, so nothing is divided by zero.
            // Bots count for the maximum but not here. Whole numbers: 7 points between 2 people
            // give 3.
            if (people.Sum(static player => player.Score) is > 0 and var sum) report[Names._AverageScore_Params] = sum / people.Count;
            report[Names._TotalCashBet_Params] = mArena._PlayersCount * mArena._BetAmount;
        }
        ZVAnalyticsManager.SendCustomEvent(Names._Matches_Played_Event, report);
    }
}
