using System.Globalization;

namespace Ostrelle.Game;

/// <summary>
/// The player's week in his league. What he wins counts until Sunday; then he begins at nothing, and the service tells him his place and his
/// new league, be it weeks later. The device remembers the last known ranks, so that a rise can be shown.
/// </summary>
public static class WeeklyLeague
{
    public const string RankKey = "PlayerLBRank";
    public const string FriendsRankKey = "PlayerLBFriendsRank";
    public const int NoRank = int.MaxValue;

    private static readonly Upload mWinnings = new(static onAnswer => WSLeague.PostToZonedLeaderboard(
        onAnswer, WSLeague.pWeeklyLeaderboard, pWinnings, UserData.pInstance.Zone, null));

    /// <summary>In all, this week.</summary>
    public static int pWinnings
    {
        get => UserData.pInstance.WinningsWeek == ThisWeek ? UserData.pInstance.TotalWinningsLB : 0;
        set => (UserData.pInstance.TotalWinningsLB, UserData.pInstance.WinningsWeek) = (value, ThisWeek);
    }

    public static int pRank
    {
        get => Preferences.GetInt(RankKey, NoRank);
        set => Preferences.Set(RankKey, value);
    }

    /// <summary>The player's place among his friends, by medals.</summary>
    public static int pFriendsRank
    {
        get => Preferences.GetInt(FriendsRankKey, NoRank);
        set => Preferences.Set(FriendsRankKey, value);
    }

    private static int ThisWeek => LeagueWeek.Of(ServerTime.pCurrentTime, UserData.pInstance.WinningsWeek);

    public static void AddWinnings(int amount)
    {
        pWinnings += amount;
        mWinnings.Send();
    }

    /// <summary>
    /// Asks for the player's rank: <see cref="NoRank"/> when he hasn't got one this week, none when the service fails or talks
    /// nonsense. Nothing is remembered. What has just been won counts already, and what didn't reach the service is told again.
    /// </summary>
    public static void AskRank(Action<int?> inHandler)
    {
        if (!mWinnings.HasArrived && !mWinnings.IsUnderWay && pWinnings > 0) mWinnings.Send();
        FetchRank(inHandler);
    }

    private static void FetchRank(Action<int?> inHandler)
    {
        if (mWinnings.IsUnderWay) mWinnings.OnDone.AddForNext(() => FetchRank(inHandler));
        else WSLeague.GetZonedLeaderboardRank((inEvent, inData, _) => inHandler(ReadRank(inEvent, inData)), WSLeague.pWeeklyLeaderboard, UserData.pInstance.Zone, null);
    }

    /// <summary>Asks for the player and his friends by their medals, ranked among themselves: none when he has no friends there or the service fails.</summary>
    public static void AskFriends(Action<List<LBEntry>> inHandler) => WSLeague.GetFriendsGlobalLeaderboard(BoardRows.Read(entries =>
    {
        entries?.Sort(static (a, b) => a.rank.CompareTo(b.rank));
        if (entries is not null) BoardRows.Renumber(entries);
        inHandler(entries is { Count: > 1 } ? entries : null);
    }), WSLeague.pAllTimeLeaderboard, null);

    /// <summary>Remembers both ranks as they are now, so that the next match is measured by them.</summary>
    public static void UpdatePreviousRanks()
    {
        AskRank(static rank => pRank = rank ?? pRank);
        AskFriends(static friends => pFriendsRank = friends is not null && BoardRows.FindPlayer(friends) is >= 0 and var place ? place + 1 : pFriendsRank);
    }

    /// <summary>Whether a rank is better than the last known one, which it then replaces. A fall is not remembered.</summary>
    public static bool HasRisenTo(int rank)
    {
        if (rank >= pRank) return false;
        pRank = rank;
        return true;
    }

    /// <summary>The same among friends, where every place is remembered and the first one is no rise.</summary>
    public static bool HasRisenAmongFriendsTo(int place)
    {
        var last = pFriendsRank;
        pFriendsRank = place;
        return last != NoRank && place < last;
    }

    /// <summary>The player has no rank in the week that has begun: he joins it with what he has won since.</summary>
    public static void Begin()
    {
        pRank = NoRank;
        AddWinnings(0);
        UserData.Save();
    }

    /// <summary>Takes the player to the league in which a week's result has put him.</summary>
    public static void TakeResult(ServerAwards inResult)
    {
        UserData.pInstance.Zone = inResult.Zone;
        Begin();
    }

    private static int? ReadRank(WebServiceEvent inEvent, string inData)
    {
        var answer = inEvent == WebServiceEvent.COMPLETE ? Utilities.DecryptAndDecode(inData) : "";
        if (int.TryParse(answer, NumberStyles.None, CultureInfo.InvariantCulture, out var rank)) return rank;
        if (answer == "false") return NoRank;
        ZVDebug.LogError("Failed to load the player rank of zoned leaderboard");
        return null;
    }
}
