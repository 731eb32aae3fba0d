/*
 * Shows one object's name and state in a label, and switches the object on a press.
 */
namespace Ostrelle.Game.DebugPerformance;

/// <summary>The row of an object.</summary>
public sealed class SceneObject : BaseBehaviour
{
    public Label _Name;

    private Engine.SceneObject mObject;

    public void Init(Engine.SceneObject inObj)
    {
        mObject = inObj;
        UpdateName();
    }

    public void UpdateName()
    {
        _Name.Text = mObject.Name + (mObject.ActiveSelf ? "-Active" : "-InActive");
        _Name.Color = SceneObjects.Tint(mObject.ActiveSelf);
    }

    public void OnChangeState()
    {
        // The object may have been destroyed since the list was filled.
        if (!mObject) return;
        mObject.SetActive(!mObject.ActiveSelf);
        // Logged after the switch, so it gives the new state.
        ZVDebug.LogError($"State change : {mObject.ActiveSelf} -- {mObject.Path}");
        UpdateName();
    }
}
