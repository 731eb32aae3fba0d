/*
 * Keeps the values that steer transitions and blends, all as floats in one array indexed by the
 * graph's parameter numbers. Setters and getters look up the name first; an unknown one is logged,
 * then ignored or read as 0, while without a graph this happens silently.
 */
namespace Ostrelle.Engine;

public sealed partial class ClipMachine
{
    private float[] values = [];

    /// <summary>The parameters in the order of the graph; switches count as 0 and 1.</summary>
    private float[] Values
    {
        get
        {
            // Empty means not filled yet: ResetAll empties the array, and the next access copies
            // the defaults anew.
            if (values.Length == 0 && graph) values = [.. graph.Parameters.Select(static p => p.Default)];
            return values;
        }
    }

    public void Set(string parameter, bool value) => SetValue(parameter, value ? 1 : 0);

    /// <summary>
    /// A float holds whole numbers exactly only up to 16777216; larger ones may come back rounded.
    /// </summary>
    public void Set(string parameter, int value) => SetValue(parameter, value);

    public void Set(string parameter, float value) => SetValue(parameter, value);

    /// <summary>Sets a trigger, which stays set until a transition takes it.</summary>
    public void Trigger(string parameter) => SetValue(parameter, 1);

    public void ResetTrigger(string parameter) => SetValue(parameter, 0);

    public bool GetBool(string parameter) => GetFloat(parameter) != 0;

    /// <summary>
    /// The cast cuts towards zero: 2.7 gives 2, -2.7 gives -2.
    /// </summary>
    public int GetInt(string parameter) => (int)GetFloat(parameter);

    public float GetFloat(string parameter) => Number(parameter) is var n && n >= 0 ? Values[n] : 0;

    private void SetValue(string parameter, float value)
    {
        var number = Number(parameter);
        if (number >= 0) Values[number] = value;
    }

    private int Number(string parameter)
    {
        if (!graph) return -1;
        var number = graph.ParameterNumber(parameter);
        if (number < 0) Log.Warning($"'{Object.Path}' has no parameter '{parameter}'.");
        return number;
    }

    /// <summary>
    /// Restart drops pending triggers here but leaves other kinds as they are. It goes over the
    /// field, not the property, so an unfilled array stays unfilled.
    /// </summary>
    private void ResetTriggers()
    {
        for (var i = 0; i < values.Length; i++)
            if (graph!.Parameters[i].Kind == ParameterKind.Trigger) values[i] = 0;
    }
}
