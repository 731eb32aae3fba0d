/*
 * Checks how typed settings are read from a table of "name:value" texts, and when the caller's
 * default is returned instead.
 */
namespace Ostrelle.Game.Tests;

public class GameDataConfigTests : GameTest
{
    [Fact]
    public void Settings_come_from_the_table_or_else_from_the_caller()
    {
        Assert.Equal(7, GameDataConfig.GetInt("InitialGold", 7));
        Assert.Contains(Logged, l => l.Kind == LogKind.Warning && l.Text.Contains("\"InitialGold\" is not found. Returning default"));

        // An entry is split at its first colon, so "Page" keeps the colons of its address. "Bare"
        // has none and counts as present but empty.
        GameDataConfig.Use("InitialGold:12", "Wait:0.5", "Page:https://example.org:80/a", "Empty:", "Bare", "Parts:1,2,3", "Shares:0.5,2", "Switches:true,False", "On:true", "Odd:x1");
        Logged.Clear();
        Assert.Equal(12, GameDataConfig.GetInt("InitialGold", 7));
        Assert.Equal(0.5f, GameDataConfig.GetFloat("Wait", 1));
        Assert.Equal("https://example.org:80/a", GameDataConfig.GetString("Page", ""));
        Assert.Equal("", GameDataConfig.GetString("Empty", "x"));
        Assert.Equal("", GameDataConfig.GetString("Bare", "x"));
        // Empty text is a valid string but no number, so here the default is returned, without a
        // warning.
        Assert.Equal(3, GameDataConfig.GetInt("Empty", 3));
        Assert.Equal([1, 2, 3], GameDataConfig.GetIntArray("Parts", []));
        Assert.Equal([4], GameDataConfig.GetIntArray("Empty", [4]));
        Assert.Equal([0.5f, 2], GameDataConfig.GetFloatArray("Shares", []));
        Assert.Equal([true, false], GameDataConfig.GetBoolArray("Switches", []));
        Assert.True(GameDataConfig.GetBool("On", false));
        Assert.Empty(Logged);
        // Read after the check for an empty log, which thus says nothing about text that isn't a
        // number.
        Assert.Equal(9, GameDataConfig.GetInt("Odd", 9));
    }

    [Fact]
    public void Numbers_read_the_same_on_a_device_that_writes_decimal_commas()
    {
        var culture = System.Globalization.CultureInfo.CurrentCulture;
        // German uses the point to group digits, so reading "0.5" by this culture would give 5.
        System.Globalization.CultureInfo.CurrentCulture = new("de-DE");
        try
        {
            GameDataConfig.Use("Wait:0.5");
            Assert.Equal(0.5f, GameDataConfig.GetFloat("Wait", 1));
        }
        finally
        {
            // Restored even if the check fails, so that later tests on this thread don't inherit
            // it.
            System.Globalization.CultureInfo.CurrentCulture = culture;
        }
    }
}
