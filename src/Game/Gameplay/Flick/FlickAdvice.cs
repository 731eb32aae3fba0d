namespace Ostrelle.Game;

/// <summary>Tells why nothing came of a flick; a tap was none.</summary>
public sealed class FlickAdvice : Component
{
    /// <summary>In screen heights.</summary>
    private const float ShortestFlick = 0.1f;

    /// <summary>Raised with the key of the reason's text.</summary>
    public readonly Signal<string> OnRefused = new();

    private Vector2 pressedAt;

    protected override void OnWake() => Get<FlickInterpreter>().OnFlickRefused.Add(this, _ => Refuse("flick_up"));

    protected override void OnFrame()
    {
        if (Input.WentDown) pressedAt = Input.Pointer;
        var isOver = Input.Touches.Count > 0 && Input.Touches[0].Phase == TouchPhase.Ended;
        if (isOver && pressedAt.Y > Get<FlickTracker>().CalcFlickStartYThreshold() * Screen.Height) Refuse("flick_at_ball");
    }

    private void Refuse(string reason)
    {
        if (Vector2.Distance(pressedAt, Input.Pointer) >= ShortestFlick * Screen.Height) OnRefused.Raise(reason);
    }
}
