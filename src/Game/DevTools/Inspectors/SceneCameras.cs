/*
 * Finds the scene's cameras on a refresh and keeps them beside their rows. A switch of the whole
 * list acts on the cameras and then has each row recolour itself.
 */
namespace Ostrelle.Game.DebugPerformance;

/// <summary>The list of cameras. They neither cast shadows nor receive any: those buttons are there for the rows' sake.</summary>
public sealed class SceneCameras : SceneObjects
{
    public bool _Active = true;
    public bool _ReceiveSahdows = true;

    private List<Camera> mAllCameras = [];
    private List<SceneCamera> mCameraObjects = [];

    public override void OnClickRefresh()
    {
        mAllCameras = FindAllInScene<Camera>();
        mCameraObjects = Fill<SceneCamera, Camera>(mAllCameras, static camera => camera.Name, static (row, camera) => row.Init(camera));
    }

    public void OnChangeStateAll()
    {
        // One flag drives the list, so cameras that were switched singly are brought to the same
        // state: the first press turns them off.
        _Active = !_Active;
        foreach (var camera in mAllCameras)
            if (camera) camera.Object.SetActive(_Active);
        Refresh();
    }

    public void OnChangeReceiveShadowsAll()
    {
        _ReceiveSahdows = !_ReceiveSahdows;
        Refresh();
    }

    public void OnChangeCastShadowsAll() { }

    private void Refresh()
    {
        foreach (var row in mCameraObjects) row.OnPropertyUpdated();
    }
}
