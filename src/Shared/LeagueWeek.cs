namespace Ostrelle.Shared;

/// <summary>Weeks of the leagues begin in the night to Sunday, in universal time.</summary>
public static class LeagueWeek
{
    /// <summary>The number of the day on which the week of a moment began: <see cref="DateOnly.DayNumber"/>.</summary>
    public static int Of(DateTime moment) => DateOnly.FromDateTime(moment).DayNumber - (int)moment.DayOfWeek;
}
