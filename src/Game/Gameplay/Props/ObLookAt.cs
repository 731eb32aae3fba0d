namespace Ostrelle.Game;

/// <summary>Keeps its face turned to a named object.</summary>
public sealed class ObLookAt : BaseBehaviour
{
    public string _LookAtObjectName = "";
    public Vector3 _OffsetAngle;

    private SceneObject mLookAtObject;

    protected override void OnSwitchedOn()
    {
        if (!string.IsNullOrEmpty(_LookAtObjectName)) mLookAtObject = Scenes.Find(_LookAtObjectName);
    }

    protected override void OnFrame()
    {
        if (!mLookAtObject) return;
        Transform.LookAt(mLookAtObject.Transform.Position);
        Transform.LocalRotation *= Maths.FromEuler(_OffsetAngle);
    }
}
