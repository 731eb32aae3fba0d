namespace Ostrelle.Shared;

/// <summary>Weeks of the leagues begin in the night to Sunday, in universal time.</summary>
public static class LeagueWeek
{
    public const int Days = 7;

    /// <summary>The number of the day on which the week of a moment began: <see cref="DateOnly.DayNumber"/>.</summary>
    /// <param name="begun">
    /// The last week that has begun. Behind a clock that is slow for a while it goes on, or it would begin twice; if it is further ahead,
    /// another clock was wrong.
    /// </param>
    public static int Of(DateTime moment, int begun = 0)
    {
        var week = DateOnly.FromDateTime(moment).DayNumber - (int)moment.DayOfWeek;
        return begun > week && begun <= week + Days ? begun : week;
    }
}
