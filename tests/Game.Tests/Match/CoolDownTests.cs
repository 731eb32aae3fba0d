/*
 * Checks that a 15-minute cooldown still runs when read at once and is over 901 seconds later,
 * even if it began with the clock 365 days ahead.
 */
namespace Ostrelle.Game.Tests;

public sealed class CoolDownTests : EconomyTest
{
    /// <summary>Also when the clock ran ahead as it began.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(365)]
    public void A_side_game_is_free_again_after_its_time(int daysAhead)
    {
        var time = new CoolDown("FreeKeyTimer", static () => TimeSpan.FromMinutes(15));
        Wait(daysAhead * 86400);
        time.Begin();
        Wait(-daysAhead * 86400);
        time.Read();
        Assert.True(time.IsRunning);
        Wait(901);
        time.Read();
        Assert.False(time.IsRunning);
    }
}
