/*
 * Checks the boards of single levels that LeaderboardManager builds from the service's answer.
 * Load queues one reply, asks for it and steps until it has come; Show asks for the board of a
 * level and adds it to a list as text, so the order of the calls is the order of the expected
 * texts.
 */
namespace Ostrelle.Game.Tests;

public sealed class LeaderboardManagerTests : GameTest
{
    private const string Answer = """
        {"guest-a":[{"highScore":10,"index":0},{"highScore":70,"index":5},{"highScore":30,"matchBalls":[true,false,true],"index":3}],
         "guest-b":"[{\"highScore\":90,\"index\":3}]","guest-c":[],"guest-d":null,"guest-e":"none"}
        """;

    private readonly ScriptedService service;
    private readonly List<string> boards = [];

    public LeaderboardManagerTests()
    {
        service = new ScriptedService();
        ProductConfig.ServiceAddress = "http://service";
        WebServiceConfig.SetDefaults();
        UserData.Load();
        Utilities.GetUniqueID();
        service.Calls.Clear();
    }

    [Fact]
    public void A_levels_board_holds_who_has_played_it_and_the_players_new_results()
    {
        Show(3);
        Load(Answer);
        Show(3);
        LeaderboardManager.UpdateRecord(new MatchInfo { index = 3, highScore = 50 });
        LeaderboardManager.UpdateRecord(new MatchInfo { index = 3, highScore = 20 });
        Show(3);
        Show(4);
        // Only results with index 3 count, and guest-b's are read although they come as text. The
        // player's 50 goes between 90 and 30, and his later 20 doesn't replace it.
        Assert.Equal(["nobody", "guest-b 90, guest-a 30", $"guest-b 90, {UserData.GetPlayerID()} 50, guest-a 30", "nobody"], boards);
    }

    [Fact]
    public void Friends_stand_there_with_the_names_that_the_player_knows()
    {
        FriendManager.AddFriend(new ZVPlayerInfo { _UUID = "guest-a", _BuddyCode = "k2m4p" });
        FriendManager.AddFriend(new ZVPlayerInfo { _UUID = "guest-b", _BuddyCode = "x7y8z", _IsGuest = false, _Name = "Zoe" });
        Load(Answer);
        Show(3);
        Assert.Equal(["Zoe 90, Guest-k2m4p 30"], boards);
    }

    [Fact]
    public void Listeners_hear_at_once_and_when_the_first_answer_comes()
    {
        var heard = 0;
        LeaderboardManager.RegisterOnLevelLeaderbardLoaded(() => heard++);
        Load("no answer");
        Assert.Equal(1, heard);
        Load(Answer);
        LeaderboardManager.RegisterOnLevelLeaderbardLoaded(() => heard += 10);
        // Registering calls the listener at once (1), the broken answer adds nothing, and the good
        // one makes it 2. The late listener adds its 10 at once and isn't called again.
        Assert.Equal(12, heard);
    }

    private void Load(string answer)
    {
        service.Replies.Enqueue(new TransferReply($$"""{"code":200,"data":{{answer}}}"""));
        LeaderboardManager.LoadLeaderboard();
        Step(2);
    }

    private void Show(int level) => LeaderboardManager.LoadLeaderboard(level, board =>
        boards.Add(board is null ? "nobody" : string.Join(", ", board.leaders.Select(static row => $"{row.firstName} {row.highScore}"))));
}
