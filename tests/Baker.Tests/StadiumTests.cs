namespace Ostrelle.Baker.Tests;

public sealed class StadiumTests
{
    /// <summary>Stands, roofs and boards follow the line at any distance, so it must close everywhere.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(12.5f)]
    public void The_stands_run_round_the_pitch_without_a_gap(float outward)
    {
        var stretches = new Footprint(new StadiumStyle()).All;
        for (var i = 0; i < stretches.Count; i++)
        {
            var (end, start) = (stretches[i].At(1, outward), stretches[(i + 1) % stretches.Count].At(0, outward));
            Assert.True(Vector3.Distance(end, start) < 0.001f, $"Stretch {i} ends at {end}, the next begins at {start}.");
        }
    }

    /// <summary>The cloth of the net finds its knots by their places: the panels must share those along their edges.</summary>
    [Fact]
    public void The_panels_of_the_net_meet_in_shared_knots()
    {
        var net = GoalBuilder.Net().ToMesh("Net");
        var knots = net.Vertices.GroupBy(v => (MathF.Round(v.X, 2), MathF.Round(v.Y, 2), MathF.Round(v.Z, 2))).ToArray();
        const int ridge = 45, alongEachSide = 7 + 17 - 2;
        Assert.Equal(ridge + 2 * alongEachSide, knots.Count(k => k.Count() > 1));
    }
}
