namespace Ostrelle.Game;

/// <summary>The picture of somebody who hasn't come yet: all who might be him take turns there, or all countries from which he may come.</summary>
public sealed class PassingShapes : TextureWidget
{
    private const float FadeTime = 0.15f;

    /// <summary>The place is never empty.</summary>
    private const float Faintest = 0.45f;

    public List<Texture> _Shapes = [];
    public float _StayTime = 1.2f;

    /// <summary>Who stands there at first, so that neighbours differ; they don't change all at once.</summary>
    public int _First;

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
    }
}
