namespace Ostrelle.Game;

/// <summary>Lights a scene from all sides for as long as it is there.</summary>
public sealed class AmbientLightSetter : Component
{
    public bool changeOnStart = true;
    public bool changeBackOnDestroy = true;
    public Color ambientLight = new(0.5f, 0.5f, 0.5f);

    private Atmosphere changed;

    public Color OriginalLight { get; private set; }

    protected override void OnBegin()
    {
        changed = Atmosphere.Current;
        OriginalLight = changed.Ambient;
        if (changeOnStart) changed.Ambient = ambientLight;
    }

    protected override void OnRemoved()
    {
        if (changeBackOnDestroy && changed) changed.Ambient = OriginalLight;
    }
}
