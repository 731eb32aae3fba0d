using Ostrelle.Shared;

namespace Ostrelle.Game.Tests;

public sealed class PlayerNameTests
{
    [Theory]
    [InlineData("\u200b\u200b\u2060", "")]
    [InlineData("\u2800 \u3164", "")]
    [InlineData("\ufe0f\u034f", "")]
    [InlineData("\u0645\u06cc\u200c\u0631\u0648\u0645", "\u0645\u06cc\u200c\u0631\u0648\u0645")] // Persian, with a break that has no width
    [InlineData("\U0001F469\u200d\U0001F680", "\U0001F469\u200d\U0001F680")] // one emoji of two
    [InlineData(" Zoë \n", "Zoë")]
    public void A_name_in_which_nothing_can_be_seen_is_none(string name, string shown) => Assert.Equal(shown, PlayerName.Shorten(name));
}
