namespace Ostrelle.Game;

/// <summary>Chooses patterns to draw.</summary>
public sealed class GestureServer : Component
{
    public GestureRecognizer recognizer;

    private GestureSpline served;

    public GestureSpline Serve() => served = Chance.Pick(recognizer.Templates);

    /// <summary>The last one again.</summary>
    public GestureSpline ReServe() => served ? served : Serve();
}
