namespace Ostrelle.Engine;

/// <summary>The states of a clip machine with their transitions; read from a text in the content.</summary>
public sealed class ClipGraph : Asset
{
    private readonly Dictionary<string, int> parameterNumbers = [];
    private readonly Dictionary<string, int> stateNumbers = [];

    /// <param name="states">The first one is the default state.</param>
    /// <param name="fromAny">Transitions that count whatever the current state; they come before the state's own.</param>
    public ClipGraph(IReadOnlyList<GraphParameter> parameters, IReadOnlyList<GraphState> states, IReadOnlyList<GraphTransition> fromAny)
    {
        (Parameters, States, FromAny) = (parameters, states, fromAny);
        for (var i = 0; i < parameters.Count; i++) parameterNumbers.Add(parameters[i].Name, i);
        for (var i = 0; i < states.Count; i++) stateNumbers.Add(states[i].Name, i);
        foreach (var transition in fromAny) Resolve(transition);
        foreach (var state in states)
        {
            foreach (var transition in state.Transitions) Resolve(transition);
            state.BlendXNumber = ParameterNumber(state.BlendX);
            state.BlendYNumber = ParameterNumber(state.BlendY);
        }
    }

    public IReadOnlyList<GraphParameter> Parameters { get; }

    public IReadOnlyList<GraphState> States { get; }

    public IReadOnlyList<GraphTransition> FromAny { get; }

    internal int ParameterNumber(string name) => parameterNumbers.GetValueOrDefault(name, -1);

    internal int StateNumber(string name) => stateNumbers.GetValueOrDefault(name, -1);

    private void Resolve(GraphTransition transition)
    {
        transition.TargetNumber = StateNumber(transition.Target);
        if (transition.TargetNumber < 0) throw new ArgumentException($"There is no state '{transition.Target}'.");
        foreach (var condition in transition.Conditions)
        {
            condition.Number = ParameterNumber(condition.Parameter);
            if (condition.Number < 0) throw new ArgumentException($"There is no parameter '{condition.Parameter}'.");
            if (Parameters[condition.Number].Kind == ParameterKind.Trigger) transition.HasTrigger = true;
        }
    }
}

public enum ParameterKind
{
    Bool, Int, Float, Trigger,
}

public sealed record GraphParameter(string Name, ParameterKind Kind, float Default = 0);

/// <summary>One clip, several mixed by two parameters, or none: such a state counts as one second long.</summary>
public sealed class GraphState(string name, IReadOnlyList<BlendPoint> clips, IReadOnlyList<GraphTransition> transitions)
{
    public string Name { get; } = name;

    public IReadOnlyList<BlendPoint> Clips { get; } = clips;

    public IReadOnlyList<GraphTransition> Transitions { get; } = transitions;

    public string BlendX { get; init; } = "";

    public string BlendY { get; init; } = "";

    public float Speed { get; init; } = 1;

    /// <summary>The group of states that this one belongs to, or empty.</summary>
    public string Group { get; init; } = "";

    public float Length { get; } = clips.Count > 0 && clips[0].Clip.Length > 0 ? clips[0].Clip.Length : 1;

    internal bool Loops { get; } = clips.Count > 0 && clips[0].Clip.Wrap == WrapMode.Loop;

    internal int BlendXNumber { get; set; } = -1;

    internal int BlendYNumber { get; set; } = -1;
}

/// <summary>A clip and the values of the two blend parameters at which it plays alone.</summary>
public sealed record BlendPoint(Clip Clip, Vector2 At = default);

public enum Comparison
{
    Equal, NotEqual, Greater, Less,
}

/// <summary>A comparison of a parameter; without one, a trigger or bool that must be set.</summary>
public sealed record GraphCondition(string Parameter, Comparison Comparison = Comparison.NotEqual, float Value = 0)
{
    internal int Number { get; set; }

    internal bool Holds(float value) => Comparison switch
    {
        Comparison.Equal => value == Value,
        Comparison.NotEqual => value != Value,
        Comparison.Greater => value > Value,
        _ => value < Value,
    };
}

/// <summary>Taken when all conditions hold and the state has played up to the exit time, if there is one.</summary>
/// <param name="ExitTime">Normalised time.</param>
/// <param name="Fade">Seconds over which the old pose fades out; the new state is the current one from the start.</param>
public sealed record GraphTransition(string Target, IReadOnlyList<GraphCondition> Conditions, float ExitTime = 0, float Fade = 0)
{
    internal int TargetNumber { get; set; }

    internal bool HasTrigger { get; set; }
}
