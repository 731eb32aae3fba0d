/*
 * Shows and changes the player's data, friends, medals and belongings from the words behind
 * "player". OnExecute cuts off the first word and hands the rest to a method, which checks their
 * number and form with a list pattern and writes its own usage when they don't fit. For that
 * reason the result is true throughout and the console adds no help. Words without a case here go
 * to RunAccountCommand.
 */
namespace Ostrelle.Game;

/// <summary>"player": who the player is, his friends, his medals, and matches won by a word.</summary>
public sealed partial class PlayerConsole() : ConsoleModule("player", "Help from PlayerConsole",
    "add CODE ID NAME   buddycode   country DE   feat CarFire   friends   id   info   invite   leaders   logout   "
    + "medals 50   modes unlock   reset   share   tiers unlock   unlock avataritems   view ID   win")
{
    public override bool OnExecute(List<string> args, string baseCommand)
    {
        // Empty, not null, if nothing follows the word, so the methods can test its shape right
        // away.
        var values = args.Skip(1).ToArray();
        switch (args[0])
        {
            case "id" or "uuid": WriteId(); break;
            case "reset": UserData.ResetPlayerData(); break;
            case "country": ChangeCountry(values); break;
            case "leaders": WriteLeaders(); break;
            case "add": AddFriend(values); break;
            case "view": ShowProfile(values); break;
            case "medals": AddMedals(values); break;
            case "unlock": UnlockArticles(values); break;
            case "tiers": Override(values, ref MedalSystemManager._OverrideMedalsCountForTiers, "tiers"); break;
            case "modes": Override(values, ref MedalSystemManager._OverrideMedalsCountForMode, "modes"); break;
            case "win": Win(values); break;
            case "feat": ShowFeat(values); break;
            // The cases above compare letter by letter, so "ID" isn't "id"; this word is left to
            // Utilities.Equals instead.
            case var word when Utilities.Equals(word, "BuddyCode"): WriteAndLog("Buddy Code : " + UserData.pInstance.BuddyCode); break;
            default: RunAccountCommand(args[0]); break;
        }
        return true;
    }

    private static void WriteId()
    {
        if (string.IsNullOrEmpty(Utilities.GetUUID())) Write("Error!! Player not logged in.");
        else WriteAndLog("Guest uuid : " + Utilities.GetUniqueID());
    }

    private static void ChangeCountry(string[] values)
    {
        // Without a value the country is only shown. Otherwise the first value counts and the rest
        // are ignored; upper case is made without regard to the device's language, so "it" becomes
        // "IT" on a Turkish one too.
        if (values is not [var code, ..])
        {
            Write("Users Country : " + UserData.pInstance.Country);
            return;
        }
        UserData.pInstance.Country = code.ToUpperInvariant();
        Write("Users Country set to : " + UserData.pInstance.Country);
    }

    private static void WriteLeaders()
    {
        var leaders = LeaderboardManager.DumpLevelLeaders();
        Write(leaders);
        ZVDebug.LogWarning("Leaders : \n" + leaders);
    }

    private static void AddFriend(string[] values)
    {
        // The developer types code, id and name, but AddFriend takes the id first. The console
        // splits its line at blanks, so a name of two words makes four values and is refused.
        if (values is not [var code, var id, var name]) Write("Invalid arguments, usage player add buddyCode uuid name");
        else if (FriendManager.IsFriendByBuddyCode(code)) Write("Already a friend..");
        else FriendManager.AddFriend(id, code, name);
    }

    private static void ShowProfile(string[] values)
    {
        if (values is [var id]) UiProfile.ShowUi(id);
        else Write("Invalid Arguments, usage -> \"player view uuid\"");
    }

    private static void AddMedals(string[] values)
    {
        // The guarded cases have to stand before the loose ones of the same length, which catch
        // what isn't a number. "50" changes the total, "2 50" gives 50 to tier 2 for the current
        // game type, "2 x" gets the usage, and none or three values end in the default.
        switch (values)
        {
            case [var amount] when IsNumber(amount, out var medals): MedalSystemManager.AddOrDeductCurrentAmount(medals, true); break;
            case [_]: Write("Invalid command!, try \"player medals total_amount\""); break;
            case [var tier, var amount] when IsNumber(tier, out var arena) && IsNumber(amount, out var medals):
                MedalSystemManager.AddAmountForTier(arena, medals, KOTournamentManager.CurrentGameType);
                break;
            case [_, _]: Write("Invalid command!, try \"player medals tier amount\""); break;
            default: Write("Invalid arguments!"); break;
        }
    }

    private static void UnlockArticles(string[] values)
    {
        if (values is not ["avataritems"])
        {
            Write("Invalid arguments!, try \"player unlock avataritems\"");
            return;
        }
        // Without the locker room's catalogue there is nothing to go through, and the command ends
        // without a word.
        if (LockerRoomLogic.articleCat is not { } articles || !articles) return;
        // A collection expression has no type of its own, so the cast gives the loop one. Items
        // already owned are passed over and keep the entry they have.
        foreach (var article in (IEnumerable<AbstractArticle>)[.. articles.shoes, .. articles.socks, .. articles.shorts, .. articles.skins, .. articles.shirts, .. articles.hair, .. articles.balls])
            if (!UserData.pInstance.IsItemOwned(article.ID)) UserData.pInstance.PlayerOwnedItems[article.ID] = "1";
        UserData.Save();
    }

    /// <summary>Opens all arenas or modes, whatever medals they ask for.</summary>
    private static void Override(string[] values, ref bool isOpen, string what)
    {
        // The field comes in by reference, so one method serves tiers and modes. A single word
        // other than "unlock" closes them again and also gets the usage; with no value or several
        // the field stays as it was.
        if (values.Length == 1) isOpen = values[0] == "unlock";
        if (values is not ["unlock"]) Write($"Invalid arguments!, try \"player {what} unlock\"");
    }

    /// <summary>Shows what would be said of a feat. He doesn't get it.</summary>
    private static void ShowFeat(string[] values)
    {
        // Case doesn't matter, so "carfire" finds CarFire. Anything that can't be read as a feat
        // gets the list of names.
        if (values is [var name] && Enum.TryParse<AchievementType>(name, ignoreCase: true, out var type)) AchievementFeedbackPanel.Tell(AchievementManager.GetAchievementData(type));
        else Write("Feats : " + string.Join(", ", Enum.GetNames<AchievementType>()));
    }

    private static void Win(string[] values)
    {
        if (values.Length > 0) Write("Invalid arguments!, try \"player win");
        else if (ZVMatch.mLocalMatch?.GetPlayersInMatch<Player>().Find(static player => player.IsBot) is { } bot) bot.pStatus = Player.Status.Exited;
    }
}
