namespace Ostrelle.Game;

/// <summary>Carries a body to and fro across the pitch.</summary>
public sealed class BackAndForth : BaseBehaviour
{
    /// <summary>From the middle to each end.</summary>
    public float distanceLeft;

    /// <summary>Seconds from end to end.</summary>
    public float moveTime;
    public bool goingLeft = true;

    private Vector3 left, right;
    private float timeSinceReverse;

    protected override void OnBegin()
    {
        var way = new Vector3(distanceLeft, 0, 0);
        (left, right) = (Transform.Position + way, Transform.Position - way);
    }

    protected override void OnFrame()
    {
        var (from, to) = goingLeft ? (right, left) : (left, right);
        rigidbody.MoveTo(Maths.Lerp(from, to, timeSinceReverse / moveTime));
        timeSinceReverse += Clock.Delta;
        if (timeSinceReverse < moveTime) return;
        timeSinceReverse = 0;
        goingLeft = !goingLeft;
    }
}
