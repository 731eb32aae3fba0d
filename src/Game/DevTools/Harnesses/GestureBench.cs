/*
 * Joins four gesture components to one panel. OnBegin registers callbacks that write the outcome
 * of a trace, a drawing or a sequence into one shared string. OnFrame redraws the panel, starts a
 * round when a button is pressed and prints that string last.
 */
namespace Ostrelle.Game;

/// <summary>Tries the traced pattern, and drawing patterns from memory: <c>./play --scene bench-gesture</c>.</summary>
public sealed class GestureBench : Component
{
    public GesturePanel tracing;
    public GestureServer server;
    public GestureInterpreter interpreter;
    public GestureSequence sequence;

    private DevPanel panel;
    private float difficulty;
    private string said = "";

    protected override void OnBegin()
    {
        interpreter.OnSuccess.Add(template => said = $"{template.Name}: yes!");
        interpreter.OnFail.Add(template => said = $"{template.Name}: no");
        tracing.OnGestureComplete.Add(result => said = $"{result.percentComplete:P0}, {result.score} points");
        sequence.OnComplete.Add(() => said = "All of them!");
    }

    protected override void OnFrame()
    {
        if (!panel) panel = DevPanel.For(this);
        panel.Begin(new Rect(8, 8, 200, 0));
        panel.Label($"Difficulty: {difficulty:0.00}");
        difficulty = panel.Slider(difficulty, 0, 1);
        // The draw starts at 1, so the pattern with the value 0 is not served.
        if (panel.Button("Trace a pattern")) tracing.Serve((GesturePattern)Chance.Range(1, (int)GesturePattern.NumGestures), difficulty);
        if (panel.Button("Draw one")) Ask(server.Serve());
        if (panel.Button("The same again")) Ask(server.ReServe());
        if (panel.Button("Draw these")) sequence.Generate();
        panel.Label(said);
    }

    /// <summary>
    /// TrackGesture returns before the text is assigned, so the prompt replaces what a callback may
    /// have written during the call.
    /// </summary>
    private void Ask(GestureSpline template) => said = $"{interpreter.TrackGesture(template)}: {template.Name}";
}
