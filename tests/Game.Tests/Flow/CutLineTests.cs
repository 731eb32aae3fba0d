/*
 * Cuts the line at one of several moments before a duel, restores it, and plays on. The table of
 * steps gives both the names of the test's cases and the conditions that tell when to cut.
 */
using Ostrelle.Rooms;

namespace Ostrelle.Game.Tests;

/// <summary>The line breaks on the way into a duel, and comes back.</summary>
public sealed class CutLineTests : LiveMatchFlowTest
{
    private static readonly Dictionary<string, Func<bool>> steps = new()
    {
        ["the search"] = static () => UiOneVsOnePreMatch.HasInstance() && UiOneVsOnePreMatch.Instance.isShown,
        ["the wait for the kick-off"] = static () => Match is { IsFull: true },
        ["the opening"] = static () => CutsceneManager.GetCurrentMovie<CutsceneMatchStart>(),
        ["the warm-up"] = static () => CutsceneManager.GetCurrentMovie<CutSceneWarmup>(),
        ["the countdown"] = static () => Match?.GetStatus() == ZVMatch.Status.PlayersReadyToPlay,
        ["the first kick"] = static () => IsPlaying && Shots.AcceptingSwipes,
    };

    public static TheoryData<string> Steps => [.. steps.Keys];

    /// <summary>
    /// Covers films of every kind and the screen before the match.
    /// </summary>
    private static bool IsCovered => CutsceneManager.IsMovieAlive() || UiOneVsOnePreMatch.HasInstance() && UiOneVsOnePreMatch.Instance.isShown;

    [Theory]
    [MemberData(nameof(Steps))]
    public void Nothing_that_led_up_to_the_match_stays_over_it_when_the_line_breaks_during(string step)
    {
        var line = new DirectRoute(new RoomServer(Wall));
        EnterFromTheMenu(States.OneVsOne, rooms: line);
        Reach(steps[step], 40);
        line.IsCut = true;
        // The game has to notice the loss first; a line restored sooner would test nothing.
        Reach(static () => !ZVMultiplayerManager.pIsConnected, 10);
        line.IsCut = false;
        Reach(static () => IsPlaying && Shots.AcceptingSwipes, 45);
        // Looked at before each of ten shots, since something might also come up late.
        for (var i = 0; i < 10; i++)
        {
            Assert.False(IsCovered);
            ShootWhenPossible();
        }
        Assert.True(Errors.Length == 0, Errors);
    }
}
