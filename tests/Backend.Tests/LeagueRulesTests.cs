/*
 * Checks what LeagueRules reads from a game's settings file: names, winnings to advance, number
 * promoted and prizes, with defaults for what is absent, and that the file is found under a very
 * long path.
 */
using Ostrelle.Backend.Boards;

namespace Ostrelle.Backend.Tests;

public sealed class LeagueRulesTests : IDisposable
{
    /// <summary>
    /// GetTempFileName creates the file, and xUnit makes a new instance for each case, so no two
    /// cases share one.
    /// </summary>
    private readonly string file = Path.GetTempFileName();

    public void Dispose() => File.Delete(file);

    /// <summary>
    /// In the second row one entry has two colons and one has none; neither may stop the reading,
    /// and the defaults apply.
    /// </summary>
    [Theory]
    [InlineData("<string>LeagueNames:A;B;C</string><string>LeagueMinScoreToAdvance:1;20;300</string><string>LBPromotionZoneCount:4</string><string>LBWeekPrizes:70,8</string>", "A B C|1 20 300|4|70 8")]
    [InlineData("<string>Page:https://example.org</string><string>Bare</string>", "Beginner Novice|5 1000|3|1000 500 250")]
    public void Leagues_come_from_the_games_settings(string settings, string expected)
    {
        File.WriteAllText(file, $"<GameDataConfig><ConfigVariables>{settings}</ConfigVariables></GameDataConfig>");
        var rules = LeagueRules.Read(file);
        Assert.Equal(expected, $"{string.Join(' ', rules.Names)}|{string.Join(' ', rules.WinningsToAdvance)}|{rules.Promoted}|{string.Join(' ', rules.Prizes)}");
    }

    /// <summary>So Windows writes one of more than 260 characters, and so begin the names of other machines.</summary>
    [Fact]
    public void The_game_may_lie_at_the_end_of_a_very_long_path()
    {
        // Outside Windows the backslashes are plain characters of a file name, so this makes a
        // second file in the working directory. Dispose doesn't know it, hence the finally.
        var path = @"\\?\" + (OperatingSystem.IsWindows() ? file : Path.GetFileName(file));
        File.WriteAllText(path, "<GameDataConfig><string>LBPromotionZoneCount:4</string></GameDataConfig>");
        try
        {
            Assert.Equal(4, LeagueRules.Read(path).Promoted);
        }
        finally
        {
            File.Delete(path);
        }
    }
}
