namespace Ostrelle.Baker.Tests;

public sealed class CityTests : ContentFolder
{
    /// <summary>As a city's drawing names them.</summary>
    public static TheoryData<char> Houses => [.. "hHsbTk"];

    public static TheoryData<char> Things => [.. "hHsbTktpyKcLGSW"];

    /// <summary>Drawings put houses side by side: one that is wider than its cell would run into its neighbours.</summary>
    [Theory]
    [MemberData(nameof(Houses))]
    public void A_house_stays_in_its_cell(char house)
    {
        const int apart = 3;
        var (street, empty) = (new string([.. Enumerable.Range(0, CityPlan.Columns).Select(i => i % apart == 0 ? house : '_')]), new string('_', CityPlan.Columns));
        var scenery = Build(row => row == 0 ? street : empty);
        var corners = scenery.Slices.SelectMany(slice => slice.Points).ToArray();
        Assert.NotEmpty(corners);
        Assert.All(corners, corner =>
        {
            var column = apart * (int)MathF.Round(((corner.X + Road.Length / 2) / CityPlan.Cell - 0.5f) / apart);
            var fromMiddle = corner - CityPlan.Middle(column, 0);
            Assert.True(MathF.Max(MathF.Abs(fromMiddle.X), MathF.Abs(fromMiddle.Z)) <= CityPlan.Cell / 2, $"Column {column}: {fromMiddle}");
        });
    }

    /// <summary>Wherever a drawing puts something, a player sees the middle of each gift, also near the edge of a wide window.</summary>
    [Theory]
    [MemberData(nameof(Things))]
    public void Nothing_hides_a_gift(char thing)
    {
        var scenery = Build(_ => new string(thing, CityPlan.Columns));
        var rays = new Rays(scenery.Slices);
        Assert.NotEmpty(scenery.Slices.SelectMany(slice => slice.Points));
        var hidden = Road.Places.Zip(Road.Sides).Index().SelectMany(level => new[] { -0.5f, 0, 0.5f }
            .Where(askew => rays.IsBlocked(level.Item.First + level.Item.Second + Vector3.UnitY * 1.4f, Vector3.Normalize(new Vector3(askew, 0.78f, -1)), 100))
            .Select(askew => $"level {level.Index + 1} from {askew}"));
        Assert.Empty(hidden);
    }

    /// <param name="row">Draws a row of the city.</param>
    private Scenery Build(Func<int, string> row)
    {
        string[] cities = ["Street", "Indoor"];
        foreach (var city in cities)
            Write($"map/map{city.ToLowerInvariant()}.gpak/{city}.city", string.Join('\n', Enumerable.Range(0, CityPlan.Rows).Select(i => "|" + row(i))));
        var scenery = new Scenery(Landscape.Read(new Source(Path.Combine(Root, "content"), "map/mapstreet.gpak/Street.city", ".city")));
        scenery.Build();
        return scenery;
    }
}
