/*
 * Checks how labels break, shrink and measure their text, and how Localization supplies text and
 * numbers. AddLabel makes the labels, at size 40 and with sides that are either fixed or taken
 * from the text. The tests read ProcessedText, TextSize or Width right after a change, mostly
 * without a frame in between, so a label has to work these out when asked. Expected widths come
 * from measuring other labels and not from fixed numbers, which keeps the tests free of the font's
 * exact measures. The last tests feed small comma-separated tables to Localization, whose state is
 * shared by all labels.
 */
namespace Ostrelle.Engine.Tests;

public sealed class TextTests : WidgetTest
{
    /// <summary>
    /// A width or height of zero stands for a side that takes its size from the text.
    /// </summary>
    private Label AddLabel(string text, float width = 0, float height = 0)
    {
        var label = Add<Label>(default);
        (label.FontSize, label.Text) = (40, text);
        label.Area.SizeRule = new WidgetSize(width > 0 ? new Extent(width) : Extent.Content, height > 0 ? new Extent(height) : Extent.Content);
        return label;
    }

    [Fact]
    public void A_label_wraps_at_blanks_and_grows_in_height()
    {
        var one = AddLabel("Bend the ball round the wall");
        // At 60 percent of the full width the text needs two lines, and the height must double
        // with them.
        var wrapped = AddLabel("Bend the ball round the wall", one.Width * 0.6f);
        Assert.Equal("Bend the ball\nround the wall", wrapped.ProcessedText);
        Assert.Equal(one.Height * 2, wrapped.Height, 1f);

        wrapped.Text = "[FFAA00]Bend[-] the ball\nround";
        // The codes stay in the processed text but don't count as width, so the break is where it
        // would be without them.
        Assert.Equal("[FFAA00]Bend[-] the ball\nround", wrapped.ProcessedText);
        wrapped.Text = "Bend it round the tall wall once more, now";
        Assert.Equal("Bend it round\nthe tall wall\nonce more, now", wrapped.ProcessedText);
        wrapped.Align = TextAlign.Left;
        // Lines that begin at one edge fill their room, but no single short word is left over.
        wrapped.Text = "Bend it round the wall";
        Assert.Equal("Bend it round\nthe wall", wrapped.ProcessedText);
        // Just enough for all but the "8". The break moves up to "Medals" so that the number
        // doesn't stand alone. The extra unit keeps rounding from breaking the line earlier.
        wrapped.Width = AddLabel("Medals to go:").Width + 1;
        wrapped.Text = "Medals to go: 8";
        Assert.Equal("Medals\nto go: 8", wrapped.ProcessedText);
        wrapped.Text = "日本語の文字は空白がなくても折り返されます";
        // There are no blanks here, so a break has to be possible between the characters.
        Assert.Contains('\n', wrapped.ProcessedText);
    }

    [Fact]
    public void Colour_codes_take_no_room_and_other_brackets_are_text()
    {
        Assert.Equal(AddLabel("Gold").Width, AddLabel("[FFC533]Go[-]ld").Width);
        // "[Gold]" is no colour code, so its brackets are drawn and take room.
        Assert.True(AddLabel("[Gold]").Width > AddLabel("Gold").Width);
    }

    [Fact]
    public void Text_shrinks_to_fit_a_fixed_box()
    {
        var natural = AddLabel("Quarter final").Width;
        // 48 is high enough for one line of size 40 but not for two, so the text gets smaller and
        // doesn't wrap.
        var label = AddLabel("Quarter final", natural * 0.7f, 48);
        Assert.InRange(label.TextSize.X, natural * 0.66f, natural * 0.7f + 1);
        label.Shrinks = false;
        // Without shrinking the text keeps its size, wraps, and is then higher than its box.
        Assert.Equal("Quarter\nfinal", label.ProcessedText);
        Assert.True(label.TextSize.Y > 90);
    }

    [Fact]
    public void Text_that_takes_the_room_it_needs_shrinks_when_that_is_too_much()
    {
        var label = AddLabel("12,860");
        var natural = label.Width;
        // A limit of twice the natural width changes nothing, while one of 0.7 makes both the text
        // and the label that narrow.
        foreach (var (most, width) in new[] { (natural * 2, natural), (natural * 0.7f, natural * 0.7f) })
        {
            label.Area.SizeRule = WidgetSize.Content with { Width = Extent.Content with { Most = most } };
            Assert.InRange(label.TextSize.X, width * 0.95f, width + 1);
            Assert.InRange(label.Width, width * 0.95f, width + 1);
        }
    }

    [Fact]
    public void Text_that_would_take_two_lines_has_the_width_of_the_one_that_there_is_room_for()
    {
        var label = AddLabel("46.9 K");
        // The blank would allow a second line, but 48 has no room for it. The text shrinks to one
        // line, and the label must be as wide as that line and not as one of the two halves.
        label.Area.SizeRule = new WidgetSize(Extent.Content with { Most = label.Width * 0.9f }, new Extent(48));
        Assert.Equal(label.TextSize.X, label.Width, 1f);
    }

    /// <summary>The font makes "8×9" of it, which no friend would type.</summary>
    [Fact]
    public void A_players_code_is_shown_as_it_is_written()
    {
        var layout = new TextLayout();
        layout.Shape("8x9", Font.Default, hasColorCodes: false);
        // Kept before the layout is used again, since the next Shape replaces its glyphs.
        var between = layout.Glyphs[1].Id;
        layout.Shape("axa", Font.Default, hasColorCodes: false);
        Assert.Equal(layout.Glyphs[1].Id, between);
    }

    /// <summary>
    /// The pair has to be narrower than its two letters apart by more than one unit, so that
    /// rounding can't pass for kerning.
    /// </summary>
    [Fact]
    public void Letters_are_kerned() =>
        Assert.True(AddLabel("AV").Width < AddLabel("A").Width + AddLabel("V").Width - 1);

    [Fact]
    public void The_first_drawing_is_announced_once()
    {
        var label = AddLabel("Hello");
        var heights = new List<float>();
        // Notes the height at the moment of the call, so the list shows both how often it came and
        // that the label was already measured.
        label.FirstDrawn.Add(l => heights.Add(l.Height));
        Step();
        label.Text = "Hello again";
        Step(2);
        Assert.Equal([label.Height], heights);
    }

    [Fact]
    public void Keyed_text_follows_the_language_until_code_sets_a_text()
    {
        // A quoted field may hold commas, a doubled quote in it stands for one, and a backslash
        // with an n becomes a line break.
        Assert.True(Localization.Read("KEY,English,Deutsch\nplay,Play,Spielen\nhint,\"One, \"\"two\"\"\\nthree\",Eins"));
        var (keyed, literal) = (AddLabel(""), AddLabel(""));
        (keyed.Caption, literal.Caption) = ("@play", "@play");
        literal.Text = "@play";
        Assert.Equal(("Play", "@play"), (keyed.Text, literal.Text));
        Assert.Equal("One, \"two\"\nthree", Localization.Get("hint"));

        var changes = 0;
        Localization.Changed.Add(() => changes++);
        // Languages are found whatever their case and are named as in the table's heading. One
        // that the table lacks changes nothing and tells nobody, so one change is counted.
        Localization.Language = "DEUTSCH";
        Localization.Language = "Klingon";
        Assert.Equal(("Spielen", "@play", "Deutsch", 1), (keyed.Text, literal.Text, Localization.Language, changes));
        Assert.Equal("Deutsch", Preferences.GetText("Language"));
        // A key without an entry comes back as it is.
        Assert.Equal("no_such_key", Localization.Get("no_such_key"));
    }

    /// <summary>Germans read "20,000" as twenty. What is stored must not change with the language.</summary>
    [Theory]
    [InlineData("English", "20,000")]
    [InlineData("Deutsch", "20.000")]
    public void Numbers_and_capitals_are_those_of_the_language(string language, string number)
    {
        // The entry holds the sign between thousands and then the decimal sign. It is quoted
        // because one of them is a comma.
        Localization.Read("KEY,English,Deutsch\nseparators,\",.\",\".,\"");
        Localization.Language = language;
        Assert.Equal((number, "DIE STRAẞE"), (Localization.Number(20_000), "Die Straße".InCapitals()));
        // Plain formatting stays the same in both languages. Only Localization.Number follows the
        // table.
        Assert.Equal("20,000 0.5", $"{20_000:N0} {0.5}");
    }

    [Fact]
    public void A_table_is_read_again_when_its_flag_is_cleared()
    {
        Localization.Source = _ => "KEY,English\na,1"u8.ToArray();
        Assert.Equal("1", Localization.Get("a"));
        Localization.Source = _ => "KEY,English\na,2"u8.ToArray();
        // A new source alone isn't read. The loaded table stays in use until IsLoaded is cleared.
        Assert.Equal("1", Localization.Get("a"));
        Localization.IsLoaded = false;
        Assert.Equal("2", Localization.Get("a"));
        Localization.Source = _ => "<html>"u8.ToArray();
        Localization.IsLoaded = false;
        // Setting the language loads the table, so a source that gives no table fails here with an
        // exception.
        Assert.Throws<FormatException>(() => Localization.Language = "English");
    }
}
