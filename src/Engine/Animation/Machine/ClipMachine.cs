namespace Ostrelle.Engine;

/// <summary>Plays the clips of a graph of states, steered by parameters.</summary>
public sealed partial class ClipMachine : Animated
{
    [Authored] private ClipGraph? graph;
    private int state = -1;
    private float time;

    /// <summary>Rises with every state entered, so that an event handler that enters one ends the events of the last.</summary>
    private int entries;

    public ClipGraph? Graph
    {
        get => graph;
        set
        {
            graph = value;
            Unbind();
            if (IsOn) ResetAll();
        }
    }

    /// <summary>0 freezes the clips; parameters and transitions still count.</summary>
    public float Speed { get; set; } = 1;

    /// <summary>Whether the machine, switched off and on again, goes on where it was; otherwise it begins anew.</summary>
    public bool KeepsState { get; set; }

    /// <summary>The machine has a graph and has been switched on.</summary>
    public bool IsReady => state >= 0;

    /// <summary>The name of the current state; a state that is being entered is the current one.</summary>
    public string Current => state < 0 ? "" : graph!.States[state].Name;

    /// <summary>From 0 at the entry of the current state, growing past 1.</summary>
    public float NormalizedTime => time;

    public bool IsIn(string name) => Current == name;

    public void Play(string name, float normalizedTime = 0)
    {
        var number = graph ? graph.StateNumber(name) : -1;
        if (number >= 0) Enter(number, normalizedTime);
        else Log.Warning($"'{Object.Path}' has no state '{name}'.");
    }

    /// <summary>Back to the default state and values.</summary>
    public void ResetAll()
    {
        values = [];
        Restart();
    }

    /// <summary>Bools and numbers outlive a time switched off in any case.</summary>
    protected override void OnSwitchedOn()
    {
        if (!KeepsState || state < 0) Restart();
    }

    internal override void Evaluate(float delta)
    {
        if (state < 0) return;
        var playing = graph!.States[state];
        var (from, to) = (time, time + delta * Speed * playing.Speed / playing.Length);
        time = to;
        MixClips(playing);
        var moved = Travel(playing, from, to);
        if (TakeTransition()) MixClips(graph.States[state]);
        else ReportUpdate(moved);
        Pose(delta * Speed);
        Reach(delta * Speed);
        Fire(EventsOf(playing), playing.Length, playing.Loops, from * playing.Length, to * playing.Length, entries);
    }

    private void Restart()
    {
        ResetTriggers();
        state = -1;
        if (graph) Enter(0);
    }

    private void Enter(int next, float normalizedTime = 0, float fade = 0)
    {
        ReportChange(state, next);
        if (fade > 0) this.fade.Begin(Limbs, fade);
        else this.fade.Cancel();
        state = next;
        time = normalizedTime;
        entries++;
    }

    private bool TakeTransition()
    {
        var transition = First(graph!.FromAny, fromAny: true) ?? First(graph.States[state].Transitions, fromAny: false);
        if (transition is null) return false;
        for (var i = 0; i < transition.Conditions.Count; i++)
        {
            var parameter = transition.Conditions[i].Number;
            if (graph.Parameters[parameter].Kind == ParameterKind.Trigger) Values[parameter] = 0;
        }
        Enter(transition.TargetNumber, 0, transition.Fade);
        return true;
    }

    private GraphTransition? First(IReadOnlyList<GraphTransition> transitions, bool fromAny)
    {
        for (var i = 0; i < transitions.Count; i++)
        {
            var transition = transitions[i];
            // Without a trigger, a transition from any state would enter its own target again in every frame.
            if (fromAny && transition.TargetNumber == state && !transition.HasTrigger) continue;
            if (time >= transition.ExitTime && Holds(transition.Conditions)) return transition;
        }
        return null;
    }

    private bool Holds(IReadOnlyList<GraphCondition> conditions)
    {
        for (var i = 0; i < conditions.Count; i++)
            if (!conditions[i].Holds(Values[conditions[i].Number])) return false;
        return true;
    }
}
