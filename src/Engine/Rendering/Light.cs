namespace Ostrelle.Engine;

public enum LightKind
{
    /// <summary>Shines along the object's forward axis everywhere; the strongest one casts the shadows.</summary>
    Sun,

    /// <summary>Shines from the object's place as far as its range.</summary>
    Point,
}

public sealed class Light : Component
{
    public LightKind Kind { get; set; } = LightKind.Sun;

    public Color Color { get; set; } = Color.White;

    public float Intensity { get; set; } = 1;

    public float Range { get; set; } = 10;

    public bool CastsShadows { get; set; } = true;

    protected override void OnSwitchedOn() => RenderWorld.Lights.Add(this);

    protected override void OnSwitchedOff() => RenderWorld.Lights.Remove(this);
}
