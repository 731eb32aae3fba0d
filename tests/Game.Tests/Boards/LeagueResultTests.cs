namespace Ostrelle.Game.Tests;

public sealed class LeagueResultTests : ShippedScreenTest
{
    /// <summary>In a wide window the league's shield covered the place that the player had reached.</summary>
    [Theory]
    [InlineData(864, 1536)]
    [InlineData(1280, 720)]
    [InlineData(2560, 1080)]
    public void The_place_of_the_week_stands_clear_of_the_shield(int width, int height)
    {
        (Screen.Width, Screen.Height) = (width, height);
        UiLeagueResultsPopup.ShowLeagueResults(new ServerAwards { rewardsType = "None", Zone = "Novice", rank = 17 });
        var result = WaitFor<UiLeagueResultsPopup>()._NoPromotion;
        Step(60);
        Assert.Equal("#17", result._Rank.Text);
        var (rank, shield) = (BoundsOf(result._Rank), BoundsOf(result._CurrentTrophy));
        Assert.True(rank.Min.Y > shield.Max.Y || rank.Max.Y < shield.Min.Y || rank.Min.X > shield.Max.X, $"{rank} {shield}");

        static Bounds BoundsOf(Widget widget) => ((WidgetTransform)widget.Transform).WorldBounds;
    }

    /// <summary>Whoever had won the highest league saw his footballer despair.</summary>
    [Theory]
    [InlineData(1, 1, PositionMode.Home, "league_week_over")]
    [InlineData(1, 4, PositionMode.FailChallenge, "league_week_over")]
    [InlineData(5, 1, PositionMode.PostChallenge, "league_top")]
    [InlineData(5, 4, PositionMode.FailChallenge, "league_week_over")]
    public void None_of_a_leagues_first_three_despairs(int league, int rank, PositionMode mood, string title)
    {
        UiLeagueResultsPopup.ShowLeagueResults(new ServerAwards { rewardsType = "None", Zone = Leagues.Names[league - 1], rank = rank });
        var result = WaitFor<UiLeagueResultsPopup>();
        Assert.Equal((mood, Localization.Get(title)), (result._NoPromotion._Player._Mode, result._Title.Text));
    }

    /// <summary>The best of all were told how much they lacked for the next league, and what they would win there.</summary>
    [Fact]
    public void Nothing_leads_out_of_the_highest_league() => Assert.Null(Leagues.GetWinningsToAdvance(Leagues.Names[^1]));
}
