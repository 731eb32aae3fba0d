/*
 * Clones a source light under the main camera when the component begins, if the flag asks for it,
 * and destroys that clone when the component is removed.
 */
namespace Ostrelle.Game;

/// <summary>Gives the main camera a light to carry.</summary>
public sealed class MainCameraLightMaker : Component
{
    public bool applyLightOnStart = true;
    [Optional] public SceneObject sourceLight;

    [Runtime] public SceneObject lightInstance;

    public void ApplyLight()
    {
        if (!sourceLight)
        {
            ZVDebug.LogError("Can't apply light. sourceLight is not defined.");
            return;
        }
        // With the camera as parent, the zeroed local pose puts the light at the camera's own
        // place and facing, whatever offset the source had.
        lightInstance = sourceLight.Clone(Camera.Main ? Camera.Main.Object : null);
        (lightInstance.Transform.LocalPosition, lightInstance.Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
    }

    public void DestroyLight()
    {
        if (lightInstance) lightInstance.DestroyNow();
        else ZVDebug.LogWarning("No light instance to destroy.");
    }

    protected override void OnBegin()
    {
        if (applyLightOnStart) ApplyLight();
    }

    protected override void OnRemoved() => DestroyLight();
}
