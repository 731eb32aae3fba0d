namespace Ostrelle.Game;

/// <summary>A hand that draws a flick from the ball to the goal, again and again, and leaves dots behind.</summary>
public sealed class FlickHint : Component
{
    private const float Rest = 0.5f;
    private const float Stroke = 0.4f;
    private const float Fade = 0.7f;

    private static readonly Vector2 start = new(0, -505);

    /// <summary>Well below the bar and inside the post: whoever copies the stroke roughly still scores.</summary>
    private static readonly Vector2 end = new(250, 170);

    /// <summary>The way leads past here: round a wall, with room for a shorter or flatter copy, or straight on.</summary>
    private static readonly Vector2 round = new(400, 0);
    private static readonly Vector2 straight = (start + end) / 2;

    /// <summary>From the finger's tip to the middle of the hand's picture.</summary>
    private static readonly Vector3 fingertip = new(5, -60, 0);

    public Widget _Hand;
    public SceneObject _Dots;

    private Widget[] dots;
    private bool isBent = true;
    private float time;

    /// <summary>Where the finger is after a share of the stroke, from the middle of the screen.</summary>
    public static Vector2 At(float share, bool isBent)
    {
        var bend = isBent ? round : straight;
        return Vector2.Lerp(Vector2.Lerp(start, bend, share), Vector2.Lerp(bend, end, share), share);
    }

    public void Show(bool isBent)
    {
        this.isBent = isBent;
        Object.SetActive(true);
        LayDots();
    }

    protected override void OnWake()
    {
        dots = [.. _Dots.GetAllInChildren<Widget>(includeInactive: true)];
        LayDots();
    }

    protected override void OnSwitchedOn() => time = 0;

    protected override void OnFrame()
    {
        time = (time + Clock.Delta) % (Rest + Stroke + Fade);
        var share = Math.Clamp((time - Rest) / Stroke, 0, 1);
        var visible = Math.Clamp((Rest + Stroke + Fade - time) / Fade, 0, 1);
        Place(_Hand, share);
        _Hand.Transform.LocalPosition += fingertip;
        _Hand.Alpha = Math.Min(visible, time / (Rest / 2));
        for (var i = 0; i < dots.Length; i++) dots[i].Alpha = (i + 0.5f) / dots.Length <= share ? visible * 0.9f : 0;
    }

    private void LayDots()
    {
        for (var i = 0; i < dots.Length; i++) Place(dots[i], (i + 0.5f) / dots.Length);
    }

    private void Place(Widget widget, float share) => widget.Transform.LocalPosition = new Vector3(At(share, isBent), 0);
}
