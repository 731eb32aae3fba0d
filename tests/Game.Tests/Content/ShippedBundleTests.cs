namespace Ostrelle.Game.Tests;

/// <summary>Reads everything that ships, as the game would: what a text names must be there.</summary>
public sealed class ShippedBundleTests : GameTest
{
    public static TheoryData<string> Bundles =>
        [.. Directory.GetFiles(ShippedData.Folder, "*.gpak", SearchOption.AllDirectories).Select(f => Path.GetRelativePath(ShippedData.Folder, f))];

    [Theory]
    [MemberData(nameof(Bundles))]
    public void Every_asset_can_be_read(string file)
    {
        var bundle = Bundle.Open(Path.Combine(ShippedData.Folder, file), out var error);
        Assert.Equal("", error);
        var read = bundle.GetAll<EngineObject>();
        Assert.Empty(Logged);
        Assert.Equal(bundle.Names.Count(), read.Count);
    }

    /// <summary>A misspelt path would only show when a player opens that screen.</summary>
    [Fact]
    public void Every_asset_that_the_code_names_is_there() =>
        Assert.DoesNotContain(ShippedContent.NamedInSources(), named => !ShippedContent.IsKnown(named.Path));

    [Fact]
    public void Every_clip_that_the_code_plays_is_there() =>
        Assert.Empty(ShippedContent.ClipsInSources().Except(ShippedContent.Clips(), StringComparer.OrdinalIgnoreCase));

    /// <summary>A sound that nobody names was finished and never connected, or what played it has gone.</summary>
    [Fact]
    public void Every_sound_is_played_somewhere()
    {
        var sounds = Bundle.Open(Path.Combine(ShippedData.Files, "sounds.gpak"), out _)!.Names;
        Assert.Empty(ShippedContent.MissingInContent(ShippedContent.MissingInSources(sounds)));
    }

    [Fact]
    public void What_has_arrived_is_off_the_list_of_what_is_to_come() =>
        Assert.DoesNotContain(ShippedContent.ToCome(), ShippedContent.Ships);
}
