/*
 * Turns the callbacks of clip machines into static signals, so that code without a reference to a
 * machine can follow its states. Each override raises one signal and hands its arguments on
 * unchanged. The signals are shared by all instances of this component, so a listener hears every
 * machine that has one and must check the first argument to pick its own.
 */
namespace Ostrelle.Game;

/// <summary>Passes on to everybody what a clip machine tells the components beside it.</summary>
public sealed class ZVStateMachineBehaviour : StateListener
{
    /// <summary>The machine, the state's name and the layer.</summary>
    public static readonly Signal<ClipMachine, string, int> OnStateEnterEvent = new();
    /// <summary>
    /// Static like the others, so it outlives any screen; listeners that go away should remove
    /// themselves.
    /// </summary>
    public static readonly Signal<ClipMachine, string, int> OnStateExitEvent = new();
    public static readonly Signal<ClipMachine, string, int> OnStateMoveEvent = new();
    public static readonly Signal<ClipMachine, string, int> OnStateUpdateEvent = new();

    /// <summary>The machine and the hash of the group's path.</summary>
    public static readonly Signal<ClipMachine, int> OnStateMachineEnterEvent = new();
    public static readonly Signal<ClipMachine, int> OnStateMachineExitEvent = new();

    protected override void OnStateEntered(ClipMachine machine, string state, int layer) => OnStateEnterEvent.Raise(machine, state, layer);

    protected override void OnStateLeft(ClipMachine machine, string state, int layer) => OnStateExitEvent.Raise(machine, state, layer);

    protected override void OnStateMoved(ClipMachine machine, string state, int layer) => OnStateMoveEvent.Raise(machine, state, layer);

    protected override void OnStateUpdated(ClipMachine machine, string state, int layer) => OnStateUpdateEvent.Raise(machine, state, layer);

    /// <summary>
    /// Groups come without a name or a layer, so listeners have only the machine and the hash to
    /// tell them apart.
    /// </summary>
    protected override void OnGroupEntered(ClipMachine machine, int pathHash) => OnStateMachineEnterEvent.Raise(machine, pathHash);

    protected override void OnGroupLeft(ClipMachine machine, int pathHash) => OnStateMachineExitEvent.Raise(machine, pathHash);
}
