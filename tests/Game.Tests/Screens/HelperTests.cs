/*
 * Tests small helpers of the user interface one at a time: a label that counts up, a label that is
 * typed out, and the conversion from screen pixels to design units. Each test makes its component
 * on a bare scene, steps the time and reads the label or transform that the component has changed.
 * The expected values depend on the stepped time, so the lengths of the waits belong to the
 * assertions.
 */
namespace Ostrelle.Game.Tests;

public sealed class HelperTests : UiTest
{
    [Theory]
    [InlineData(1000, 2, "", "500", "1000")]
    [InlineData(42, 1, "0000", "21", "[FFFFFF55]00[-]42")]
    [InlineData(7, 0, "", "7", "7")]
    public void A_number_counts_up(int target, float seconds, string format, string halfWay, string end)
    {
        var isDone = 0;
        var counter = Make<CountLabelAnimator>(c => c.countLabel = c.Object.Add<Label>());
        counter.StartCountAnimation(new(target, 0, format), seconds, () => isDone++);
        // A count of zero seconds still needs a moment to run, hence the lower bound of 0.04
        // seconds.
        StepSeconds(Math.Max(seconds / 2, 0.04f));
        // The faded leading zeros end with "[-]", so the last piece of the split is the number
        // itself, and a text without the mark stays whole. The tolerance is a fiftieth of the
        // target: 20 for 1000, but only 0.84 for 42, which therefore must read exactly 21.
        Assert.Equal(int.Parse(halfWay), int.Parse(counter.countLabel.Text.Split("[-]")[^1]), (double)target / 50);
        StepSeconds(seconds / 2 + 0.1f);
        Assert.Equal((end, 1), (counter.countLabel.Text, isDone));
    }

    [Fact]
    public void A_text_is_typed_word_by_word()
    {
        var isDone = 0;
        var printer = Make<UITextPrinter>(p =>
        {
            p.Object.Add<Label>(l => l.Text = "Aim for corners");
            (p._PrintingFormat, p._OnPrintingDone) = (UITextPrinter.PrintingFormat.WORD_BY_WORD, () => isDone++);
        });
        var seen = new List<string>();
        // The first reading is taken before any wait, so the first word has to be there from the
        // start. The fourth shows that the finished text stays.
        for (var i = 0; i < 4; i++)
        {
            seen.Add(printer.Get<Label>().Text);
            StepSeconds(0.32f);
        }
        Assert.Equal(["Aim", "Aim for", "Aim for corners", "Aim for corners"], seen);
        Assert.Equal((1, false), (isDone, printer.Enabled));
    }

    /// <summary>A label forgets its key when its text is changed, so the printer has to remember it.</summary>
    [Fact]
    public void A_text_that_is_being_typed_follows_the_language()
    {
        Localization.Read("KEY,English,Deutsch\ngoal,Goal now,Jetzt Tor");
        var printer = Make<UITextPrinter>(p =>
        {
            p.Object.Add<Label>(l => l.Key = "goal");
            p._PrintingFormat = UITextPrinter.PrintingFormat.WORD_BY_WORD;
        });
        // The language changes while the English words are still coming. The printer has to end
        // with the whole German text, not a mixture.
        Localization.Language = "Deutsch";
        StepSeconds(1);
        Assert.Equal("Jetzt Tor", printer.Get<Label>().Text);
    }

    [Fact]
    public void The_pixels_of_the_screen_are_units_of_the_design()
    {
        (Screen.Width, Screen.Height) = (1080, 1920);
        Make<UIDisplay>(d => d.root = Root);
        Pointer.Press(new Vector2(540, 960));
        Step(2);
        // A screen of 1080 by 1920 pixels is 864 by 1536 units, so a pixel is 0.8 units. The press
        // at (540, 960) is the middle of the screen and becomes zero.
        Assert.Equal((0.8f, 864f, 1536f), (UIDisplay.ScreenAspectRatio, UIDisplay.ScreenWidth, UIDisplay.ScreenHeight));
        Assert.Equal(Vector2.Zero, UIDisplay.GetLastTouchPositionInUISpace());
        var scaled = Make<UiScaler>(s => s._Width = 432);
        Step(3);
        // The scaler fits its width of 432 to the 864 units of the screen, which makes a scale of
        // 2.
        Assert.Equal(new Vector3(2), scaled.transform.LocalScale);

        var inner = new SceneObject("Inner", scaled.Object, widget: true).Transform;
        (scaled.transform.LocalPosition, inner.LocalPosition) = (new Vector3(100, 0, 0), new Vector3(30, 5, 0));
        // The world position counts the parent's scale: 100 + 2 * 30 = 160 and 2 * 5 = 10. The
        // position in UI space adds the plain offsets: 100 + 30 = 130 and 5.
        Assert.Equal((new Vector3(160, 10, 0), new Vector3(130, 5, 0)), (inner.Position, UIDisplay.GetPositionInUISpace(inner)));
    }
}
