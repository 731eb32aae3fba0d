/*
 * Sends the changes to the leaderboards: scores, made-up members, removals and bans. OnExecute
 * calls these methods with the words after the command; they check the count, turn the board's
 * letter into its name and hand the request to WSLeague. Results come back later through the
 * handler that Answer builds, or through OnReset for the zones. The random posts and those for
 * friends pass no handler, so the console shows what was sent but not how it ended.
 */
namespace Ostrelle.Game;

/// <summary>What changes the boards. The service lets only operators speak for other players.</summary>
public sealed partial class LeaderboardConsole
{
    /// <summary>
    /// The usage lines list the words in the order in which the patterns of Post and PostRandom
    /// take them, so the two must change together.
    /// </summary>
    private const string PostZone = "lb post zone {lbname} {totalwinnings} {zone}";
    private const string PostGlobal = "lb post glb {lbname} {accumulatedScore} {roundScore} {goals}";
    private const string RandomZone = "lb pstrnd zone {lbname} {count} {min} {max} {zone}";
    private const string RandomGlobal = "lb pstrnd glb {lbname} {count} {min} {max} {roundScore} {goals}";

    private static readonly string[] countries = ["IN", "US", "AU", "CA", "BR", "JP", "NZ"];

    private static void Post(string[] values)
    {
        // Built before the form is checked, as both kinds share it. The zones' answers are
        // scrambled and the global ones aren't, so the first word decides whether they are
        // decoded.
        var answer = Answer("Post to global leaderbord result : ", isScrambled: values[0] == "zone");
        switch (values)
        {
            case ["zone", var board, var winnings, var zone]:
                // Read before anything is sent: a word that is no number ends the command without
                // a post.
                var won = Number(winnings);
                Write($"Posting to global leaderboard, totalWinnings : {won}");
                WSLeague.PostToZonedLeaderboard(answer, AnyBoard(board), won, zone, null);
                break;
            case ["glb", var board, var score, var roundScore, var goals]:
                WSLeague.PostToGlobalLeaderboard(answer, AnyBoard(board), Number(score), Number(roundScore), Number(goals), null);
                break;
            default: WriteUsage(values, PostZone, PostGlobal); break;
        }
    }

    private static void PostRandom(string[] values)
    {
        switch (values)
        {
            case ["zone", var board, var count, var min, var max, var zone]:
                // The board and zone are captured and stay the same for the whole run, while
                // PostNames supplies a new score, name, country and id for each call.
                PostNames(Number(count), Number(min), Number(max), (winnings, name, country, id) =>
                    WSLeague.PostToZonedLeaderboardRandom(null, AnyBoard(board), winnings, name, country, zone, id, null));
                break;
            case ["glb", var board, var count, var min, var max, var roundScore, var goals]:
                // Parsed once, ahead of the loop, so a wrong word stops the command before the
                // first post. Each member gets these same two values; the score alone is drawn
                // anew.
                var (round, scored) = (Number(roundScore), Number(goals));
                PostNames(Number(count), Number(min), Number(max), (score, name, country, id) =>
                    WSLeague.PostToGlobalLeaderboardRandom(null, AnyBoard(board), score, round, scored, name, country, id, null));
                break;
            default: WriteUsage(values, RandomZone, RandomGlobal); break;
        }
    }

    /// <summary>Takes names and ids from a file that the developer has put into the data folder: "name:id,name:id".</summary>
    private static void PostNames(int count, int min, int max, Action<int, string, string, string> post)
    {
        // "Kit:17,Lou:18" gives two entries, and "Kit:17" splits into the name "Kit" and the id
        // "17". Each entry needs its colon.
        List<string> names = [.. FileUtilities.ReadFromFile("RandomNames.txt").Split(',')];
        // Shuffling and then walking from the start takes other entries on each run without using
        // one twice. The count may not exceed the entries: beyond them the index throws, after the
        // earlier posts have gone out.
        Utilities.ShuffleList(names);
        for (var i = 0; i < count; i++)
        {
            var member = names[i].Split(':');
            var score = Chance.Range(min, max);
            Write($"Posting to global leaderboard score : {score}");
            post(score, member[0], AnyCountry(), member[1]);
        }
    }

    private static void PostFriends(string[] values)
    {
        if (values is not [var board, var min, var max])
        {
            Write("Error: enter min & max score range. \nUsage : lb postfriends w/d 200 2000");
            return;
        }
        // Both limits are parsed before the loop, so a wrong number posts for nobody.
        var (least, most) = (Number(min), Number(max));
        // The player is left out, so just the friends' entries are written. Their round score is
        // fixed at 250, and score and goals are drawn for each friend.
        foreach (var id in FacebookManager.GetGameFriendIDs(addSelf: false))
        {
            var score = Chance.Range(least, most);
            Write($"Posting to global friend leaderboard, score : {score}");
            WSLeague.PostToGlobalLeaderboardRandom(
                null, PlayedBoard(board), score, 250, Chance.Range(25, 100), FacebookManager.GetFBNameByID(id), AnyCountry(), id, null);
        }
    }

    private static void Delete(string[] values)
    {
        if (values is not [var word])
        {
            Write("Error: enter leaderboard name to delete. \nUsage : lb delete D/W");
            return;
        }
        // Here "w" and "d" mean the played boards, and any other word is a suffix: "x" deletes
        // "ostrelle_special_mission_lb_x". Even "a" is a suffix, not the all-time board as in
        // AnyBoard.
        var board = word is "w" or "d" ? PlayedBoard(word) : OwnBoards + word;
        Write("Deleting global leaderboard : " + board);
        WSLeague.DeleteGlobalLeaderboard(Answer("OnDeleteLeaderboard result : "), board, null);
    }

    private static void Remove(string[] values)
    {
        if (values is not [var word])
        {
            Write("Error: enter leaderboard name from which to remove the player. \nUsage : lb remove D/W");
            return;
        }
        Write("Removing current player from global leaderboard : " + PlayedBoard(word));
        // The same request as Kick sends, with the player's own id in place of a typed one.
        Remove(PlayedBoard(word), Utilities.GetUUID());
    }

    private static void Kick(string[] values)
    {
        if (values is [var word, var id]) Remove(PlayedBoard(word), id);
        else Write("Error: enter leaderboard name from which to kick the player. \nUsage : lb kick D/W uuid");
    }

    private static void Remove(string board, string id) =>
        WSLeague.RemoveUserFromleaderboard(Answer("OnRemoveUserFromleaderboard result : "), board, id, null);

    private static void Ban(string[] values)
    {
        if (values is not [var word, var id])
        {
            Write("Error: enter leaderboard name & uuid. \nUsage : lb ban D/W uuid");
            return;
        }
        Write($"Adding {id} to blackList of {PlayedBoard(word)}");
        // This changes the black list and nothing else; taking the member off the board is a
        // separate request, sent by Kick.
        WSLeague.AddToBlackList(Answer("OnAddedToBlacklist result : "), PlayedBoard(word), id, null);
    }

    private static void Unban(string[] values)
    {
        if (values is not [var word, var id])
        {
            Write("Error: enter leaderboard name & uuid. \nUsage : lb unban D/W uuid");
            return;
        }
        Write($"Removing {id} from blackList of {PlayedBoard(word)}");
        // The list belongs to a board, so the word must be the one used for the ban.
        WSLeague.RemoveFromBlackList(Answer("OnRemovedFromBlacklist result : "), PlayedBoard(word), id, null);
    }

    /// <summary>
    /// Answer reports completion alone, so the reset has its own handler that logs failure too.
    /// Other events are ignored.
    /// </summary>
    private static void OnReset(WebServiceEvent inEvent, string data, object userData)
    {
        if (inEvent == WebServiceEvent.ERROR) Log.Message(" Zone LB Reset failed");
        else if (inEvent == WebServiceEvent.COMPLETE) Log.Message("Zone LB Reset is completed");
    }

    /// <summary>
    /// Needs at least one word, since the first picks the text: "zone" or "glb" shows its own form,
    /// anything else both.
    /// </summary>
    private static void WriteUsage(string[] values, string zoned, string global) => Write(values[0] switch
    {
        "zone" => "Error: \nUsage Zone : " + zoned,
        "glb" => "Error: \nUsage GlobalLeaderboard : " + global,
        _ => $"Error: \nUsage For Zone : {zoned} \n or \n For GlobalLeaderboard : {global}",
    });

    private static string AnyCountry() => Chance.Pick(countries);
}
