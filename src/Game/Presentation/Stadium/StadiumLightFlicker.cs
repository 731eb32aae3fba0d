namespace Ostrelle.Game;

/// <summary>Lets a light's material follow the colour tween on its object.</summary>
public sealed class StadiumLightFlicker : BaseBehaviour
{
    public string shaderColorName = "_TintColor";
    [Runtime] public Material _flickerMaterial;
    [Runtime] public TintTween _tweenColor;

    protected override void OnBegin()
    {
        _tweenColor = Get<TintTween>();
        _flickerMaterial = renderer.Material;
        _tweenColor.Enabled = true;
    }

    protected override void OnFrame() => _flickerMaterial.Set(shaderColorName, _tweenColor.Value);
}
