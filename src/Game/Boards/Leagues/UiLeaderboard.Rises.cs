namespace Ostrelle.Game;

/// <summary>After a match the player sees whom he has passed, in his league and among his friends.</summary>
public sealed partial class UiLeaderboard
{
    private static bool mIsFetchingRank;

    /// <summary>Asks in the background. Nothing waits for the answer, and it is dropped when the player has gone on meanwhile.</summary>
    public static void CheckPlayerRankedUpOrNot()
    {
        if (mIsFetchingRank) return;
        mIsFetchingRank = true;
        var (state, last) = (GraskFSM.pInstance.current, WeeklyLeague.pRank);
        WeeklyLeague.AskRank(rank =>
        {
            if (rank is not { } known) mIsFetchingRank = false;
            else if (!WeeklyLeague.HasRisenTo(known)) CheckFriends();
            else WSLeague.GetZonedLeaderboardLeaders(
                BoardRows.ReadLeague(entries => Show(UiLBProgressPopup.LBType.MyLeague, entries, last, CheckFriends)),
                WSLeague.pWeeklyLeaderboard, BoardRows.GetPage(known), UserData.pInstance.Zone, null);
        });

        void CheckFriends()
        {
            var last = WeeklyLeague.pFriendsRank;
            WeeklyLeague.AskFriends(friends => Show(
                UiLBProgressPopup.LBType.FriendsLeague,
                friends is not null && WeeklyLeague.HasRisenAmongFriendsTo(BoardRows.FindPlayer(friends) + 1) ? friends : null, last, static () => mIsFetchingRank = false));
        }

        void Show(UiLBProgressPopup.LBType type, List<LBEntry> entries, int last, Action next)
        {
            if (entries is { Count: > 0 } && GraskFSM.pInstance.current == state && !ZVUI.pCurrentExclusiveUI) UiLBProgressPopup.ShowPopUp(type, entries, last, next);
            else next();
        }
    }
}
