/*
 * Flies a camera to named nodes and back, and checks where it is and which completion calls are
 * heard. The constructor builds a dolly with two nodes, and both events write into one list, so
 * that list also shows their order.
 */
namespace Ostrelle.Game.Tests;

public sealed class CameraDollyTests : GameTest
{
    private readonly List<string> heard = [];
    private readonly CameraDolly dolly;
    private readonly Transform camera;

    public CameraDollyTests()
    {
        camera = new SceneObject("Camera").Transform;
        dolly = new SceneObject("Dolly").Add<CameraDolly>(d =>
        {
            (d.camTransform, d.globalInTime, d.globalOutTime) = (camera, 0.5f, 0.5f);
            // Straight curves make the way proportional to time: after 0.25 of 0.5 seconds the
            // camera is half way, near -0.5.
            d.globalInCurve = d.globalOutCurve = Curve.Linear(0, 0, 1, 1);
            d.nodes = [new CameraNode("Whole") { useGlobalCurves = true }, new CameraNode("Feet") { useGlobalCurves = true, position = new Vector3(0, -1, 0) }];
        });
        dolly.TruckInComplete.Add(name => heard.Add("in " + name));
        dolly.TruckOutComplete.Add(name => heard.Add("out " + name));
    }

    [Fact]
    public void It_flies_in_and_out_in_real_time()
    {
        // Game time stands still, so only a flight that runs on real time can arrive.
        Clock.Scale = 0;
        dolly.TruckIn("Feet", () => heard.Add("done"));
        StepSeconds(0.25f);
        Assert.InRange(camera.Position.Y, -0.6f, -0.4f);
        StepSeconds(0.3f);
        Assert.Equal(-1, camera.Position.Y);
        dolly.TruckOut();
        StepSeconds(0.55f);
        Assert.Equal(Vector3.Zero, camera.Position);
        // The event for arriving is raised before the callback given to TruckIn.
        Assert.Equal(["in Feet", "done", "out Feet"], heard);
        Assert.False(dolly.hasNode);
    }

    [Fact]
    public void An_unknown_place_moves_nothing_and_a_deinitialised_dolly_is_silent()
    {
        dolly.TruckIn("Hat");
        dolly.TruckOut();
        // One entry is from the unknown name, the other from flying out with no node chosen.
        Assert.Equal(2, Logged.Count(static entry => entry.Text == "Dolly node is null."));
        dolly.TruckIn("Feet");
        StepSeconds(0.2f);
        // This comes 0.2 seconds into a flight of 0.5, so both the movement and its pending event
        // must be dropped.
        dolly.DeInit(reset: true);
        StepSeconds(1);
        Assert.Equal(Vector3.Zero, camera.Position);
        Assert.Empty(heard);
    }
}
