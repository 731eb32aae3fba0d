/*
 * Handles the words of "player" that PlayerConsole.OnExecute doesn't know itself and passes on
 * from its default case. The first case that fits is taken, so those that turn away a player who
 * isn't logged in have to stand above the ones that do the work. A word that is unknown here too
 * ends without output.
 */
namespace Ostrelle.Game;

/// <summary>What needs the player's account on the social network. Neither its id nor its token is ever written.</summary>
public sealed partial class PlayerConsole
{
    private const string NoAccount = "Error!! Not playing as a FB user";

    private static void RunAccountCommand(string command)
    {
        switch (command)
        {
            case "logout" when !FacebookManager.pIsLoggedIn: Write("FB User not logged in."); break;
            case "logout":
                FacebookManager.Logout();
                Write("FB User logged out");
                break;
            // The list is written only once the network has answered. It is read from mGameFriends
            // rather than from the answer, with one line of first name and id for each friend.
            case "friends": FacebookManager.GetFriends(static _ => WriteAndLog(string.Concat(FacebookManager.mGameFriends.Select(static friend => $"{friend.FirstName} : {friend.ID}\n")))); break;
            case "clearrecentgifts":
                GiftRules.ClearRecentGifts();
                Write("Clearing recent gifts");
                break;
            case "resetrequests":
                FacebookManager.DeleteAllRequests();
                Write("Deleting all app requests.");
                break;
            // One guard for five words: the cases below count on a login and don't ask again. A
            // new word that needs the account belongs in this list as well.
            case "request" or "share" or "info" or "invite" or "invitablefriends" when !FacebookManager.pIsLoggedIn: Write(NoAccount); break;
            case "request": Write("Sending friend request"); break;
            case "share": Share(); break;
            case "info": WriteUser(); break;
            case "invite": FacebookManager.SendAppInviteToFriends(); break;
            case "invitablefriends": FacebookManager.GetInvitableFriends(); break;
        }
    }

    private static void Share()
    {
        // The listener is attached before the link is shared, so that an answer that comes at once
        // is heard too.
        FacebookManager.OnShare.AddForNext(static isShared =>
        {
            Write($"Share Status : {isShared}");
            Log.Message($"Share Status : {isShared}");
        });
        FacebookManager.ShareLink(1, 1000, "Description");
    }

    /// <summary>The question shows whether the network still knows the account.</summary>
    private static void WriteUser()
    {
        // Writes the user already held in memory and doesn't wait for the query below. Of the
        // network's answer only an error is logged, so silence means that the account is still
        // known.
        WriteAndLog(FacebookManager.pCurrentUser is { } user ? "User Name : " + user.FirstName : "Error!! pCurrentUser is null");
        FacebookManager.Network.Query("me?fields=id,name", static answer =>
        {
            if (answer.Error.Length > 0) ZVDebug.LogError("Get Info" + answer.Error);
        });
    }
}
