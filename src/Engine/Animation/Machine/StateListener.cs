namespace Ostrelle.Engine;

/// <summary>A component beside a clip machine that hears of its states. The layer is always 0.</summary>
public abstract class StateListener : Component
{
    protected internal virtual void OnStateEntered(ClipMachine machine, string state, int layer) { }

    protected internal virtual void OnStateLeft(ClipMachine machine, string state, int layer) { }

    /// <summary>Every frame in which the state goes on.</summary>
    protected internal virtual void OnStateUpdated(ClipMachine machine, string state, int layer) { }

    /// <summary>Every frame in which the state's clip moves the object over the ground.</summary>
    protected internal virtual void OnStateMoved(ClipMachine machine, string state, int layer) { }

    /// <summary>A group of states was entered from outside.</summary>
    protected internal virtual void OnGroupEntered(ClipMachine machine, int pathHash) { }

    protected internal virtual void OnGroupLeft(ClipMachine machine, int pathHash) { }
}
