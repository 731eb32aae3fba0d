namespace Ostrelle.Game;

/// <summary>Draws a pattern as a row of dots, from one place on it to another.</summary>
public sealed class GestureRibbon : Component
{
    private const int DotCount = 60;

    /// <summary>Stands switched off beside the others.</summary>
    public SpriteWidget _Dot;

    private readonly List<SpriteWidget> dots = [];

    /// <summary>The part that shows, each end from 0 to 1.</summary>
    [Runtime] public float From { get; private set; }

    [Runtime] public float To { get; private set; }

    /// <summary>Begins a pattern; nothing of it shows yet.</summary>
    public void Begin(GestureSpline spline)
    {
        while (dots.Count < DotCount) dots.Add(Utilities.AddChild(Object, _Dot.Object).Get<SpriteWidget>());
        for (var i = 0; i < DotCount; i++) dots[i].Transform.LocalPosition = new Vector3(spline.At(Share(i)), 0);
        Show(0, 0);
    }

    public void Show(float from, float to)
    {
        (From, To) = (from, to);
        for (var i = 0; i < dots.Count; i++) dots[i].Object.SetActive(Share(i) >= from && Share(i) < to);
    }

    private static float Share(int dot) => (float)dot / DotCount;
}
