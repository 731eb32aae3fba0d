/*
 * Checks data files that the baker joins from many sources: XML records that importers add, and
 * CSV tables kept as a folder of parts. The tests bake, compare the joined file, then change or
 * add a source and bake again to see what is redone or refused. A small importer for .level files
 * supplies the records.
 */
using System.Xml.Linq;

namespace Ostrelle.Baker.Tests;

/// <summary>Data files that are put together from many: the levels of all cities, the texts of all rooms.</summary>
public sealed class DataRecordTests : ContentFolder
{
    protected override Importer[] Importers => [new LevelImporter()];

    [Fact]
    public void Sources_of_many_bundles_fill_one_data_file_in_their_order()
    {
        // Written out of order on purpose: the result must follow the paths, stage1 before stage2
        // and 01 before 02.
        Write("levels/stage2.gpak/01.level", "far");
        Write("levels/stage1.gpak/02.level", "near");
        Write("levels/stage1.gpak/01.level", "first");
        Assert.Empty(Bake());
        Assert.Equal(["1 first", "2 near", "3 far"], Levels());
        Assert.Contains("<Name>Levels.xml</Name>", Bundle.Open(Path.Combine(Root, "data", BuiltIn.FileName), out _)!.Get<TextAsset>("BundledAssets")!.Text);

        Write("levels/stage1.gpak/02.level", "nearer");
        Assert.Empty(Bake());
        // One source is imported again, but the joined file still needs the records of the other
        // two.
        Assert.Equal(1, Imported);
        Assert.Equal(["1 first", "2 nearer", "3 far"], Levels());

        // A data file of the same name would compete with the joined one, so it is an error.
        Write("data/Levels.xml", "<Levels/>");
        Assert.Contains("Levels.xml(1): error", Assert.Single(Bake()));
    }

    [Fact]
    public void Parts_of_a_table_are_joined_below_one_row_of_columns()
    {
        Write("data/Texts.csv/menu.csv", "KEY,English\nplay,Play\n");
        // This part has other line ends and no last line break. Joining evens out both, but keeps
        // the line break inside the quotes.
        Write("data/Texts.csv/goal.csv", "KEY,English\r\ngoal,\"Goal,\nscored\"");
        Assert.Empty(Bake());
        Assert.Equal("KEY,English\ngoal,\"Goal,\nscored\"\nplay,Play\n", File.ReadAllText(Shipped("Texts.csv")));

        // Rows can only be joined if the parts agree on their columns.
        Write("data/Texts.csv/menu.csv", "KEY,Deutsch\nplay,Los\n");
        Assert.Contains("menu.csv(1): error", Assert.Single(Bake()));
    }

    private string[] Levels() =>
        [.. XElement.Load(Shipped("Levels.xml")).Elements("Level").Select(l => $"{l.Element("Id")!.Value} {l.Element("Name")!.Value}")];

    [Imports(".level")]
    private sealed class LevelImporter : Importer
    {
        /// <summary>
        /// A source cannot know its number while it is imported alone. PlaceInFile becomes the
        /// record's place in the joined file, counted from 1.
        /// </summary>
        public override void Import(Source source) =>
            source.AddRecord("Levels.xml", new XElement("Level", new XElement("Id", Source.PlaceInFile), new XElement("Name", source.Text())));
    }
}
