/*
 * The shared popup is shown with different texts, and HeightWith measures the card around the
 * message after each. All calls use the same popup, so a height left over from an earlier text
 * would be noticed.
 */
namespace Ostrelle.Game.Tests;

public sealed class CardBodyTests : ShippedScreenTest
{
    /// <summary>One sentence used to stand in a card made for six lines.</summary>
    [Fact]
    public void A_card_is_as_high_as_what_it_says()
    {
        var popup = Shared<PopupPanel>("Popup");
        var sentence = HeightWith(popup, "Title", "One sentence.");
        var story = HeightWith(popup, "Title", string.Join(' ', Enumerable.Repeat("And then one more.", 10)));
        Assert.True(story > sentence + 60, $"{story} for many lines, {sentence} for one");
        Assert.True(HeightWith(popup, "", "One sentence.") < sentence);
        // After the long story and the missing title the card must shrink and grow back to exactly
        // its first height.
        Assert.Equal(sentence, HeightWith(popup, "Title", "One sentence."));
    }

    private float HeightWith(PopupPanel popup, string title, string message)
    {
        popup.ShowPanel(new PopupData { title = title, message = message, showOk = true }, localize: false);
        StepSeconds(0.5f);
        var card = (WidgetTransform)popup._Message.Area.Parent;
        // The button has to stay inside the card, above its lower edge.
        Assert.True(((WidgetTransform)popup.btnOkay.Transform).WorldBounds.Min.Y > card.WorldBounds.Min.Y);
        return card.Size.Y;
    }
}
