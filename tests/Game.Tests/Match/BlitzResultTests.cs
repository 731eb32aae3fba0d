/*
 * Shows the result of a timed match with a given score and reads the praise two seconds later: 600
 * earns none, 601 does, and a record is praised even at 20.
 */
namespace Ostrelle.Game.Tests;

public sealed class BlitzResultTests : ShippedScreenTest
{
    [Theory]
    [InlineData(600, false, null)]
    [InlineData(601, false, "Great play!")]
    [InlineData(20, true, "New record!")]
    public void A_good_match_against_the_clock_is_praised_also_without_a_record(int score, bool isRecord, string praise)
    {
        GuiManager.Open<BlitzPreMatchPanel>("blitz.gpak/Panel - BlitzPreMatch", panel => panel.ShowResult(new MatchScoreRecord { _score = score }, isRecord));
        var screen = WaitFor<BlitzPreMatchPanel>();
        StepSeconds(2);
        Assert.Equal(praise, screen._Praise.ActiveSelf ? screen._PraiseText.Text : null);
    }
}
