namespace Ostrelle.Game;

/// <summary>Keeps its face turned to a named object.</summary>
public sealed class ObLookAt : BaseBehaviour
{
    /// <summary>Metres down for each metre away.</summary>
    private const float DeepestLook = 0.35f;

    public string _LookAtObjectName = "";
    public Vector3 _OffsetAngle;

    /// <summary>
    /// Whether it looks on where it last did while the object is behind its parent, and never far down: who sits can't turn all the way round,
    /// nor bend to what lies at his feet or has fallen out of the world.
    /// </summary>
    public bool OnlyAhead;

    private SceneObject mLookAtObject;

    protected override void OnSwitchedOn()
    {
        if (!string.IsNullOrEmpty(_LookAtObjectName)) mLookAtObject = Scenes.Find(_LookAtObjectName);
    }

    protected override void OnFrame()
    {
        if (!mLookAtObject) return;
        var place = mLookAtObject.Transform.Position;
        if (OnlyAhead)
        {
            var way = place - Transform.Position;
            if (Vector3.Dot(Object.Parent.Transform.Forward, way) < 0) return;
            place.Y = MathF.Max(place.Y, Transform.Position.Y - DeepestLook * new Vector2(way.X, way.Z).Length());
        }
        Transform.LookAt(place);
        Transform.LocalRotation *= Maths.FromEuler(_OffsetAngle);
    }
}
