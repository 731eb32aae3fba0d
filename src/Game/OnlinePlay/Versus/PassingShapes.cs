namespace Ostrelle.Game;

/// <summary>The picture of somebody who hasn't come yet: all who might be him take turns there, or all countries from which he may come.</summary>
public sealed class PassingShapes : TextureWidget
{
    private const float FadeTime = 0.15f;

    /// <summary>The place is never empty.</summary>
    private const float Faintest = 0.45f;

    /// <summary>Seconds from one sweep of the light to the next, and the height of its beam beside the picture's.</summary>
    private const float SweepTime = 2.4f;
    private const float Beam = 0.3f;
    private const int Strips = 12;

    public List<Texture> _Shapes = [];
    public float _StayTime = 1.2f;

    /// <summary>Who stands there at first, so that neighbours differ; they don't change all at once.</summary>
    public int _First;

    /// <summary>How bright it is until a light sweeps over it; with 1 there is none.</summary>
    public float _Dusk = 1;

    private float age;

    protected override void OnWake()
    {
        base.OnWake();
        age = _First * _StayTime * 1.1f;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        age = (age + Clock.Delta) % (_Shapes.Count * _StayTime);
        var shown = age % _StayTime;
        Texture = _Shapes[(int)(age / _StayTime)];
        Alpha = Maths.Lerp(Faintest, 1, Math.Min(1, Math.Min(shown, _StayTime - shown) / FadeTime));
        if (_Dusk < 1) MarkChanged();
    }

    protected override void Draw(WidgetGeometry geometry)
    {
        if (_Dusk < 1 && Texture) DrawSwept(geometry);
        else base.Draw(geometry);
    }

    /// <summary>The light comes from below and leans to the side.</summary>
    private void DrawSwept(WidgetGeometry geometry)
    {
        var light = (Clock.Time / SweepTime + _First * 0.2f) % 1 * (1 + 3 * Beam) - Beam;
        for (var i = 0; i < Strips; i++)
        {
            var (low, high) = ((float)i / Strips, (i + 1f) / Strips);
            geometry.Add(Texture, At(0, low), At(1, low), At(1, high), At(0, high));
        }

        CanvasVertex At(float x, float y)
        {
            var way = Math.Min(1, Math.Abs(y + x * Beam / 2 - light) / Beam);
            var tint = Maths.Lerp(1, _Dusk, way * way * (3 - 2 * way));
            return WidgetGeometry.Corner((new Vector2(x, y) - new Vector2(0.5f)) * Area.Size, new Vector2(x, 1 - y), (Color with { R = tint, G = tint, B = tint }).ToRgba());
        }
    }
}
