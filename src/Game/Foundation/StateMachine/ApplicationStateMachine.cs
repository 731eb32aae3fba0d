/*
 * Switches by name between the states in its list, and tells them and its own listeners of the
 * change. ChangeState finds the target, asks the masks of both states, raises Exit on the old one
 * and Enter on the new one, and keeps the new one at the end of the history. Behaviours join a
 * state through Register, which has to find that state in the list already. A state's index in the
 * list is its bit in the masks, so reordering the list alters which changes are allowed.
 */
namespace Ostrelle.Game;

/// <summary>A state machine for any object. The screens of the game follow another one, <c>GraskFSM</c>.</summary>
public sealed class ApplicationStateMachine : Component
{
    public List<ApplicationState> states = [];
    public bool initDefault = true;

    /// <summary>The position of the first state, from 1; 0 for none.</summary>
    public int defaultState;

    private readonly List<ApplicationState> history = [];

    public readonly Signal OnStateChanged = new();

    /// <summary>Raised when the wanted state may not follow the present one.</summary>
    public readonly Signal OnStateChangeFromCancelled = new();

    /// <summary>Raised when the present state may not lead to the wanted one.</summary>
    public readonly Signal OnStateChangeToCancelled = new();

    public IReadOnlyList<ApplicationState> History => history;

    public ApplicationState CurrentState => history.LastOrDefault();

    public ApplicationState PreviousState => history.Count > 1 ? history[^2] : null;

    /// <summary>
    /// Mask 5 (binary 101) holds positions 0 and 2 but not 1; -1 holds all. The shift counts modulo
    /// 32, so position 32 shares the bit of position 0.
    /// </summary>
    public static bool LayerMaskContainsLayer(int mask, int layer) => (mask & (1 << layer)) != 0;

    public void ChangeState(string stateName)
    {
        if (Find(stateName) is not { } target)
        {
            ZVDebug.LogError("No state by that name was found in the state machine!");
            return;
        }
        if (CurrentState is { } current)
        {
            // Asked first: when both masks refuse, only OnStateChangeFromCancelled is raised. The
            // first change finds no present state and skips both tests.
            if (!LayerMaskContainsLayer(target.fromFlags, states.IndexOf(current)))
            {
                OnStateChangeFromCancelled.Raise();
                return;
            }
            if (!LayerMaskContainsLayer(current.toFlags, states.IndexOf(target)))
            {
                OnStateChangeToCancelled.Raise();
                return;
            }
            current.Exit.Raise();
            foreach (var behaviour in current.targets) behaviour.isRunning = false;
        }
        // Added between Exit and Enter, because CurrentState is the last entry: Exit handlers
        // still see the old state, Enter handlers the new one.
        history.Add(target);
        target.Enter.Raise();
        foreach (var behaviour in target.targets) behaviour.isRunning = true;
        OnStateChanged.Raise();
    }

    public void Register(string stateName, Action callOnEnter, Action callOnExit, ApplicationStateBase target = null)
    {
        if (Find(stateName) is not { } state)
        {
            ReportUnknown(stateName, "registering");
            return;
        }
        state.Enter.Add(callOnEnter);
        state.Exit.Add(callOnExit);
        if (target) state.targets.Add(target);
    }

    public void UnRegister(string stateName, Action callOnEnter, Action callOnExit, ApplicationStateBase target = null)
    {
        if (Find(stateName) is not { } state)
        {
            ReportUnknown(stateName, "unregistering");
            return;
        }
        state.Enter.Remove(callOnEnter);
        state.Exit.Remove(callOnExit);
        state.targets.Remove(target);
    }

    protected override void OnBegin()
    {
        if (initDefault && defaultState > 0) ChangeState(states[defaultState - 1].name);
    }

    private ApplicationState Find(string stateName) => states.Find(state => Utilities.Equals(state.name, stateName));

    private void ReportUnknown(string stateName, string doing) =>
        ZVDebug.LogError($"No state in state machine '{Name}' by the name {stateName} was found while {doing} a state!");
}
