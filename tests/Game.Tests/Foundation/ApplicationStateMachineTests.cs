/*
 * Checks that a state machine starts and stops the behaviours of its states and refuses changes
 * its flags forbid. The constructor builds the machine, and the first Step brings it into its
 * default state.
 */
namespace Ostrelle.Game.Tests;

public class ApplicationStateMachineTests : GameTest
{
    private readonly List<string> refused = [];
    private readonly ApplicationStateMachine machine;

    public ApplicationStateMachineTests()
    {
        var owner = new SceneObject("Machine");
        // A default of 1 leads to "menu", the first state in the list, so it is no zero-based
        // index.
        machine = owner.Add<ApplicationStateMachine>(m => (m.states, m.defaultState) = ([new("menu"), new("Play"), new("over")], 1));
        machine.OnStateChangeFromCancelled.Add(() => refused.Add("from"));
        machine.OnStateChangeToCancelled.Add(() => refused.Add("to"));
    }

    [Fact]
    public void A_behaviour_runs_while_its_state_does()
    {
        var play = new SceneObject("PlayLogic", machine.Object).Add<Counter>();
        Step();
        Assert.Equal("menu", machine.CurrentState.name);
        machine.ChangeState("PLAY");
        Assert.Equal((1, 0, true), (play.Entered, play.Left, play.isRunning));
        machine.ChangeState("over");
        Assert.Equal((1, 1, false, "Play"), (play.Entered, play.Left, play.isRunning, machine.PreviousState.name));
    }

    [Fact]
    public void Both_states_must_agree_and_the_new_one_is_asked_first()
    {
        Step();
        (machine.states[0].toFlags, machine.states[1].fromFlags) = (0, 0);
        // "Play" refuses by its fromFlags before those of "menu" are looked at, which gives "from"
        // alone. "over" lets it in, so the toFlags of "menu" refuse and give "to".
        machine.ChangeState("Play");
        machine.ChangeState("over");
        Assert.Equal(["from", "to"], refused);
        Assert.Equal("menu", machine.CurrentState.name);
    }

    private sealed class Counter : ApplicationStateBase
    {
        public int Entered { get; private set; }
        public int Left { get; private set; }

        public override void Enter() => Entered++;

        public override void Exit() => Left++;
    }
}
