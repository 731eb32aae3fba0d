namespace Ostrelle.Engine;

/// <summary>The light that comes from everywhere, the fog and the sky of a scene.</summary>
public sealed class Atmosphere : Component
{
    private static Atmosphere? plain;

    /// <summary>That of the scene, or a plain clear day where the scene has none.</summary>
    public static Atmosphere Current => RenderWorld.Atmospheres.Count > 0 ? RenderWorld.Atmospheres[^1] : plain ??= new Atmosphere();

    /// <summary>What surfaces that face up receive.</summary>
    public Color AmbientSky { get; set; } = new(0.50f, 0.58f, 0.72f);

    /// <summary>What surfaces that face down receive.</summary>
    public Color AmbientGround { get; set; } = new(0.30f, 0.30f, 0.24f);

    /// <summary>The ambient light as one colour.</summary>
    [Runtime]
    public Color Ambient
    {
        get => Color.Lerp(AmbientSky, AmbientGround, 0.5f);
        set => AmbientSky = AmbientGround = value;
    }

    /// <summary>Fills the picture behind everything where a camera clears to the sky.</summary>
    public Material Sky { get; set; } = new("Sky");

    public Color FogColor { get; set; } = Color.Parse("#C4DCEC");

    /// <summary>Where the fog begins, in metres from the camera.</summary>
    public float FogStart { get; set; } = 80;

    /// <summary>Where the fog hides everything; at or below its start there is none.</summary>
    public float FogEnd { get; set; }

    /// <summary>A multiplier on all light before it is brought to the range of the screen.</summary>
    public float Exposure { get; set; } = 1;

    /// <summary>Colours the dark parts of the finished picture; white leaves them.</summary>
    public Color Shade { get; set; } = Color.White;

    /// <summary>Colours its bright parts.</summary>
    public Color Shine { get; set; } = Color.White;

    /// <summary>How strong its colours are: 0 is grey, 1 leaves them.</summary>
    public float Saturation { get; set; } = 1;

    protected override void OnSwitchedOn() => RenderWorld.Atmospheres.Add(this);

    protected override void OnSwitchedOff() => RenderWorld.Atmospheres.Remove(this);
}
