/*
 * Shows the friends screens with made-up players and without a real server. Open first loads the
 * stage with a function that answers the game's questions in JSON, then fills in the local user
 * and saved results, and finally opens the panel that Part names. Answer, MakeProfile and
 * MakePlayer produce the data from plain numbers, so the same number and kind give the same
 * identity each time.
 */
using System.Collections;

namespace Ostrelle.Desktop;

/// <summary>
/// The friends of a player who has a thousand of them: "friends-list", "friends-edit" to block some, "friends-world" with
/// strangers, "friends-add", "friends-one" with a single friend, and the profiles "friends-me", "friends-player" and "friends-stranger". "friends-none" is for a player who has nobody yet, "friends-asked" for one whom somebody asks to be the first.
/// </summary>
internal sealed class FriendsScene : ScreenShow
{
    /// <summary>
    /// Nine names and six countries are dealt out by remainder, so a pair of name and country comes
    /// back after 18 players.
    /// </summary>
    private static readonly string[] names = ["Mia", "Jonas", "Aylin", "Maximilian", "Bartholomäus Kowalczyk", "Theo", "Zoë", "Lina", "Oskar"];
    private static readonly string[] countries = ["DE", "FR", "BR", "JP", "SE", "NG"];

    protected override IEnumerator Open()
    {
        // The answers have to be in place before any panel asks. For "none" and "asked" the list
        // of friends is empty, while other questions still go to Answer.
        yield return ScreenStage.Load(question => Part is "none" or "asked" && question == "getAllBuddies" ? "[]" : Answer(question));
        Utilities.GetUniqueID();
        UserData.pInstance.Country = "DE";
        // Saved under "Mia-friend-0", the ID that MakePlayer gives to the first friend in the
        // list, so the results belong to somebody on the screen.
        new PWFStats { Wins = 7, Losses = 4, Draws = 2 }.Save(MakePlayer(0, "friend")._UUID);
        ResourceManager.Load("countryflags.gpak");
        yield return AddFootballers();
        if (Part is not ("none" or "asked")) FriendManager.LoadGuestFriends();
        yield return Wait.Seconds(0.2f);
        AddBackground(isEvening: true);
        AddTopBar(States.ChallengeFriends);
        // The screen below comes first in every case. The switch further down only presses a
        // button on it or opens something over it, after a short wait.
        UiPlayWithFriends.ShowUI(Part == "world" ? UiPlayWithFriends.SendChallenges : UiPlayWithFriends.FriendsTab);
        yield return Wait.Seconds(0.3f);
        switch (Part)
        {
            case "edit": UiPlayWithFriends.Instance._FriendsUI.OnClickEdit(); break;
            case "add": UiAddFriends.ShowUi(); break;
            case "me": UiProfile.ShowUi(UserData.pInstance.UUID); break;
            // For "stranger" Part itself is the kind, which leads to an ID like
            // "Maximilian-stranger-3".
            case "player" or "stranger": UiProfile.ShowUi(MakePlayer(3, Part == "player" ? "friend" : Part)._UUID); break;
        }
    }

    /// <summary>
    /// A question without a case gets "false", and so does "getBuddyRequests" unless Part is
    /// "asked". "getUserByUUID" gives the same profile whoever is asked for.
    /// </summary>
    private string Answer(string question) => question switch
    {
        "getAllBuddies" => Json.Write(Enumerable.Range(0, Part == "one" ? 1 : 1000).Select(static i => MakePlayer(i, "friend")).ToList()),
        "getRandomUsersGlobal" or "getRandomUsersByLocation" => Json.Write(Enumerable.Range(0, 25).Select(static i => MakePlayer(i, "stranger")).ToList()),
        "getBuddyRequests" when Part == "asked" => Json.Write(new[] { MakePlayer(2, "stranger") }),
        "getUserByUUID" => Json.Write(MakeProfile()),
        "levelLeaderboard" => "{}",
        _ => "false",
    };

    private static UserData MakeProfile()
    {
        var profile = new UserData { PlayerName = names[3], BuddyCode = "code3", Country = "BR", TotalGoals = 1834, TotalMedals = 61, CurrentMedals = 12, TotalOnevsXWon = 48, VsGlobalWinStreak = 5, TotalSCWinningsMM = 21600 };
        // The duels are entered into the tier of the Street stage as well, with the same 48 wins
        // as the total, so that both numbers agree.
        var duels = profile.GetTierInfoForMode((int)Stage.Street, GameType.OneVsOne);
        duels.AddWins(profile.TotalOnevsXWon);
        duels.AddLose(27);
        return profile;
    }

    /// <summary>
    /// Number 2 of kind "friend" becomes "Aylin-friend-2" with the code "f000002", from BR, online
    /// and busy, last seen 2 * 2 * 17 = 68 minutes ago, with 1 + 74 % 90 = 75 medals. The number in
    /// the ID keeps players of the same name apart.
    /// </summary>
    private static ZVPlayerInfo MakePlayer(int number, string kind) => new()
    {
        _UUID = $"{names[number % names.Length]}-{kind}-{number}", _BuddyCode = $"{kind[0]}{number:000000}", _Name = names[number % names.Length], _IsGuest = number % 7 == 3, _Country = countries[number % countries.Length],
        // Nobody is told of strangers whether they are there.
        _IsOnline = kind == "friend" && number < 3, _IsBusy = kind == "friend" && number == 2, _LastCheckinTime = ServerTime.pCurrentTime - TimeSpan.FromMinutes(number * number * 17), _CurrentMedals = 1 + number * 37 % 90,
    };
}
