/*
 * The life of a GuiPanel is tested here: showing, hiding, the events on the way, the exclusive
 * panels and the touches that arrive while a panel comes or goes. Panel builds a PanelProbe from
 * markup, Listen makes it write its events and hooks to the heard list, and Heard hands over that
 * list and empties it. GuiPanel also keeps static state, such as activePanels, lastPanel and
 * _ExclusiveCount, which several tests read directly. Times matter: the usual fades last 0.2
 * seconds, and the steps are chosen to end within or after them.
 */
namespace Ostrelle.Game.Tests;

public sealed class GuiPanelTests : UiTest
{
    /// <summary>
    /// Group 1 is played on show and group 2 on hide. A step of 0.3 seconds is past the end of
    /// either.
    /// </summary>
    private const string Tweens = """<fade group="1" from="0" to="1" time="0.2"/><fade group="2" from="1" to="0" time="0.2"/>""";

    private readonly List<string> heard = [];

    [Fact]
    public void A_panel_starts_hidden_unless_its_template_shows_it()
    {
        var hidden = Panel();
        var shown = Panel("""isShown="true" """);
        Assert.False(hidden.Object.Active);
        Assert.True(shown.Object.Active);
        Assert.Equal([shown], GuiPanel.activePanels);
    }

    [Fact]
    public void Events_come_in_their_order()
    {
        var panel = Listen(Panel(content: Tweens));
        panel.Show(false);
        // Without animation the end comes before the beginning: DidShow is raised before Show, and
        // likewise DidHide before Hide below. With animation Show comes at once and the rest when
        // the tweens are over.
        Assert.Equal(["DidShow", "Show", "AnimIn"], Heard());
        panel.Hide(true);
        Assert.Equal(["Hide"], Heard());
        StepSeconds(0.3f);
        Assert.Equal(["DidHide", "TweenOut", "AnimOut"], Heard());
        panel.Show(true);
        Assert.Equal(["Show"], Heard());
        StepSeconds(0.3f);
        Assert.Equal(["DidShow", "TweenIn", "AnimIn"], Heard());
        panel.Hide(false);
        Assert.Equal(["TweenOut", "DidHide", "Hide", "AnimOut"], Heard());
    }

    [Fact]
    public void Tweens_and_clips_are_both_waited_for()
    {
        var panel = Panel(content: Tweens + """<clips><clip name="In" cat="In" pos="0,9>0,0 0.5"/><clip name="Out" cat="Out" pos="0,0>0,9 0.5"/></clips>""");
        panel.Show(false);
        panel.Object.SetActive(true);
        panel.Hide(false);
        panel.Object.SetActive(true);
        Listen(panel).Show(true);
        // After 0.3 seconds the fade of 0.2 is over but the clip of 0.5 is not, so DidShow has to
        // wait. At 0.6 both are done, and TweenIn is heard a second time.
        StepSeconds(0.3f);
        Assert.Equal(["Show", "TweenIn"], Heard());
        StepSeconds(0.3f);
        Assert.Equal(["DidShow", "AnimIn", "TweenIn"], Heard());
    }

    /// <summary>The end of the old hide used to take away the panel that had just come back.</summary>
    [Fact]
    public void A_show_ends_the_hide_that_is_still_running()
    {
        var panel = Panel("""_DestroyOnHide="true" """, Tweens);
        panel.Show(false);
        panel.Hide(true);
        // Five frames are well within the fade of 0.2 seconds, so the hide is still running when
        // the show comes.
        Step(5);
        Listen(panel).Show(true);
        // The show first finishes the old hide, events included, and then begins. Although the
        // panel is to be destroyed on hiding, it has to survive this.
        Assert.Equal(["TweenOut", "DidHide", "Show"], Heard());
        StepSeconds(1);
        Assert.Equal(["DidShow", "TweenIn", "AnimIn"], Heard());
        Assert.True(panel.Object.Active);
        Assert.Equal(1, panel.Get<Panel>().Alpha);
    }

    [Fact]
    public void Exclusive_panels_give_back_just_what_they_took()
    {
        var (a, b) = (Panel(Exclusive), Panel(Exclusive));
        a.Show(true);
        // A panel that is only made and never shown must not be counted.
        Panel(Exclusive);
        Assert.Equal(1, GuiPanel._ExclusiveCount);
        b.Show(true);
        b.Hide(true);
        // The second hide gives nothing back, as b took only one. The count goes 1, 2, 1 and stays
        // at 1.
        b.Hide(true);
        Assert.Equal((1, a), (GuiPanel._ExclusiveCount, ZVUI.pCurrentExclusiveUI));
        a.Show(true);
        a.Hide(true);
        // The second show of a brought the count to 2 and its one hide takes one off, which leaves
        // 1, while no panel is the current one any more.
        Assert.Equal((1, null), (GuiPanel._ExclusiveCount, ZVUI.pCurrentExclusiveUI));
    }

    /// <summary>A scene that went with an exclusive panel open used to hold back popups for the rest of the run.</summary>
    [Fact]
    public void A_destroyed_panel_leaves_nothing_behind()
    {
        var panel = Panel(Exclusive);
        panel.Show(true);
        // The panel goes without a hide, so its destruction alone has to clear the static state.
        panel.Object.DestroyNow();
        Assert.Equal(0, GuiPanel._ExclusiveCount);
        Assert.Empty(GuiPanel.activePanels);
        Assert.False(GuiPanel.lastPanel);
    }

    [Fact]
    public void A_panel_is_destroyed_once_it_has_hidden()
    {
        var panel = Panel("""_DestroyOnHide="true" """, Tweens);
        panel.Show(true);
        StepSeconds(0.3f);
        panel.Hide(true);
        Step();
        // One frame after the hide the fade is still running, and the panel has to live until it
        // ends.
        Assert.True(panel);
        StepSeconds(0.3f);
        Assert.False(panel);
    }

    [Fact]
    public void A_hiding_panel_takes_no_touches()
    {
        var clicks = 0;
        var panel = Panel(content: Tweens + """<button size="200,200"/>""");
        panel.GetInChildren<Button>(includeInactive: true)!.Clicked.Add(_ => clicks++);
        panel.Show(true);
        StepSeconds(0.4f);
        Pointer.Tap(new Vector2(432, 768));
        Step(3);
        panel.Hide(true);
        // This tap falls into the fade out, when the button can still be seen but must not answer.
        Pointer.Tap(new Vector2(432, 768));
        Step(3);
        Assert.Equal(1, clicks);
    }

    [Theory]
    [InlineData(10)]
    [InlineData(30)]
    [InlineData(60)]
    public void A_double_click_opens_one_screen(int framesASecond)
    {
        var (opened, pressed) = (0, 0);
        var opener = Read<Button>("""<button size="200,200"/>""");
        var panel = Panel(content: Tweens + """<sprite size="900,1600" hit="true"/><button size="200,200"/>""");
        opener.Clicked.Add(_ => (opened, _) = (opened + 1, Open()));
        panel.GetInChildren<Button>(includeInactive: true).Clicked.Add(_ => pressed++);
        Pointer.Tap(new Vector2(432, 768)).Tap(new Vector2(432, 768));
        // Four frames are 0.4 seconds at 10 frames a second and less than 0.07 at 60. At each rate
        // the second tap must neither open the panel again nor press the button that has just
        // appeared in the same place.
        Step(4, 1f / framesASecond);
        Assert.Equal((1, 0), (opened, pressed));
        StepSeconds(0.4f);
        Pointer.Tap(new Vector2(432, 768));
        Step(3);
        Assert.Equal((1, 1), (opened, pressed));

        bool Open()
        {
            panel.Show(true);
            return true;
        }
    }

    /// <summary>The second click on "Buy" used to begin whatever lay below the popup.</summary>
    [Fact]
    public void A_double_click_closes_a_popup_and_nothing_else()
    {
        var below = 0;
        Read<Button>("""<button size="200,200"/>""").Clicked.Add(_ => below++);
        var popup = Panel(Exclusive, Tweens + """<button size="200,200"/>""");
        popup.GetInChildren<Button>(includeInactive: true).Clicked.Add(_ => popup.Hide(true));
        popup.Show(true);
        StepSeconds(0.5f);
        // The first tap hides the popup. The second must not fall through to the button below,
        // which works again half a second later.
        Pointer.Tap(new Vector2(432, 768)).Tap(new Vector2(432, 768));
        StepSeconds(0.5f);
        Assert.Equal((false, 0), (popup.Object.Active, below));
        Pointer.Tap(new Vector2(432, 768));
        Step(3);
        Assert.Equal(1, below);
    }

    /// <summary>Who goes on clicking where he has bought something used to buy what lay behind the popup.</summary>
    [Theory]
    [InlineData(15)]
    [InlineData(60)]
    public void What_costs_something_waits_after_a_popup(int framesASecond)
    {
        var (free, paid) = (0, 0);
        Read<Button>("""<button size="200,200" pos="0,500"/>""").Clicked.Add(_ => free++);
        // It is 600 high and so reaches from 468 to 1068 on the screen. Both the place of the
        // popup's button, 768, and 568 are on it, while the free button is at 1268.
        Read<Button>("""<button size="200,600" costs="true"/>""").Clicked.Add(_ => paid++);
        var popup = Panel(Exclusive, Tweens + """<button size="200,200"/>""");
        popup.GetInChildren<Button>(includeInactive: true).Clicked.Add(_ => popup.Hide(true));
        popup.Show(true);
        StepSeconds(0.5f);

        // He clicks on where the popup's button was.
        for (var time = 0f; time < 2; time += 0.2f) Press(new Vector2(432, 768));
        Assert.Equal((false, 0), (popup.Object.Active, paid));
        // What is free answers at once. The first press on the paid button after that, though in
        // another place, still buys nothing; the next one does.
        Press(new Vector2(432, 1268));
        Press(new Vector2(432, 568));
        Assert.Equal((1, 0), (free, paid));
        Press(new Vector2(432, 568));
        Assert.Equal(1, paid);

        void Press(Vector2 place)
        {
            Pointer.Tap(place);
            // Each press takes 0.2 seconds whatever the frame rate: 3 frames at 15 a second, 12 at
            // 60.
            Step(framesASecond / 5, 1f / framesASecond);
        }
    }

    /// <summary>A slow double click on a booster used to open its prices and buy one; who means the price has it at once.</summary>
    [Theory]
    [InlineData(0.3f, 0, 0)]
    [InlineData(0.45f, 0, 0)]
    [InlineData(0.45f, 60, 1)]
    [InlineData(0.6f, 0, 1)]
    public void The_second_half_of_a_double_click_buys_nothing(float pause, float way, int expected)
    {
        var paid = 0;
        var tile = Read<Button>("""<button size="200,200" costs="true"/>""");
        var popup = Panel(Exclusive, Tweens + """<button size="200,200" costs="true"/>""");
        popup.GetInChildren<Button>(includeInactive: true).Clicked.Add(_ => paid++);
        tile.Clicked.Add(_ => popup.Show(true));
        Pointer.Tap(new Vector2(432, 768));
        StepSeconds(pause);
        Pointer.Tap(new Vector2(432 + way, 768));
        Step(3);
        Assert.Equal(expected, paid);
    }

    [Fact]
    public void The_last_panel_gives_way_to_the_one_below()
    {
        var (a, b) = (Panel(), Panel());
        a.Show(true);
        b.Show(true);
        GuiPanel.HideLastPanel(false);
        // Hiding b, the last one shown, makes a the last panel again; with a gone there is none.
        Assert.Equal(a, GuiPanel.lastPanel);
        GuiPanel.HideLastPanel(false);
        Assert.Null(GuiPanel.lastPanel);
    }

    [Fact]
    public void A_fade_calls_back_only_if_anything_changed()
    {
        var panel = Panel();
        panel.Show(false);
        // The panel is at 1 already, so there is nothing to fade and "still" must never be heard.
        panel.Fade(1, 1, 0.1f, 0, () => heard.Add("still"));
        StepSeconds(0.2f);
        panel.Fade(0.5f, 0.1f, 0.1f, () => heard.Add("faded"));
        StepSeconds(0.15f);
        // The wait and the fade take 0.1 seconds each. After 0.15 the way from 1 to 0.5 is about
        // half done, near 0.75; after 0.25 it is over and the callback has run.
        Assert.InRange(panel.Get<Panel>().Alpha, 0.55f, 0.95f);
        StepSeconds(0.1f);
        Assert.Equal(["faded"], heard);
    }

    [Theory]
    [InlineData("", """<fade group="1"/>""", "no out tweens")]
    [InlineData("""_CanSetToExclusive="true" """, "", "needs a _BackButton")]
    [InlineData("""_CanSetToExclusive="true" isShown="true" _BackButton="#Back" """, "", "shown from the start")]
    [InlineData("", """<clips><clip name="Appear" cat="In"/></clips>""", "has to be called 'In'")]
    [InlineData("""_DestroyOnHide="true" """, Tweens + """<clips><clip name="Out" cat="Out"/></clips>""", "cut off")]
    public void A_template_hears_what_would_go_wrong(string attributes, string content, string expected)
    {
        var template = TemplateLoader.Load($"""<screen is="GuiPanel" {attributes}>{content}<button name="Back"/></screen>""", "test", static (_, _) => null, new TemplateLibrary());
        // Single also demands that nothing else is reported: each template has just one mistake.
        Assert.Contains(expected, Assert.Single(template.Messages).Text);
    }

    /// <summary>
    /// "#Back" refers to the button that Panel puts at the end of each template, so this only works
    /// together with it.
    /// </summary>
    private const string Exclusive = """_CanSetToExclusive="true" _BackButton="#Back" """;

    private PanelProbe Panel(string attributes = "", string content = "") =>
        Read<PanelProbe>($"""<screen is="PanelProbe" {attributes}>{content}<button name="Back"/></screen>""");

    /// <summary>
    /// Call it after the steps whose events don't matter, since only what happens from here on is
    /// written down.
    /// </summary>
    private PanelProbe Listen(PanelProbe panel)
    {
        panel.OnShow.Add(() => heard.Add("Show"));
        panel.OnHide.Add(() => heard.Add("Hide"));
        panel.OnDidShow.Add(_ => heard.Add("DidShow"));
        panel.OnDidHide.Add(_ => heard.Add("DidHide"));
        panel.OnTweenInComplete.Add(() => heard.Add("TweenIn"));
        panel.OnTweenOutComplete.Add(() => heard.Add("TweenOut"));
        panel.Hook = heard.Add;
        return panel;
    }

    private List<string> Heard()
    {
        // The copy is needed because the list itself is emptied for the next comparison.
        List<string> all = [.. heard];
        heard.Clear();
        return all;
    }
}

/// <summary>A panel that tells when its hooks run.</summary>
public sealed class PanelProbe : GuiPanel
{
    /// <summary>
    /// It does nothing until Listen sets it, so the hooks may run on a panel nobody listens to.
    /// </summary>
    public Action<string> Hook = static _ => { };

    protected override void OnAnimInComplete() => Hook("AnimIn");

    protected override void OnAnimOutComplete() => Hook("AnimOut");
}
