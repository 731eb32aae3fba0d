/*
 * Checks the directions a scene sketch works out from its area bounds and the positions set by
 * hand.
 */
namespace Ostrelle.Game.Tests;

public sealed class ShotSketchTests : GameTest
{
    [Fact]
    public void A_sketch_tells_where_its_men_look()
    {
        var sketch = new ScenarioSceneController { areaBounds = new Bounds(new Vector3(0, 2, 0), new Vector3(40, 8, 80)) };
        sketch.data.playerPosition = new Vector3(0, 0, 20);
        Assert.Equal((new Vector3(0, 0, 20), new Vector3(0, 0, -20)), (sketch.NormalizedGoal, sketch.NormalizedWorld));
        Assert.Equal(Vector3.UnitZ, sketch.PlayerForward);
        // The player stands at z 20 and the defender at 30, so he looks back along minus Z.
        Assert.Equal(-Vector3.UnitZ, sketch.GetDefenderForward(new DefenderData { position = new Vector3(0, 0, 30) }));
        Assert.Equal(1, sketch.BallForward.X, 0.001f);
    }
}
