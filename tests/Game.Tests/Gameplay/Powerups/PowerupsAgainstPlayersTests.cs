namespace Ostrelle.Game.Tests;

/// <summary>What the shipped powerups do to keeper and wall.</summary>
public sealed class PowerupsAgainstPlayersTests : PlayersTest
{
    /// <summary>A shot into the hands of the best keeper.</summary>
    [Theory]
    [InlineData(PowerupType.GoldenBall, false)]
    [InlineData(PowerupType.FireBall, true)]
    [InlineData(PowerupType.FreezeBall, true)]
    public void Fire_and_ice_beat_the_keeper(PowerupType type, bool scores)
    {
        PrepareWith(type, difficulty: 10);
        Flick(0.5f, 1.2f);
        Assert.Equal(scores, Play() > 0);
    }

    /// <summary>A shot at the middle of the wall: a lone man burns, men in ice are as good a wall as ever.</summary>
    [Theory]
    [InlineData(PowerupType.GoldenBall, false, 1)]
    [InlineData(PowerupType.FireBall, true, 1)]
    [InlineData(PowerupType.FreezeBall, false, 3)]
    public void Fire_goes_through_a_man_ice_does_not(PowerupType type, bool scores, int wall)
    {
        PrepareWith(type, wall: wall);
        var isFrozen = type == PowerupType.FreezeBall;
        Assert.Equal(isFrozen ? wall : 0, Scenes.FindAll<IceCube>().Count(cube => cube.Get<Collider>().Enabled));
        Assert.All(Wall, man => Assert.Equal(isFrozen, man.IsFrozen));
        var middle = Wall[wall / 2].Transform.Position;
        Flick(middle.X / (middle.Z + 20) * 20, 1.2f);
        Assert.Equal(scores, Play() > 0);
        Assert.Equal(isFrozen, IceCube.hit);
        Assert.All(Wall, man => Assert.False(man.IsFrozen));
    }

    /// <summary>Between two men one burns, and the other turns the ball back: he is worth a look, not the one who flew out of the stadium.</summary>
    [Fact]
    public void After_fire_one_sees_who_still_stands()
    {
        PrepareWith(PowerupType.FireBall, wall: 3);
        var logic = Shot.Get<ScenarioLogic>();
        logic.Object.Add<ShotReactions>(reactions => reactions.logic = logic);
        Step();
        var between = Vector3.Lerp(logic.Wall[1].Transform.Position, logic.Wall[0].Transform.Position, 0.45f);
        Flick(between.X / (between.Z + 20) * 20, 1.2f);
        Assert.Equal(0, Play());
        Assert.True(FireBall.HasBurnt(logic.Wall[1].Transform));
        Assert.Equal("miss_blocked_burnt", logic.Get<FlickAdvice>().AfterMiss);
        StepSeconds(2);
        Assert.InRange(Camera.Main.Transform.Position.X, -20, 20);
    }

    /// <summary>Their touch areas would turn solid if they were taken for loose things.</summary>
    [Fact]
    public void A_magnet_ball_leaves_the_players_alone()
    {
        PrepareWith(PowerupType.MagnetBall, difficulty: 5, wall: 3);
        var solid = CountSolid();
        Flick(2.9f, 1.2f);
        Play(() => Assert.Equal(solid, CountSolid()));

        int CountSolid() => Wall.Select(man => man.Object).Append(Keeper.Object)
            .Sum(player => player.GetAllInChildren<Collider>(includeInactive: true).Count(static c => !c.IsTrigger));
    }

    private void PrepareWith(PowerupType type, int difficulty = 0, int wall = 0)
    {
        Prepare(difficulty: difficulty, wall: wall);
        Bundle.Open(Path.Combine(ShippedData.Files, "powerups.gpak"), out _).Get<SceneObject>("Powerups").Clone();
        Begin();
        PowerupManager.ActivatePowerup(type, 0, forceFree: true);
        Step();
    }
}
