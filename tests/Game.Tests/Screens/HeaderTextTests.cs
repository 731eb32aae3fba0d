/*
 * Checks what becomes of header texts that are asked for through the static ShowText, often before
 * the panel that draws them is there. A test makes its request, gets the panel from WaitFor, lets
 * game time pass and then looks at the panel's labels or at the kinds reported to the callback.
 * Requests therefore have to outlive the load of the panel, keep an order among themselves and
 * vanish when they are hidden or their scene goes. The ticker at the top is tested apart, because
 * it runs through tips instead of showing one text.
 */
namespace Ostrelle.Game.Tests;

public sealed class HeaderTextTests : ShippedScreenTest
{
    private readonly List<string> shown = [];

    [Fact]
    public void Texts_wait_for_the_panel_and_tell_when_they_are_over()
    {
        HeaderTextManager.ShowText(HeaderTextManager.MatchResults, "You lose", shown.Add);
        HeaderTextManager.ShowText(HeaderTextManager.TournamentStage, "SemiFinal");
        var headers = WaitFor<HeaderTextManager>();
        // The label doesn't show the name that was passed: "SemiFinal" comes out as "SEMI-FINAL".
        Assert.Equal((true, "SEMI-FINAL"), (headers._Lose.Object.Active, headers._StageTitle._Label.Text));
        Assert.False(headers._WinnerParticles.Active);
        StepSeconds(4);
        // Only the result was asked for with a callback, yet that callback hears of both kinds.
        // The stage was asked for second and still comes first.
        Assert.Equal(["TournamentStage", "MatchResults"], shown);
    }

    /// <summary>Whoever had played a challenge first read that it was a draw.</summary>
    [Fact]
    public void A_match_without_a_winner_says_what_has_come_of_it()
    {
        HeaderTextManager.ShowText(HeaderTextManager.MatchResults, "Now it's your friend's turn!");
        var headers = WaitFor<HeaderTextManager>();
        Assert.Equal((true, "Now it's your friend's turn!"), (headers._Tie.Object.Active, headers._Tie.Text));
    }

    /// <summary>Online matches wait for these calls, also for the second text of a kind.</summary>
    [Fact]
    public void A_text_shows_again()
    {
        HeaderTextManager.ShowText(HeaderTextManager.ExtraTime, "Extra time", shown.Add);
        WaitFor<HeaderTextManager>();
        StepSeconds(3);
        // No callback is passed this time, so the second entry in the list proves that the one
        // from the first call is still kept.
        HeaderTextManager.ShowText(HeaderTextManager.ExtraTime, "More");
        StepSeconds(3);
        Assert.Equal(["ExtraTime", "ExtraTime"], shown);
    }

    [Fact]
    public void A_text_that_was_cut_short_doesnt_go_on_with_the_next_one()
    {
        HeaderTextManager.ShowText(HeaderTextManager.MatchResults, "You lose");
        var headers = WaitFor<HeaderTextManager>();
        StepSeconds(0.5f);
        // Hiding after half a second leaves the result unfinished. The stage text that follows
        // must come without it.
        HeaderTextManager.HideUi();
        StepSeconds(1);
        HeaderTextManager.ShowText(HeaderTextManager.TournamentStage, "SemiFinal");
        StepSeconds(0.2f);
        Assert.Equal((false, true), (headers._MatchResults.Object.Active, headers._StageTitle.Object.Active));
    }

    /// <summary>A change of scene drops the load without a word, and no text ever came again.</summary>
    [Fact]
    public void Texts_that_a_scene_change_drops_never_show()
    {
        HeaderTextManager.ShowText(HeaderTextManager.TournamentStage, "old");
        // The panel for "old" is still being waited for here. The request after the change has to
        // bring a panel of its own.
        ChangeScene();
        HeaderTextManager.ShowText(HeaderTextManager.ExtraTime, "new");
        var headers = WaitFor<HeaderTextManager>();
        Assert.Equal((false, "new"), (headers._StageTitle.Object.Active, headers._ExtraTime._Label.Text));
    }

    /// <summary>With one tip there is no other to take, and the search for one never ended.</summary>
    [Theory]
    [InlineData("yes", "Yes")]
    [InlineData("", "")]
    public void The_ticker_does_with_few_tips(string keys, string text)
    {
        Localization.Read("KEY,English\nyes,Yes");
        GameDataConfig.SetString("CutSceneTickers", keys);
        HeaderTextManager.ShowText(HeaderTextManager.TopTicker, "");
        var headers = WaitFor<HeaderTextManager>();
        // This asks for the tip after the only one, so the call has to return with the same tip.
        // With no tips at all the ticker stays switched off.
        headers.OnTickerShown();
        Assert.Equal((text, text.Length > 0), (headers._TickerText.Text, headers._TopTicker.Object.Active));
    }

    [Fact]
    public void Tips_follow_each_other_without_repeating()
    {
        HeaderTextManager.ShowText(HeaderTextManager.TopTicker, "");
        var headers = WaitFor<HeaderTextManager>();
        for (var i = 0; i < 5; i++)
        {
            var before = headers._TickerText.Text;
            // Each wait is just long enough to reach the next tip, so two equal neighbours would
            // fail.
            StepSeconds(6.05f);
            Assert.NotEqual(before, headers._TickerText.Text);
        }
    }
}
