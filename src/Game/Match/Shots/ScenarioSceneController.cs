namespace Ostrelle.Game;

/// <summary>
/// For laying out a shot in a scene: says where the men of a sketch stand and where they look. The game itself doesn't read it.
/// </summary>
public sealed class ScenarioSceneController : Component
{
    /// <summary>The room that a man takes on the ground.</summary>
    public static readonly Vector3 CHAR_GIZMO = new(1, 0, 1);

    public ShotScenarioData data = new();
    [Optional] public Transform player;
    [Optional] public Transform ball;
    public Bounds areaBounds;
    public Bounds goalieBounds;

    /// <summary>Seen from <see cref="NormalizedGoal"/>; all others are seen from <see cref="NormalizedWorld"/>.</summary>
    public Vector3 goalTenderPosition;

    public Vector3 NormalizedGoal => areaBounds.Center + new Vector3(0, -0.25f, 0.25f) * areaBounds.Size;

    public Vector3 NormalizedWorld => areaBounds.Center + new Vector3(0, -0.25f, -0.25f) * areaBounds.Size;

    public Vector3 BallForward => Vector3.Transform(Vector3.UnitZ, Maths.FromEuler(0, data.ballDirection, 0));

    public Vector3 PlayerForward => GetForward(Kicker, NormalizedGoal);

    public Vector3 GoalTenderForward => GetForward(goalTenderPosition + NormalizedGoal, Kicker);

    private Vector3 Kicker => data.playerPosition + NormalizedWorld;

    public static Vector3 GetForward(Vector3 origin, Vector3 target) => Vector3.Normalize(target - origin);

    public Vector3 GetDefenderForward(DefenderData defender) => GetForward(defender.position + NormalizedWorld, Kicker);
}
