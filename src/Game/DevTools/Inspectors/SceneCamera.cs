/*
 * Binds a row to one camera: Init stores it and shows its name, and the button handlers end in
 * OnPropertyUpdated, which colours the object button from the camera's present state.
 */
namespace Ostrelle.Game.DebugPerformance;

/// <summary>The row of a camera.</summary>
public sealed class SceneCamera : BaseBehaviour
{
    public Label _Name;
    public Button _ObjectBtn;
    public Button _ReceiveShadowsBtn;
    public Button _CastShadowsBtn;

    [Runtime] public Camera _Camera;

    public void Init(Camera inObj)
    {
        _Camera = inObj;
        _Name.Text = inObj.Name;
        OnPropertyUpdated();
    }

    /// <summary>
    /// Reads the state afresh, so SceneCameras can call it after switching the cameras itself.
    /// </summary>
    public void OnPropertyUpdated()
    {
        if (!_Camera) return;
        Log.Message(Object.Path);
        _ObjectBtn.Normal = SceneObjects.Tint(_Camera.Object.ActiveSelf);
    }

    public void OnChangeState()
    {
        if (_Camera) _Camera.Object.SetActive(!_Camera.Object.ActiveSelf);
        OnPropertyUpdated();
    }

    public void OnChangeReceiveShadows() => OnPropertyUpdated();

    public void OnChangeCastShadows() => OnPropertyUpdated();
}
