/*
 * Plays a whole shot, one wide and one scored, and checks where the camera stands during the pause
 * after it and once the next shot begins. The constructor adds ShotReactions to the object that
 * holds the scenario logic and steps once before a test flicks the ball.
 */
namespace Ostrelle.Game.Tests;

public sealed class ShotReactionTests : PlayersTest
{
    private readonly FieldCameraController camera;

    public ShotReactionTests()
    {
        Prepare(distance: 20);
        camera = Camera.Main.Get<FieldCameraController>();
        var logic = Scenes.FindFirst<ScenarioLogic>();
        logic.Object.Add<ShotReactions>(r => r.logic = logic);
        Step();
    }

    [Theory]
    [InlineData(8, ShotEnd.Wide)]
    [InlineData(2.9f, ShotEnd.Goal)]
    public void Between_two_shots_the_camera_shows_a_man_from_the_front(float x, ShotEnd end)
    {
        Flick(x, 1.5f);
        Play();
        Assert.Equal(end, Goal.End);
        StepSeconds(2.5f);
        // Back from the goal, or to the beaten keeper before it.
        var man = new[] { Kicker.Object, Shot.keeper.goalieRoot }.MinBy(m => Vector3.Distance(m.Transform.Position, camera.transform.Position));
        Assert.InRange(Vector3.Distance(man.Transform.Position, camera.transform.Position), 2, 7);
        // Below -0.7 the two directions are within about 46 degrees of exactly opposite, so he
        // faces the camera.
        Assert.True(Vector3.Dot(camera.transform.Forward, man.Transform.Forward) < -0.7f);

        Shot.Begin();
        StepSeconds(0.2f);
        Assert.True(camera.transform.Forward.Z > 0.7f);
        Assert.True(camera.transform.Position.Z < Shot.ballPlace.Z);
    }
}
