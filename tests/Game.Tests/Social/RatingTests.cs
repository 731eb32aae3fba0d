/*
 * Answers the popup that asks for a rating with no and with yes, and checks what is stored to
 * decide when it may ask again.
 */
namespace Ostrelle.Game.Tests;

public sealed class RatingTests : GameTest
{
    private readonly UiRateUs popup;
    private int closed;

    public RatingTests()
    {
        UserData.Load();
        StageManager.CurrentStageMatchInfo = new MatchInfo[7];
        popup = new SceneObject("Rate", widget: true).Add<UiRateUs>();
        popup.OnClose.Add(() => closed++);
        popup.Show(false);
    }

    [Fact]
    public void Who_says_no_is_asked_again_a_day_and_a_level_later()
    {
        popup.OnClickNo();
        // The level kept is the number of stages, seven as set up in the constructor.
        Assert.Equal((1, 7, false), (closed, Preferences.GetInt("RateUsLevelKey"), Preferences.Has("USER_RATING_DONE")));
        // The stored time lies a day ahead, despite its key.
        Assert.Equal(24, (ServerTime.Parse(Preferences.GetText("RateUsShownAt")) - ServerTime.pCurrentTime).TotalHours, 0.1);
    }

    [Fact]
    public void Who_rates_is_not_asked_again_for_this_version()
    {
        popup.OnClickYes();
        // A yes stores the version and hides the popup without raising OnClose.
        Assert.Equal((0, ProductSettings.GetProductVersion()), (closed, Preferences.GetText("USER_RATING_DONE")));
        Assert.False(popup.isShown);
    }
}
