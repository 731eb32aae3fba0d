/*
 * Tests the base of the screens: who gets the back key, how widgets show, are disabled, found and
 * removed, and how late pictures and changes of language are dealt with. For the back key, Ui
 * makes screens whose buttons write a name into pressed, so the list tells who was pressed and in
 * what order. The exclusive screen is static state of ZVUI, reached through SetExclusive and
 * pCurrentExclusiveUI.
 */
namespace Ostrelle.Game.Tests;

public sealed class ZVUITests : UiTest
{
    private readonly List<string> pressed = [];

    [Fact]
    public void The_back_key_presses_one_button_only()
    {
        Ui("first");
        Ui("second");
        PressBack();
        // Without an exclusive screen the key goes to the one made first.
        Assert.Equal(["first"], pressed);
    }

    [Fact]
    public void An_exclusive_ui_has_the_back_key_alone()
    {
        Ui("below");
        var top = Ui("top");
        ZVUI.SetExclusive(top);
        PressBack();
        Assert.Equal(["top"], pressed);
        Assert.Null(ZVUI.pCurrentExclusiveUI);
        // The first press has ended the exclusive state, so this one goes by the order of making
        // again and reaches the screen below, although top still exists.
        PressBack();
        Assert.Equal(["top", "below"], pressed);
    }

    [Fact]
    public void A_recursive_ui_stays_on_the_stack()
    {
        var ui = Ui("top");
        ui._ShowRecursive = true;
        ZVUI.SetExclusive(ui);
        PressBack();
        Assert.Equal(ui, ZVUI.pCurrentExclusiveUI);
    }

    [Fact]
    public void A_destroyed_ui_on_top_leaves_the_back_key_to_all()
    {
        var gone = Ui("gone");
        Ui("other");
        ZVUI.SetExclusive(gone);
        // Nothing takes the screen off the stack before it is destroyed, so the next press has to
        // cope with a dead entry.
        gone.Object.DestroyNow();
        PressBack();
        Assert.Equal(["other"], pressed);
    }

    [Theory]
    [InlineData(true, true, 1)]
    [InlineData(false, true, 0)]
    [InlineData(true, false, 0)]
    public void A_widget_shows_when_both_it_and_its_ui_do(bool own, bool ui, float alpha)
    {
        var widget = Read<ZVUI>("""<screen is="ZVUI"><label text="x"><ZVWidget/></label></screen>""").FindWidget("label");
        widget.SetVisibility(own);
        widget.pParentUI._Visible = ui;
        Step();
        // Said again after the screen's own flag has taken effect: a widget that is told to show
        // must stay at alpha 0 while its screen is hidden.
        widget.SetVisibility(own);
        Assert.Equal(alpha, widget._Label.Alpha);
    }

    [Fact]
    public void A_widget_is_found_by_its_number_until_it_is_removed()
    {
        var ui = Read<ZVUI>("""<screen is="ZVUI"><label text="x"><ZVWidget/></label></screen>""");
        var widget = ui.FindWidget("label");
        widget.SetIndex(3);
        Assert.Equal(widget, ui.FindWidgetByIndex(3));
        ui.RemoveChild(widget.Object, destroy: true);
        Step();
        Assert.Null(ui.FindWidgetByIndex(3));
        // The variable still holds the object; a destroyed component counts as false.
        Assert.False(widget);
    }

    [Fact]
    public void A_disabled_widget_gets_its_colours_back()
    {
        var widget = Read<ZVUI>("""<screen is="ZVUI"><label text="x" color="#FF0000" alpha="0.5" hit="true"><ZVWidget/></label></screen>""").FindWidget("label");
        widget.SetDisabled(true);
        Assert.False(widget.isEnabled);
        Assert.Equal(widget._DisableColor, widget._Label.Color);
        widget.SetDisabled(false);
        Assert.True(widget.isEnabled);
        // The alpha of 0.5 has to come back with the red, not just the colour.
        Assert.Equal(Color.Parse("#FF0000").WithAlpha(0.5f), widget._Label.Color);
    }

    /// <summary>Rows are used again while their pictures are still on the way.</summary>
    [Fact]
    public void Only_the_picture_asked_for_last_counts()
    {
        ResourceManager.Init();
        // The first picture needs 8 frames and the second 2, so the outdated one arrives last,
        // well within the 20 steps below.
        Transfer.Script = static request => request.Address.EndsWith("late.png") ? PictureOf(width: 1, frames: 8) : PictureOf(width: 2, frames: 2);
        var widget = Read<ZVUI>("""<screen is="ZVUI"><texture><ZVWidget/></texture></screen>""").FindWidget("texture");
        widget.SetTexture("http://x/late.png");
        widget.SetTexture("http://x/last.png");
        Step(20);
        Assert.Equal(2, widget._Texture.Texture!.Width);
    }

    [Fact]
    public void Korean_texts_get_their_fonts_and_give_them_back()
    {
        Localization.Read("KEY,English,한국어,日本語\na,a,b,c");
        ResourceManager.Init();
        Step(5);
        ResourceManager.Load("fonts.gpak");
        Step(5);
        var ui = Read<ZVUI>("""<screen is="ZVUI"><label text="x"/></screen>""");
        var label = ui.GetInChildren<Label>();
        label.Font = ResourceManager.LoadAssetFromBundle<Font>("fonts.gpak/ProximaItalic");
        // One label goes through all three languages in turn. Japanese meets a font that has been
        // replaced already, and English must still bring back the one the label had at first.
        foreach (var (language, font) in new[] { ("한국어", "AgencyFBItalic"), ("日本語", "AgencyFBItalic"), ("English", "ProximaItalic") })
        {
            Localization.Language = language;
            Step();
            Assert.Equal(font, label.Font!.Name);
        }
    }

    private static TransferReply PictureOf(int width, int frames) =>
        new(Picture.EncodePng(new Texture(width, 1, new byte[width * 4])), Frames: frames);

    /// <summary>
    /// The button is added and assigned in the author callback, so the screen has it before Make
    /// wakes the tree.
    /// </summary>
    private ZVUI Ui(string name) => Make<ZVUI>(ui =>
    {
        var button = new SceneObject("Back", ui.Object, widget: true).Add<Button>();
        button.Clicked.Add(_ => pressed.Add(name));
        ui._BackButton = button;
    });
}
