/*
 * Checks the order in which a state machine leaves and enters states, which changes it allows and
 * how it finds its way back. Build clones a machine from a template and steps once, which enters
 * state A. Recorder behaviours and the change event write into one shared list, so its order shows
 * the order of the calls.
 */
namespace Ostrelle.Game.Tests;

public class GraskFsmTests : GameTest
{
    private readonly List<string> events = [];

    /// <summary>A machine with the states A, B, C and Home, where each may follow each, and a behaviour for every one.</summary>
    private GraskFSM Build(Action<GraskFSM> author = null, params string[] behaviours)
    {
        var template = SceneObject.Template("Flow");
        var machine = template.Add<GraskFSM>(m => m._states = [new("A", 0), new("B", 1), new("C", 2), new("Home", 3)]);
        // Runs before the cloning, so what a test sets on the states is carried into the copy.
        author?.Invoke(machine);
        foreach (var name in behaviours.Length > 0 ? behaviours : ["ALogic", "BLogic", "CLogic"]) new SceneObject(name, template).Add<Recorder>();
        var copy = template.Clone();
        // The list is handed over before the first step, or the entry into A would be missing.
        foreach (var state in copy.GetAllInChildren<Recorder>()) state.Events = events;
        copy.Get<GraskFSM>().OnStateChange.Add(() => events.Add("change"));
        Step();
        return GraskFSM.pInstance;
    }

    [Fact]
    public void States_are_left_and_entered_in_order_and_the_way_back_is_kept()
    {
        var machine = Build();
        Assert.Equal(["+A"], events);
        Assert.Null(machine.pPreviousState);

        machine.ChangeState("B");
        Assert.Equal(["+A", "-A", "change", "+B"], events);
        // The start state isn't kept as a way back, so after A to B there is still none.
        Assert.Null(machine.pPreviousState);
        machine.ChangeState("C");
        machine.ChangeState("A");
        Assert.Equal("C", machine.pPreviousState.name);

        // Going back to C takes it off the kept way, so the previous state is then B and not A,
        // which was just left.
        machine.GoToPreviousState();
        Assert.Equal(("C", "B", true, false), (machine.current.name, machine.pPreviousState.name, machine["C"].isActive, machine["A"].isActive));
    }

    /// <summary>Going back with nothing to go back to used to fail.</summary>
    [Fact]
    public void Without_a_way_back_nothing_happens()
    {
        var machine = Build();
        machine.GoToPreviousState();
        machine.ChangeState("B");
        machine.GoToPreviousState();
        Assert.Equal("B", machine.current.name);
        Assert.DoesNotContain(Logged, l => l.Kind is LogKind.Error or LogKind.Exception);
    }

    /// <summary>
    /// Each state's number is a bit in the mask: 6 is 2 + 4, which allows B (1) and C (2) but not A
    /// (0) or Home (3). With -1 all bits are set, so A may even follow itself. "b" fails because
    /// names must match in case.
    /// </summary>
    [Theory]
    [InlineData(6, "B", true)]
    [InlineData(6, "C", true)]
    [InlineData(6, "A", false)]
    [InlineData(6, "Home", false)]
    [InlineData(0, "B", false)]
    [InlineData(-1, "A", true)]
    [InlineData(-1, "b", false)]
    public void The_mask_says_what_may_follow(int mask, string target, bool allowed)
    {
        var machine = Build(m => m._states[0]._stateMask = mask);
        events.Clear();
        machine.ChangeState(target);
        Assert.Equal(allowed ? ["-A", "change", "+" + target] : Array.Empty<string>(), events);
        // The warning names the target and must appear exactly when the change is refused.
        Assert.Equal(!allowed, Logged.Exists(l => l.Kind == LogKind.Warning && l.Text.Contains($"\"{target}\"")));
    }

    /// <summary>
    /// "Logic" is cut off at the end of a name but not at its start. The name counts even if the
    /// machine has no such state, as with CareerMap.
    /// </summary>
    [Theory]
    [InlineData("HomeLogic", "Home")]
    [InlineData("LogicHome", "LogicHome")]
    [InlineData("CareerMapLogic", "CareerMap")]
    public void A_behaviour_finds_its_state_by_its_name(string name, string state)
    {
        var machine = Build(null, name);
        Assert.Equal(state, machine.GetInChildren<Recorder>().stateID);
    }

    /// <summary>
    /// Notes "+" on entering and "-" on leaving, followed by the state's name, so a change from A
    /// to B gives "-A" and "+B".
    /// </summary>
    public sealed class Recorder : StateBase
    {
        public List<string> Events { get; set; } = [];

        public override void Init()
        {
            base.Init();
            Events.Add("+" + stateID);
        }

        public override void DeInit()
        {
            base.DeInit();
            Events.Add("-" + stateID);
        }
    }
}
