/*
 * Ties a behaviour to one named state of an ApplicationStateMachine. Waking settles the name and
 * the machine, and switching on hands Enter and Exit to that machine, which calls them on a change
 * of state and sets isRunning itself.
 */
namespace Ostrelle.Game;

/// <summary>A behaviour that runs while its state is the present one.</summary>
public abstract class ApplicationStateBase : Component
{
    public ApplicationStateMachine stateMachine;
    public string stateName;
    public bool isRunning;
    private bool initialized;

    public virtual void OnEnabled() { }

    public abstract void Enter();

    public abstract void Exit();

    /// <summary>Without a state of its own, "HomeLogic" belongs to "home", and to the machine of its parent.</summary>
    protected override void OnWake()
    {
        if (string.IsNullOrEmpty(stateName))
        {
            var lower = Name.ToLowerInvariant();
            var cut = lower.IndexOf("logic", StringComparison.Ordinal);
            // "HomeLogic" has its cut at 4 and gives "home" in lower case; a cut of 0
            // ("LogicHome") or -1 (no "logic") keeps the whole name as written.
            stateName = cut > 0 ? lower[..cut] : Name;
            ZVDebug.LogWarning($"Gameobject '{Name}' registered name as state name since one was not provided.");
        }
        if (stateMachine) return;
        if (Object.Parent) stateMachine = Object.Parent.Get<ApplicationStateMachine>();
        ZVDebug.LogWarning(stateMachine
            ? $"Gameobject '{Name}' registered to parent's state machine since one was not provided."
            : $"Gameobject '{Name}' state machine not set and parent is not a state machine to allow for automatic setup.  This state will not respond to state changes.");
    }

    protected override void OnSwitchedOn()
    {
        if (initialized) return;
        initialized = true;
        if (stateMachine) stateMachine.Register(stateName, Enter, Exit, this);
        // Runs even without a machine, and after the registration where there is one.
        OnEnabled();
    }

    protected override void OnSwitchedOff()
    {
        if (stateMachine) stateMachine.UnRegister(stateName, Enter, Exit, this);
    }
}
