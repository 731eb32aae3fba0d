/*
 * Runs the restless player through several modes, with and without a connection; the fixed seeds
 * let a failed run be played again just as it was.
 */
namespace Ostrelle.Game.Tests;

public sealed class RestlessPlayerTests : RestlessPlayer
{
    [Theory]
    [InlineData("level", true, 13)]
    [InlineData("level", false, 2)]
    [InlineData("blitz", true, 3)]
    [InlineData("cards", true, 4)]
    [InlineData("cards", false, 5)]
    [InlineData("free kick", true, 6)]
    [InlineData("locker room", false, 11)]
    [InlineData("lessons", true, 19)]
    [InlineData("lessons", true, 192)]
    [InlineData("anywhere", true, 1)]
    public void Never_stands_still_and_loses_nothing(string mode, bool isOnline, int seed) => Play(mode, isOnline, seed);
}
