/*
 * Checks the teammate beside the wall: he follows a strafing defender, stands still after a freeze
 * and leaves with the next shot. Obstacles and the number of mates go into Shot.data before Begin,
 * which sets up wall and teammates from them. The last test is about PrototypeSpawner, which picks
 * places within a stage's limits.
 */
namespace Ostrelle.Game.Tests;

public sealed class TeammateTests : PlayersTest
{
    [Fact]
    public void He_follows_a_defenders_steps_and_leaves_with_the_wall()
    {
        Prepare();
        Shot.data.obstacles.Add(new ObstacleData(1, ObstacleType.StrafingDefender, new Vector3(0, 0, -10), 3));
        Begin();
        var logic = Shot.Get<ScenarioLogic>();
        var man = Bundle.Open(Path.Combine(ShippedData.Files, Footballer.Bundle), out _).Get<SceneObject>("Teammate").Clone().Get<Teammate>();
        while (MathF.Abs(Wall[0].animator.Transform.LocalPosition.X) > 0.03f) Step();
        // Tied to the defender only when that one is within 0.03 of the middle of his way, so both
        // start from about the same offset.
        man.Initialize(Wall[0]);
        // Lifted by 0.1 to show later that he takes over the defender's steps but keeps his own
        // height.
        man.Transform.Position += new Vector3(0, 0.1f, 0);
        logic.teammates.Add(man.Object);
        var (farthest, moved) = (0f, 0f);
        for (var i = 0; i < 900; i++)
        {
            Step();
            // The distance between the two shows that he keeps up, his own local offset that he
            // really walks. Either one alone could hold for a man who does neither.
            farthest = MathF.Max(farthest, MathF.Abs(man.animatorTransform.Position.X - Wall[0].animator.Transform.Position.X));
            moved = MathF.Max(moved, MathF.Abs(man.animatorTransform.LocalPosition.X));
        }
        Assert.InRange(farthest, 0.01f, man.MaxRange + 0.5f);
        Assert.InRange(moved, 0.2f, 3);
        Assert.Equal(0.1f, man.animatorTransform.Position.Y, 3);
        FreezeBall.OnFreezeActivated.Raise();
        Step(30);
        Assert.Equal(0, man.animator.GetInt("Direction"));
        Begin();
        Assert.Empty(logic.teammates);
    }

    [Fact]
    public void A_shot_that_asks_for_him_has_him_at_the_walls_end()
    {
        Prepare();
        for (var i = 0; i < 2; i++) Shot.data.obstacles.Add(new ObstacleData(i, ObstacleType.WallDefender, new Vector3(i * 0.5f, 0, -10), 0));
        // Asked for and sent away twice: the second round has to bring back the man of the first,
        // as only one Teammate may exist in the end, inactive ones included.
        for (var shot = 0; shot < 2; shot++)
        {
            Shot.data.mates = 1;
            Begin();
            var man = Assert.Single(Shot.Get<ScenarioLogic>().teammates);
            Assert.InRange(man.Transform.Position.X - Wall[1].Transform.Position.X, 0.3f, 0.6f);
            Shot.data.mates = 0;
            Begin();
            Assert.False(man.Active);
        }
        Assert.Single(Scenes.FindAll<Teammate>(includeInactive: true));
    }

    [Fact]
    public void Places_for_the_kicker_keep_to_the_citys_limits()
    {
        var spawner = new SceneObject().Add<PrototypeSpawner>(s => s.constraints = [new() { stage = Stage.Indoor, minDistance = 10, maxDistance = 12 }]);
        for (var i = 0; i < 200; i++)
        {
            var place = spawner.GetPosition(Stage.Indoor);
            Assert.InRange(place.Length(), 9.99f, 12.01f);
            // The angle is measured from +X toward -Z. A place at (8, 0, -6) has length 10 and an
            // angle of about 37 degrees, so it would pass. The limits are a little wide to leave
            // room for rounding.
            Assert.InRange(MathF.Atan2(-place.Z, place.X) * Maths.RadiansToDegrees, 14.9f, 44.1f);
        }
        Assert.Null(spawner.GetConstraint(Stage.Street));
    }
}
