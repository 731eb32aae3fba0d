namespace Ostrelle.Baker.Tests;

public sealed class CityTests : ContentFolder
{
    /// <summary>Drawings put houses side by side: one that is wider than its cell would run into its neighbours.</summary>
    [Theory]
    [InlineData('h')]
    [InlineData('H')]
    [InlineData('s')]
    [InlineData('b')]
    [InlineData('T')]
    [InlineData('k')]
    public void A_house_stays_in_its_cell(char house)
    {
        const int apart = 3;
        var (street, empty) = (new string([.. Enumerable.Range(0, CityPlan.Columns).Select(i => i % apart == 0 ? house : '_')]), new string('_', CityPlan.Columns));
        string[] cities = ["Street", "Indoor"];
        foreach (var city in cities)
            Write($"map/map{city.ToLowerInvariant()}.gpak/{city}.city", string.Join('\n', Enumerable.Range(0, CityPlan.Rows).Select(row => "|" + (row == 0 ? street : empty))));
        var scenery = new Scenery(Landscape.Read(new Source(Path.Combine(Root, "content"), "map/mapstreet.gpak/Street.city", ".city")));
        scenery.Build();
        var corners = scenery.Slices.SelectMany(slice => slice.Points).ToArray();
        Assert.NotEmpty(corners);
        Assert.All(corners, corner =>
        {
            var column = apart * (int)MathF.Round(((corner.X + Road.Length / 2) / CityPlan.Cell - 0.5f) / apart);
            var fromMiddle = corner - CityPlan.Middle(column, 0);
            Assert.True(MathF.Max(MathF.Abs(fromMiddle.X), MathF.Abs(fromMiddle.Z)) <= CityPlan.Cell / 2, $"Column {column}: {fromMiddle}");
        });
    }
}
