namespace Ostrelle.Engine;

/// <summary>Has the children of a list pop up one after the other whenever the list shows.</summary>
[Element("cascade", Joins = true)]
public sealed class Cascade : Component
{
    /// <summary>From here on all come together, so that nobody waits for a long list.</summary>
    private const int LastInTurn = 12;

    private const float FirstSize = 0.6f;

    private readonly List<SceneObject> coming = [];
    private float time;
    private bool isPlaying;

    /// <summary>Seconds from one child to the next.</summary>
    [Markup("step")] public float Step { get; set; } = 0.035f;

    /// <summary>Seconds that a child takes to come to rest.</summary>
    [Markup("time")] public float Duration { get; set; } = 0.24f;

    /// <summary>Seconds before the first child comes.</summary>
    [Markup("delay")] public float StartDelay { get; set; }

    /// <summary>Plays anew, for lists that were filled late.</summary>
    public void Play()
    {
        (time, isPlaying) = (-StartDelay, true);
        Place();
    }

    protected override void OnSwitchedOn() => Play();

    protected override void OnSwitchedOff()
    {
        isPlaying = false;
        foreach (var child in coming) Zoom(child, 1);
    }

    protected override void OnFrame()
    {
        if (!isPlaying) return;
        time += Clock.RealDelta;
        Place();
    }

    /// <summary>Also called before the first frame, or the whole list would flash up in it.</summary>
    private void Place()
    {
        var turn = 0;
        // A row that leaves the list on its way in may come back when all others stand.
        foreach (var child in coming)
            if (child.Parent != Object) Zoom(child, 1);
        coming.Clear();
        foreach (var child in Object.Children)
        {
            if (!child.ActiveSelf) continue;
            coming.Add(child);
            var factor = Math.Clamp((time - turn * Step) / Duration, 0, 1);
            Zoom(child, factor > 0 ? Maths.Lerp(FirstSize, 1, Ease.Spring.Apply(factor)) : 0);
            if (turn < LastInTurn) turn++;
            isPlaying = factor < 1;
        }
    }

    private static void Zoom(SceneObject child, float zoom)
    {
        if (child && child.Transform is WidgetTransform area) area.ShownZoom = zoom;
    }
}
