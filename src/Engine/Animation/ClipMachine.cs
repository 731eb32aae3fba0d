namespace Ostrelle.Engine;

/// <summary>Plays the clips of a graph of states, steered by parameters.</summary>
public sealed class ClipMachine : Component
{
    public ClipGraph? Graph { get; set; }

    /// <summary>0 freezes the clips; parameters are still taken.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Whether the clips' root motion moves this object.</summary>
    public bool AppliesRootMotion { get; set; } = true;

    public bool IsReady => throw new NotImplementedException();

    /// <summary>Asked once a frame for the targets of head and hands.</summary>
    [Runtime] public Action<ReachTargets>? Reaching { get; set; }

    public void Set(string parameter, bool value) => throw new NotImplementedException();

    public void Set(string parameter, int value) => throw new NotImplementedException();

    public void Set(string parameter, float value) => throw new NotImplementedException();

    public void Trigger(string parameter) => throw new NotImplementedException();

    public void ResetTrigger(string parameter) => throw new NotImplementedException();

    public bool GetBool(string parameter) => throw new NotImplementedException();

    public int GetInt(string parameter) => throw new NotImplementedException();

    public float GetFloat(string parameter) => throw new NotImplementedException();

    /// <summary>Whether the current state has this name; a state that is being entered is the current one.</summary>
    public bool IsIn(string state) => throw new NotImplementedException();

    /// <summary>From 0 at the entry of the current state, growing past 1.</summary>
    public float NormalizedTime => throw new NotImplementedException();

    public void Play(string state, float normalizedTime = 0) => throw new NotImplementedException();

    /// <summary>Back to the default state and values.</summary>
    public void ResetAll() => throw new NotImplementedException();
}

/// <summary>The states of a clip machine with their transitions; read from a text in the content.</summary>
public sealed class ClipGraph : Asset;

/// <summary>Where a figure's head looks and its hands reach, with weights from 0 to 1 for the hands.</summary>
public sealed class ReachTargets
{
    public Vector3? LookAt { get; set; }

    public Vector3 LeftHand { get; set; }

    public float LeftHandWeight { get; set; }

    public Vector3 RightHand { get; set; }

    public float RightHandWeight { get; set; }
}
