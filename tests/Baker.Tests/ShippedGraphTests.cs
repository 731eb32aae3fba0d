/*
 * Steers the shipped graphs through a ClipMachine and checks which state each leads to. A test
 * loads a graph, sets values or pulls triggers, and lets time run with After, which returns the
 * current state. Time and values carry on from one call to the next, so the order of steps within
 * a test matters.
 */
namespace Ostrelle.Baker.Tests;

/// <summary>The footballers' graphs, steered as the game does it.</summary>
[Collection("live figures")]
public sealed class ShippedGraphTests
{
    /// <summary>
    /// xUnit makes a new instance for each test, so no state is left over from another.
    /// </summary>
    private readonly ClipMachine machine = new SceneObject("Figure").Add<ClipMachine>();

    private void Load(string graph)
    {
        ShippedClips.Skeleton.Build(machine.Object);
        var reader = new ClipGraphReader(graph, name => ShippedClips.All.GetValueOrDefault(name));
        machine.Graph = reader.Read(File.ReadAllText(Path.Combine(ShippedClips.Folder, graph + ".graph")));
        Assert.Empty(reader.Messages);
    }

    private string After(float seconds)
    {
        // Runs in steps of a sixtieth of a second, not one leap, so that changes of state follow
        // each other as in play.
        for (var time = 0f; time < seconds; time += 1 / 60f) machine.Evaluate(1 / 60f);
        return machine.Current;
    }

    [Fact]
    public void A_keeper_strafes_dives_and_gets_up_until_the_next_shot()
    {
        Load("Keeper");
        machine.Set("StrafeDirection", 1);
        Assert.Equal("left_strafe", After(0.5f));
        Assert.InRange(machine.Transform.LocalPosition.X, -1.2f, -0.9f);
        machine.Trigger("DiveLeft");
        Assert.Equal("DiveLeft", After(1));
        // He stays in Recover, however long it takes, until Reset is pulled.
        Assert.Equal("Recover", After(5));
        machine.Trigger("Reset");
        // The value is still 1 from the strafe, and is set back so that he comes to rest in Idle.
        machine.Set("StrafeDirection", 0);
        Assert.Equal("Idle", After(0.1f));
    }

    [Fact]
    public void A_keeper_steps_to_and_fro_as_he_is_told()
    {
        Load("Keeper");
        machine.Set("IdleVariation", -1);
        machine.Set("SideStep", 1);
        Assert.Equal("Idle_SideStep_R", After(0.5f));
        machine.Set("SideStep", -1);
        // The new direction doesn't show at once: after 0.1 s he is still in the old step, and 0.3
        // s later in the other.
        Assert.Equal("Idle_SideStep_R", After(0.1f));
        Assert.Equal("Idle_SideStep_L", After(0.3f));
        Assert.Equal("Idle_SideStep_L", After(2));
        machine.Set("SideStep", -2);
        machine.Set("IdleVariation", 2);
        Assert.Equal("Idle2", After(0.3f));
    }

    [Theory]
    [InlineData("HitCenter", "HitCenter")]
    [InlineData("JumpUp", "JumpUp")]
    [InlineData("HitPowerup", "Blast0")]
    public void A_defender_reacts_in_the_middle_of_his_strafe(string trigger, string state)
    {
        Load("Defender");
        machine.Set("Direction", -1);
        Assert.Equal("StrafeLeft", After(0.5f));
        machine.Trigger(trigger);
        Assert.Equal(state, After(0.5f));
        // Direction is still -1, so he goes back to his strafe, except from Blast0, where he still
        // is after 2 s.
        Assert.Equal(state == "Blast0" ? "Blast0" : "StrafeLeft", After(2));
    }

    /// <summary>All of them held their arms up until the next shot.</summary>
    [Fact]
    public void Men_of_a_wall_that_has_held_rejoice_each_in_his_own_way_and_lower_their_arms()
    {
        Load("Defender");
        var ways = new HashSet<string>();
        for (var way = 0; way < 3; way++)
        {
            machine.Set("Joy", way);
            machine.Trigger("Rejoice");
            ways.Add(After(0.5f));
            Assert.Equal("Idle0", After(3.2f));
        }
        Assert.Equal(3, ways.Count);
        // The count alone would let Idle0 pass as one of the three ways.
        Assert.DoesNotContain("Idle0", ways);
    }
}
