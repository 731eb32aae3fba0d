/*
 * Plays bots without a match around them: MakeProfile gives ranges that hold a single value, and
 * Wait steps frames and updates the bot by hand. One test follows a single bot's shots over time,
 * the other takes the average score of a hundred, since one alone is left to chance.
 */
namespace Ostrelle.Game.Tests;

public sealed class MultiplayerBotTests : GameTest
{
    /// <summary>Ten shots, one every two seconds.</summary>
    private static MultiplayerBotProfileData MakeProfile(int score) => new()
    {
        _ScoreRange = new() { _Min = score, _Max = score + 1 }, _ShotsRange = new() { _Min = 10, _Max = 11 }, _KickTimeRange = new() { _Min = 2, _Max = 2 },
        _LevelPlayedRange = new() { _Min = 3, _Max = 4 }, _WinningStreakRange = new(), _MatchesPlayedRange = new() { _Min = 50, _Max = 51 }, _WinPercentageRange = new() { _Min = 30, _Max = 31 },
    };

    [Fact]
    public void He_has_a_page_and_takes_his_shots_in_time()
    {
        var bot = new MultiplayerBot(MakeProfile(150), ["DE"], new() { _Min = 13, _Max = 14 });
        // The upper ends aren't drawn, so 50 to 51 means 50 matches. 30 percent of them makes 15
        // won.
        Assert.Equal(("DE", 10, 50, 15), (bot.pBotProfile._Country, bot.pBotProfile._Crowns, bot.pBotProfile._TotalMatchesPlayed, bot.pBotProfile._TotalMatchesWon));
        var told = 0;
        bot.OnBotScoreUpdate.Add(_ => told++);
        // Time that passes before StartMatch brings no shots.
        Wait(bot, 5);
        Assert.Equal(0, told);
        bot.StartMatch();
        // Shots fall at 2, 4, 6 and 8 seconds, so 4 by the ninth. After 24 seconds all ten are
        // taken, and no more follow.
        Wait(bot, 9);
        Assert.Equal(4, told);
        Wait(bot, 15);
        Assert.Equal((10, 10), (told, bot.pScoreCard._AttemptedShots));
    }

    /// <summary>Single ones may have a good day. Above what anybody can reach they keep to the corners.</summary>
    [Theory]
    [InlineData(0, 5, 80)]
    [InlineData(150, 140, 175)]
    [InlineData(9000, 390, 500)]
    public void On_average_they_come_near_their_aim(int aim, int least, int most) => Assert.InRange(Enumerable.Range(0, 100).Average(_ =>
    {
        var bot = new MultiplayerBot(MakeProfile(aim), null, new());
        bot.StartMatch();
        // Ten shots need 20 seconds; one more leaves room for the last.
        Wait(bot, 21);
        return bot.pScoreCard._Score;
    }), least, most);

    private static void Wait(MultiplayerBot bot, float seconds)
    {
        for (var passed = 0f; passed < seconds; passed += FrameTime)
        {
            Step();
            bot.OnUpdate();
        }
    }
}
