namespace Ostrelle.Game;

/// <summary>What a flick asks for.</summary>
public struct KickData
{
    public FlickData flickData;
    public bool isValid;

    /// <summary>The aimed point on the plane of the goal.</summary>
    public Vector3 worldTarget;

    public Vector2 viewportHeading;

    /// <summary>How far the finger had risen by then, in heights of the view.</summary>
    public float rise;

    public override readonly string ToString() =>
        $"[KickData]\nFlickData:\n{flickData}\n\nIsValid:{isValid}\nworldTarget:{worldTarget}\nviewportHeading:{viewportHeading}\n\n\n";
}
