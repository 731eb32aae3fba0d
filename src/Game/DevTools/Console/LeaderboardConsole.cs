/*
 * Turns the words of "lb" into requests to the league service and reports what it answers.
 * OnExecute drops the command word and passes the rest to one method, which picks the board by its
 * letter and calls WSLeague with a handler made by Answer. The call returns at once as far as the
 * console is concerned: results are written, logged or saved when the service raises its event.
 * Methods that change the boards share the same helpers, so a change to PlayedBoard or Answer
 * reaches them as well.
 */
namespace Ostrelle.Game;

/// <summary>"lb": posts to the boards, asks them, and puts their members in order.</summary>
public sealed partial class LeaderboardConsole() : ConsoleModule("lb", "Most of the commands work only for FB users",
    "post glb w 500 20 3   leaders w 1   get glb w   nearby w   friends w   lw w   post zone w 500 Beginner   postfriends w 200 2000   pstrnd   "
    + "rm w   kick w ID   ban w ID   unban w ID   delete w   rstzonelb")
{
    /// <summary>
    /// Delete puts this before a name that is neither "w" nor "d".
    /// </summary>
    private const string OwnBoards = "ostrelle_special_mission_lb_";

    public override bool OnExecute(List<string> args, string baseCommand)
    {
        var values = args.Skip(1).ToArray();
        switch (args[0])
        {
            case "post": Post(values); break;
            case "pstrnd": PostRandom(values); break;
            case "postfriends": PostFriends(values); break;
            case "get": AskRank(values); break;
            case "leaders": AskLeaders(values); break;
            case "nearby": AskNearby(values); break;
            case "friends": AskFriends(values); break;
            case "delete" or "del": Delete(values); break;
            case "remove" or "rm": Remove(values); break;
            case "kick": Kick(values); break;
            case "ban": Ban(values); break;
            case "unban": Unban(values); break;
            case "lw" or "lastweek": AskLastWeek(values); break;
            // Takes no further words. A command without a case falls through to the return below
            // and counts as handled.
            case "rstzonelb": WSLeague.ResetZonedLB(OnReset, null); break;
        }
        return true;
    }

    /// <summary>
    /// Any word but "w" means the daily board, so a mistyped letter is not refused but goes there.
    /// </summary>
    private static string PlayedBoard(string word) => word == "w" ? WSLeague.pWeeklyLeaderboard : WSLeague.pDailyLeaderboard;

    /// <summary>
    /// The all-time board can be reached only through here, which "post", "pstrnd" and "get" use;
    /// the other commands know just the two played boards.
    /// </summary>
    private static string AnyBoard(string word) => word == "a" ? WSLeague.pAllTimeLeaderboard : PlayedBoard(word);

    private static void AskRank(string[] values)
    {
        var kind = values[0];
        if (kind is "zone" or "glb") Write("getting my rank in global leaderboard");
        var answer = Answer("Get Leaderboard result : ", "MyRank.txt", isScrambled: kind == "zone");
        // The last word may be missing: "get zone w Beginner" has three values, so
        // ElementAtOrDefault(3) gives null instead of throwing. In the same way "get glb w" passes
        // null for index 2. Other first words, or a wrong count for a zone, send nothing.
        if (kind == "zone" && values.Length is 3 or 4) WSLeague.GetZonedLeaderboardRank(answer, AnyBoard(values[1]), values[2], null, values.ElementAtOrDefault(3));
        else if (kind == "glb") WSLeague.GetGlobalLeaderboardRank(answer, AnyBoard(values[1]), null, values.ElementAtOrDefault(2));
    }

    private static void AskLeaders(string[] values)
    {
        if (values is not [var board, var page])
        {
            Write("Error: enter page. \nUsage : lb leaders d/w 1");
            return;
        }
        var number = Number(page);
        Write($"getting global leaderboard leaders for page : {number}");
        // With isWritten off, the page of leaders goes to the log and to Leaders.txt, but not to
        // the console.
        WSLeague.GetGlobalLeaderboardLeaders(
            Answer("Get Leaderboard leaders result : ", "Leaders.txt", "Total leaderboard entries : ", isWritten: false), PlayedBoard(board), number, null);
    }

    private static void AskNearby(string[] values)
    {
        if (values is not [var board])
        {
            Write("Error: enter \nUsage : lb nearby d/w");
            return;
        }
        Write("getting nearby players.");
        WSLeague.GetNearbyPlayers(Answer("OnGetNearbyPlayers result : ", "NearByPlayers.txt", "Total nearby players : "), PlayedBoard(board), null);
    }

    private static void AskFriends(string[] values)
    {
        if (values is not [var board])
        {
            Write("Error: enter \nUsage : lb friends d/w");
            return;
        }
        Write("getting global leaderboard of friends.");
        WSLeague.GetFriendsGlobalLeaderboard(
            Answer("GetFriendsGlobalLeaderboard result : ", "Friends.txt", "Total friends in global LB : "), PlayedBoard(board), null);
    }

    private static void AskLastWeek(string[] values)
    {
        if (values is [var board])
            WSLeague.GetLastWeekWinners(
                Answer("OnGetLastWeekWinners result : ", "LastWeek.txt", "Total winners last week : "), PlayedBoard(board), Utilities.GetUUID());
        else Write("Error: enter leaderboard name from which to get last week winners. \nUsage : lb lw D/W");
    }

    /// <summary>Shows the service's answer, and keeps it in a file that can be taken from the device.</summary>
    /// <param name="isScrambled">The leagues' answers are.</param>
    private static WebServiceEventHandler Answer(
        string title, string file = null, string countTitle = null, bool isWritten = true, bool isScrambled = false) => (inEvent, data, _) =>
    {
        // Runs when the service reports back. Anything but completion is dropped, so a failed
        // request leaves neither a line nor a new file.
        if (inEvent != WebServiceEvent.COMPLETE) return;
        // Must come first, as the file, the console and the count below all need the readable
        // text.
        if (isScrambled) data = Utilities.DecryptAndDecode(data);
        if (file is not null) FileUtilities.WriteToFile(file, data);
        if (isWritten) WriteAndLog(title + data);
        else ZVDebug.LogError(title + data);
        // Counted last, so that an answer which can't be read as a list of entries has already
        // been saved and shown.
        if (countTitle is not null) ZVDebug.LogError(countTitle + Json.ReadList<LBEntry>(data).Count);
    };
}
