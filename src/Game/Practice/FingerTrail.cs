namespace Ostrelle.Game;

/// <summary>A fading streak on the screen behind the finger, so that one sees how the flick was bent.</summary>
public sealed class FingerTrail : Component
{
    /// <summary>So many metres before the camera it hangs in the world.</summary>
    private const float Depth = 1;

    private Trail trail;

    public void Show(Material material) => trail = Object.Add<Trail>(t =>
        (t.SharedMaterial, t.Width, t.Taper, t.Seconds, t.StartColor) = (material, 0.02f, 0.1f, 0.22f, Color.White.WithAlpha(0.8f)));

    protected override void OnLateFrame()
    {
        if (Input.WentDown) trail.Clear();
        foreach (var sample in Input.Way)
        {
            Transform.Position = Camera.Main.ViewportToWorld(new Vector3(sample.Position / Screen.Size, Depth));
            trail.Pass(Transform.Position, (float)(Input.Way[^1].Time - sample.Time) * Clock.Scale);
        }
    }
}
