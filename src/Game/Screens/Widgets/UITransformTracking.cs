namespace Ostrelle.Game;

/// <summary>Keeps a widget over an object of the 3D world.</summary>
public sealed class UITransformTracking : Component
{
    [Optional] public Camera sceneCamera;
    [Optional] public Camera uiCamera;
    [Optional] public Transform target;
    public float smoothSpeed = 7.5f;
    public Vector3 worldOffset;
    public Vector3 pixelOffset;

    /// <summary>Where a widget covers a place that the main camera sees.</summary>
    public static Vector3 PlaceOver(Vector3 world) => WidgetCamera.Current.Camera.ScreenToWorld(Camera.Main.WorldToScreen(world));

    protected override void OnFrame()
    {
        if (!target || !sceneCamera || !uiCamera) return;
        var screen = sceneCamera.WorldToScreen(target.Position) with { Z = Transform.Position.Z };
        var goal = uiCamera.ScreenToWorld(screen + pixelOffset) + worldOffset;
        Transform.Position = Maths.Lerp(Transform.Position, goal, Clock.Delta * smoothSpeed);
    }
}
