/*
 * Drives three small pieces of the interface: a selection panel with its button, a trivia picker
 * and a terms panel. Widgets come from an inline template where child ids have to be bound, and
 * from Make where setting fields is enough. Clicks are sent straight to the objects as messages,
 * so no pointer takes part, and frames have to be stepped before their effects are read.
 */
namespace Ostrelle.Game.Tests;

public sealed class SmallPanelTests : UiTest
{
    [Fact]
    public void A_choice_of_a_long_list_is_shown_on_its_button()
    {
        var panel = Read<LongSelectionPanel>("""
            <box is="LongSelectionPanel"><label id="label" size="200,50" active="false"/><grid id="grid" cell="200,50"/></box>
            """);
        var button = Make<LongSelectionButton>(b => (b.label, b.options, b.longSelectionPanel) = (b.Object.Add<Label>(), "A\nB", panel));
        Step();
        button.Object.Send("OnClick");
        StepSeconds(0.2f);
        Assert.Equal(["A", "B"], panel.grid.GetAllInChildren<Label>().Select(l => l.Text));
        // The assertion above has fixed the order, so child 1 is B. Choosing it must fill the
        // button, empty the grid and close the panel.
        panel.grid.Object.Children[1].Send("OnClick");
        StepSeconds(0.2f);
        Assert.Equal(("B", "B", 0, false), (button.selection, button.label.Text, panel.grid.Object.Children.Count, panel.Object.Active));
    }

    [Theory]
    [InlineData(0, "TIP:", "tip")]
    [InlineData(1, "FACT:", "fact")]
    public void Trivia_can_be_forced(int index, string type, string text) =>
        Assert.Equal(new Trivia(type, text), Make<TriviaManager>(t => (t.tipArray, t.factArray, t.forcedIndex) = (["tip"], ["fact"], index)).GetTrivia());

    [Fact]
    public void Without_any_trivia_there_is_none()
    {
        Assert.Equal(default, Make<TriviaManager>().GetTrivia());
        // Index 9 lies far beyond the only tip, and that tip still has to come out.
        Assert.Equal("tip", Make<TriviaManager>(t => (t.tipArray, t.forcedIndex) = (["tip"], 9)).GetTrivia().text);
    }

    [Fact]
    public void Terms_are_agreed_to_once_and_links_lead_to_the_site()
    {
        var agreed = 0;
        GameDataConfig.Use("WebSite:https://ostrelle.example");
        var panel = Read<EulaPanel>("""
            <screen is="EulaPanel">
              <button id="agreeButton"/><button id="cancelButton"/><label id="tosLink"/><label id="competitionLink"/><label id="privacyLink"/>
            </screen>
            """);
        panel.ShowEula(true, () => agreed++);
        StepSeconds(0.1f);
        panel.privacyLink.Object.Send("OnClick");
        StepSeconds(0.2f);
        // The address begins with the WebSite value, which therefore has to be in use before the
        // click.
        Assert.Equal(["https://ostrelle.example/tizo/privacy-policy/"], Application.Host.Opened);
        panel.agreeButton.Send("OnClick");
        StepSeconds(0.2f);
        Assert.Equal((1, false, false), (agreed, panel.Object.Active, panel.agreeButton.ActiveSelf));
    }
}
