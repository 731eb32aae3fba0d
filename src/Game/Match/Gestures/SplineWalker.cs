namespace Ostrelle.Game;

/// <summary>Runs along a pattern, over and over.</summary>
public sealed class SplineWalker : Component
{
    /// <summary>For the whole way.</summary>
    public float Seconds = 1.5f;

    [Runtime] public GestureSpline Spline;

    private float way;

    protected override void OnFrame()
    {
        if (!Spline) return;
        way = Maths.Repeat(way + Clock.Delta / Seconds, 1);
        Transform.LocalPosition = new Vector3(Spline.At(way), 0);
    }
}
