/*
 * Judges a single drawing for whoever calls TrackGesture. The recognizer's next line goes to
 * Judge, which stops listening and raises OnSuccess or OnFail, so each further try needs a new
 * call. OnFrame then shows the figures for HoldTime seconds.
 */
namespace Ostrelle.Game;

/// <summary>Waits for one pattern to be drawn, and says how well that went.</summary>
public sealed class GestureInterpreter : Component
{
    private const float HoldTime = 5;

    public readonly Signal<GestureSpline> OnSuccess = new();
    public readonly Signal<GestureSpline> OnFail = new();

    public GestureRecognizer recognizer;
    /// <summary>
    /// On the recognizer's scale, 1 - distance / 0.25, a score of 0.2 means a distance of 0.2.
    /// </summary>
    public float minimumAccuracy = 0.2f;

    private DevPanel panel;
    private GestureSpline tracked;
    private DrawnGesture last;
    /// <summary>
    /// Starts so far back that no figures show before the first drawing.
    /// </summary>
    private float told = -HoldTime;

    /// <returns>The pattern's number.</returns>
    public int TrackGesture(GestureSpline template)
    {
        tracked = template;
        recognizer.OnGesture.AddOnce(Judge);
        // This is -1 if the template isn't one of the recognizer's patterns.
        return recognizer.Templates.IndexOf(template);
    }

    protected override void OnFrame()
    {
        if (Clock.Time - told > HoldTime) return;
        if (!panel) panel = DevPanel.For(this);
        panel.Begin(new Rect(Screen.Width - 150, Screen.Height - 120, 150, 120));
        panel.Label($"Distance: {last.MatchDistance:0.00}");
        panel.Label($"Accuracy: {last.MatchScore * 100:0}%");
        panel.Label($"Time: {last.ElapsedTime:0.0} secs");
    }

    private void Judge(DrawnGesture gesture)
    {
        // Done before the signals are raised, so that a listener can call TrackGesture at once
        // without losing the new subscription.
        recognizer.OnGesture.Remove(Judge);
        (last, told) = (gesture, Clock.Time);
        (gesture.Template == tracked && gesture.MatchScore >= minimumAccuracy ? OnSuccess : OnFail).Raise(tracked);
    }
}
