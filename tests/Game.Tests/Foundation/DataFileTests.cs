/*
 * Checks that a data file is loaded into a record in the background, and that loading comes to an
 * end when the file is missing or unreadable. Load just starts the work, so each test steps on
 * before it looks.
 */
namespace Ostrelle.Game.Tests;

public sealed class DataFileTests : GameTest
{
    private readonly TemporaryData data;
    private readonly DataFile<IntRange> file = new("Range.xml", "missing {0}", "unreadable {0} {1}");

    public DataFileTests()
    {
        data = new();
        AsyncLoader.Init();
    }

    public override void Dispose()
    {
        data.Dispose();
        base.Dispose();
    }

    /// <summary>
    /// In the second case a line break precedes the XML declaration, which strict parsers reject.
    /// </summary>
    [Theory]
    [InlineData("<IntRange><Min>3</Min></IntRange>", 3)]
    [InlineData("\n<?xml version=\"1.0\"?><IntRange><Min>4</Min></IntRange>", 4)]
    public void A_record_is_read_whatever_stands_before_it(string text, int expected)
    {
        data.Add("Range.xml", text);
        file.Load();
        Step(3);
        Assert.Equal(expected, file.Record._Min);
    }

    /// <summary>Failures used to be answered with the next request at once, without end.</summary>
    [Theory]
    [InlineData("<IntRange><Min>")]
    [InlineData("no record")]
    [InlineData("")]
    [InlineData(null)]
    public void A_file_that_cannot_be_read_is_tried_twice_and_given_up(string text)
    {
        // With null no file is added at all, unlike the empty text, which gives an empty file.
        if (text is not null) data.Add("Range.xml", text);
        var settled = 0;
        file.OnSettled.Add(() => settled++);
        file.Load();
        Step(20);
        // Giving up counts as settled and is reported once, so readers must still test the record
        // for null.
        Assert.Equal((1, true, true), (settled, file.IsSettled, file.Record is null));
    }
}
