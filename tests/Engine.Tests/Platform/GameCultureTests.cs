/*
 * Checks that GameCulture.Install gives numbers and dates one form on all threads, while the
 * player's language comes from the UI culture or, without one, from the environment.
 */
using System.Globalization;

namespace Ostrelle.Engine.Tests;

public sealed class GameCultureTests
{
    [Fact]
    public async Task Numbers_and_dates_read_alike_on_every_thread()
    {
        // German would write 05.03.2020 and 1.234.567, so a thread that kept the system's culture
        // would show.
        CultureInfo.CurrentCulture = CultureInfo.GetCultureInfo("de-DE");
        GameCulture.Install();
        var moment = new DateTime(2020, 3, 5, 14, 7, 9);
        Assert.Equal("3/5/2020 2:07:09 PM 1,234,567 0.5", await Task.Run(() => $"{moment} {1234567:N0} {0.5}"));
        Assert.Equal("3/5/2020 2:07 PM", moment.ToString("g"));
        // Newer language tables put a narrow no-break space before AM and PM.
        Assert.DoesNotContain('\u202f', moment.ToString("F"));
    }

    [Fact]
    public void The_language_is_that_of_the_systems_windows_not_of_its_numbers()
    {
        (CultureInfo.CurrentUICulture, CultureInfo.CurrentCulture) = (CultureInfo.GetCultureInfo("fr-FR"), CultureInfo.GetCultureInfo("de-DE"));
        GameCulture.Install();
        Assert.Equal(("fr-FR", "fr"), (GameCulture.Display.Name, GameCulture.Code));
    }

    /// <summary>
    /// LC_ALL goes before LC_MESSAGES and that before LANG; an empty one is passed over. Region,
    /// encoding and what follows the @ are cut off, so de_AT@euro gives de.
    /// </summary>
    [Theory]
    [InlineData("de_DE.UTF-8", "en_US.UTF-8", "", "de")]
    [InlineData("", "de_AT@euro", "en_US.UTF-8", "de")]
    [InlineData("", "", "de", "de")]
    [InlineData("", "", "", "")]
    public void Without_tables_of_languages_the_environment_names_the_players(string all, string messages, string language, string expected)
    {
        (string Name, string Value)[] variables = [("LC_ALL", all), ("LC_MESSAGES", messages), ("LANG", language)];
        var before = Array.ConvertAll(variables, static variable => Environment.GetEnvironmentVariable(variable.Name));
        foreach (var (name, value) in variables) Environment.SetEnvironmentVariable(name, value);
        // The invariant culture is what a system without language tables reports.
        CultureInfo.CurrentUICulture = CultureInfo.InvariantCulture;
        GameCulture.Install();
        Assert.Equal(expected, GameCulture.Code);
        // A variable that was not set before has null here, which removes it again.
        for (var i = 0; i < variables.Length; i++) Environment.SetEnvironmentVariable(variables[i].Name, before[i]);
    }
}
