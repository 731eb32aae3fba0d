namespace Ostrelle.Game;

/// <summary>
/// An avatar who is shown to the player looks at him, and follows the pointer while it moves: first with his eyes, then
/// with head and shoulders. It comes on top of whatever his clips do.
/// </summary>
public sealed class Attention : Component
{
    private const float MostAside = 58;
    private const float MostUp = 24;

    /// <summary>Whoever stands behind him is not looked at.</summary>
    private const float Behind = 115;

    /// <summary>How near to the viewer the pointer seems to be, as a share of the way to him.</summary>
    private const float PointerDepth = 0.85f;

    /// <summary>Seconds for which a pointer that rests is worth a look.</summary>
    private const float Interest = 2.5f;

    /// <summary>The bones that turn, with their shares.</summary>
    private static readonly (string Bone, float Share)[] joints = [("Bip001_Spine2", 0.2f), ("Bip001_Neck", 0.35f), (Footballer.Head, 0.45f)];

    private (Transform Bone, float Share)[] turning;
    private LiveEyes eyes;
    private Vector2 pointer;
    private float rested = Interest;

    /// <summary>Degrees to his right, and up.</summary>
    private Vector2 turned;

    /// <summary>From where he is seen. Without one that is on he minds his own business.</summary>
    [Runtime] public Camera Viewer { get; set; }

    /// <summary>Turns a figure to whoever sees it through a camera.</summary>
    public static void Draw(SceneObject figure, Camera viewer)
    {
        if (figure.Get<Attention>() is { } attention && attention) attention.Viewer = viewer;
    }

    protected override void OnWake()
    {
        turning = Array.ConvertAll(joints, joint => (Object.FindDeep(joint.Bone).Transform, joint.Share));
        eyes = GetInChildren<LiveEyes>();
    }

    protected override void OnLateFrame()
    {
        var wanted = Viewer && Viewer.IsOn ? FindDirection() : Vector2.Zero;
        turned = Vector2.Lerp(turned, wanted, 1 - MathF.Exp(-Clock.Delta * 5));
        if (eyes) eyes.Aim = Vector2.Clamp((wanted - turned) * 3, new Vector2(-80), new Vector2(80));
        foreach (var (bone, share) in turning)
            bone.Rotation = Turn(Vector3.UnitY, turned.X * share) * Turn(Transform.Right, -turned.Y * share) * bone.Rotation;
    }

    private static Quaternion Turn(Vector3 axis, float degrees) => Quaternion.CreateFromAxisAngle(axis, degrees * Maths.DegreesToRadians);

    /// <summary>To the player, or to where the pointer is if it has just been moved, and not for a popup before him.</summary>
    private Vector2 FindDirection()
    {
        if (Input.Pointer != pointer) (pointer, rested) = (Input.Pointer, 0);
        else rested += Clock.Delta;
        var head = turning[^1].Bone.Position;
        var place = Viewer.Transform.Position;
        if (rested < Interest && !ZVUI.pCurrentExclusiveUI) place = Viewer.ScreenToWorld(new Vector3(pointer, Vector3.Distance(place, head) * PointerDepth));
        var way = Transform.DirectionToLocal(place - head);
        var aside = MathF.Atan2(way.X, way.Z) / Maths.DegreesToRadians;
        if (MathF.Abs(aside) > Behind) return Vector2.Zero;
        var up = MathF.Atan2(way.Y, new Vector2(way.X, way.Z).Length()) / Maths.DegreesToRadians;
        return new Vector2(Math.Clamp(aside, -MostAside, MostAside), Math.Clamp(up, -MostUp, MostUp));
    }
}
