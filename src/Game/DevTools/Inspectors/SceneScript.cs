/*
 * Binds a row to one component, colours its button by whether the component is enabled, and lets
 * it be switched or its routines stopped.
 */
namespace Ostrelle.Game.DebugPerformance;

/// <summary>The row of a component.</summary>
public sealed class SceneScript : BaseBehaviour
{
    public Label _Name;
    public Button _EnableBtn;

    [Runtime] public Component _Script;

    public void Init(Component inObj)
    {
        _Script = inObj;
        _Name.Text = $"{inObj.Name}-{inObj.GetType().Name}";
        OnPropertyUpdated();
    }

    public void OnPropertyUpdated()
    {
        if (_Script) _EnableBtn.Normal = SceneObjects.Tint(_Script.Enabled);
    }

    /// <summary>
    /// For a component that is gone this passes false, which the overload below ignores.
    /// </summary>
    public void OnChangeEnableState() => OnChangeEnableState(_Script && !_Script.Enabled);

    public void OnChangeEnableState(bool isEnabled)
    {
        if (_Script) _Script.Enabled = isEnabled;
        OnPropertyUpdated();
    }

    public void OnClickStopAllCoroutines()
    {
        if (_Script) _Script.StopAllRoutines();
    }
}
