/*
 * These tests cover the look and the click limit of GuiButton and the way GuiRadioButton keeps one
 * button of a group on. The first drives a button both by OnPress messages, for the colour, and by
 * real taps, for the clicks. The second sends only messages, through Press, and reads the toggles
 * back.
 */
namespace Ostrelle.Game.Tests;

public sealed class ButtonTests : UiTest
{
    [Fact]
    public void A_button_darkens_while_it_is_down_and_may_take_one_click_only()
    {
        var clicks = 0;
        var button = Read<GuiButton>("""<sprite is="GuiButton" size="100,100" color="#FF0000" fireOnce="true"/>""");
        button.OnClicked.Add(_ => clicks++);
        button.Object.Send("OnPress", true);
        Assert.Equal(button.spriteDownColorTint, button.sprite.Color);
        button.Object.Send("OnPress", false);
        Assert.Equal(Color.Parse("#FF0000"), button.sprite.Color);
        // Both taps land on the button, but fireOnce lets only the first through until
        // ResetInteractivity is called.
        Pointer.Tap(new Vector2(432, 768)).Tap(new Vector2(432, 768));
        Step(5);
        Assert.Equal(1, clicks);
        button.ResetInteractivity();
        Pointer.Tap(new Vector2(432, 768));
        Step(3);
        Assert.Equal(2, clicks);
    }

    [Fact]
    public void One_radio_button_of_a_group_is_on()
    {
        var atlas = Bundle.Open(Path.Combine(ShippedData.Files, Bundle.SharedName), out _)!.Get<AtlasSprite>("dot")!;
        var tabs = Read<Panel>("""
            <panel name="Tabs">
              <sprite is="GuiButton" toggleSpriteName="dot-on"><GuiRadioButton radioGroup="2" isDefault="true"/></sprite>
              <sprite is="GuiButton" toggleSpriteName="dot-on"><GuiRadioButton radioGroup="2"/></sprite>
              <sprite is="GuiButton" toggleSpriteName="dot-on"><GuiRadioButton radioGroup="3"/></sprite>
            </panel>
            """, sprite => sprite.Sprite = atlas);
        var buttons = tabs.GetAllInChildren<GuiButton>();
        Press(buttons[1]);
        Assert.Equal((false, true, false), (buttons[0].isToggled, buttons[1].isToggled, buttons[2].isToggled));
        // The button that is on can't be hit again; it gets its collider back when another takes
        // over. Press doesn't mind, as it sends messages past the collider.
        Assert.False(buttons[1].Get<Collider>()!.Enabled);
        Press(buttons[0]);
        Assert.True(buttons[1].Get<Collider>()!.Enabled);
        Press(buttons[1]);
        // A group goes by its parent's name and its number, here "Tabs" and 2. The reset turns the
        // default button on again.
        GuiRadioGroupController.ResetGroupByName("Tabs2");
        Assert.Equal((true, "dot-on"), (buttons[0].isToggled, buttons[0].sprite.SpriteName));
        Assert.Empty(Logged);
    }

    private static void Press(GuiButton button)
    {
        button.Object.Send("OnPress", true);
        button.Object.Send("OnPress", false);
    }
}
