/*
 * Tests the choice of a language, by the player in the panel and by the device at the start. The
 * languages come from the header row of the table given to Localization.Read, so each test reads
 * its own table first. The order of its columns decides the order of the buttons, apart from the
 * player's own language.
 */
namespace Ostrelle.Game.Tests;

public sealed class LanguageTests : ShippedScreenTest
{
    [Theory]
    [InlineData("Deutsch", "Deutsch English 한국어")]
    [InlineData("english", "English Deutsch 한국어")]
    [InlineData("Klingon", "English Deutsch 한국어")]
    public void The_players_language_comes_first(string own, string expected)
    {
        var panel = Open(own);
        Assert.Equal(expected, string.Join(' ', panel.GetAllInChildren<LanguageButton>().Select(b => b.label.Text)));
    }

    [Fact]
    public void A_tap_switches_the_language_and_ticks_it()
    {
        var panel = Open("English");
        var changes = 0;
        panel.OnLanguageChanged = () => changes++;
        var buttons = panel.GetAllInChildren<LanguageButton>();
        Assert.Equal([true, false, false], buttons.Select(b => b._Toggle.Value));
        // The second button is Deutsch. The list keeps its order after the tap, so the same
        // buttons can be read again and only the tick has moved.
        buttons[1].Object.Send("OnClick");
        Assert.Equal(("Deutsch", 1), (UserData.pInstance.Language, changes));
        Assert.Equal([false, true, false], buttons.Select(b => b._Toggle.Value));
    }

    [Theory]
    [InlineData("Croatian", "Serbian")]
    [InlineData("Serbian (Latin)", "Serbian")]
    [InlineData("French", "English")]
    public void The_devices_language_chooses_the_first(string device, string expected)
    {
        Localization.Read("KEY,Deutsch,Serbian,English\na,a,b,c");
        Device.Language = device;
        LanguageSet.SetLanguage();
        Assert.Equal(expected, Localization.Language);
    }

    private LanguageSelectPanel Open(string own)
    {
        // The table and the player's language must be set before the panel opens, since the
        // buttons are built from them.
        Localization.Read("KEY,English,Deutsch,한국어\nlanguage,Language,Sprache,언어");
        UserData.pInstance.Language = own;
        GuiManager.Open<LanguageSelectPanel>(LanguageSelectPanel.TemplatePath);
        var panel = WaitFor<LanguageSelectPanel>();
        Step(2);
        return panel;
    }
}
