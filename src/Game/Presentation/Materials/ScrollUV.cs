namespace Ostrelle.Game;

/// <summary>Lets a picture run over its surface.</summary>
public sealed class ScrollUV : BaseBehaviour
{
    [Optional] public Material _Material;

    /// <summary>In pictures a second.</summary>
    public float _USpeed;
    public float _VSpeed;

    /// <summary>This renderer's own copy of the material.</summary>
    public Material pMaterial { get; private set; }

    protected override void OnBegin()
    {
        if (_Material) pMaterial = MaterialInstances.Find(renderer, _Material.Name);
    }

    protected override void OnFrame()
    {
        if (!pMaterial) return;
        var offset = pMaterial.MainOffset + new Vector2(_USpeed, _VSpeed) * Clock.Delta;
        pMaterial.MainOffset = new Vector2(Wrap(offset.X), Wrap(offset.Y));
    }

    /// <summary>1 and -1 stay as they are.</summary>
    private static float Wrap(float value) => MathF.Abs(value) > 1 ? value - MathF.Truncate(value) : value;
}
