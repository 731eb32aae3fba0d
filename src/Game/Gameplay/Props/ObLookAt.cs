namespace Ostrelle.Game;

/// <summary>Keeps its face turned to a named object.</summary>
public sealed class ObLookAt : BaseBehaviour
{
    public string _LookAtObjectName = "";
    public Vector3 _OffsetAngle;

    /// <summary>Whether it looks on where it last did while the object is behind its parent: who sits can't turn all the way round.</summary>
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
        if (OnlyAhead && Vector3.Dot(Object.Parent.Transform.Forward, place - Transform.Position) < 0) return;
        Transform.LookAt(place);
        Transform.LocalRotation *= Maths.FromEuler(_OffsetAngle);
    }
}
