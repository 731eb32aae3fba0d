/*
 * Binds a row to one renderer and shows its object's state and both shadow settings as button
 * colours. The three handlers pass a small change to Change, which applies it and repaints the
 * row.
 */
namespace Ostrelle.Game.DebugPerformance;

/// <summary>The row of something that is drawn.</summary>
public sealed class SceneRenderer : BaseBehaviour
{
    public Label _Name;
    public Button _ObjectBtn;
    public Button _ReceiveShadowsBtn;
    public Button _CastShadowsBtn;

    [Runtime] public Renderer _Renderer;

    public void Init(Renderer inObj)
    {
        _Renderer = inObj;
        // A renderer named Ball with two materials reads "Ball 2 mats".
        _Name.Text = $"{inObj.Name} {inObj.Materials.Length} mats";
        OnPropertyUpdated();
    }

    public void OnPropertyUpdated()
    {
        if (!_Renderer) return;
        _ObjectBtn.Normal = SceneObjects.Tint(_Renderer.Object.ActiveSelf);
        _ReceiveShadowsBtn.Normal = SceneObjects.Tint(_Renderer.ReceivesShadows);
        _CastShadowsBtn.Normal = SceneObjects.Tint(_Renderer.CastsShadows);
    }

    public void OnChangeState() => Change(static drawn => drawn.Object.SetActive(!drawn.Object.ActiveSelf));

    public void OnChangeReceiveShadows() => Change(static drawn => drawn.ReceivesShadows = !drawn.ReceivesShadows);

    public void OnChangeCastShadows() => Change(static drawn => drawn.CastsShadows = !drawn.CastsShadows);

    private void Change(Action<Renderer> change)
    {
        // A renderer destroyed since the last refresh is left alone, and OnPropertyUpdated then
        // returns early too.
        if (_Renderer) change(_Renderer);
        OnPropertyUpdated();
    }
}
