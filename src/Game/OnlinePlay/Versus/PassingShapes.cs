namespace Ostrelle.Game;

/// <summary>Beside the picture of somebody who hasn't come yet: all who might be him take turns there.</summary>
public sealed class PassingShapes : Component
{
    private const float StayTime = 1.2f;
    private const float FadeTime = 0.15f;

    /// <summary>The place is never empty.</summary>
    private const float Faintest = 0.45f;

    public List<Texture> _Shapes = [];

    /// <summary>Who stands there at first, so that neighbours differ; they don't change all at once.</summary>
    public int _First;

    private TextureWidget picture;
    private float age;

    protected override void OnWake()
    {
        picture = Get<TextureWidget>();
        age = _First * StayTime * 1.1f;
    }

    protected override void OnFrame()
    {
        age = (age + Clock.Delta) % (_Shapes.Count * StayTime);
        var shown = age % StayTime;
        picture.Texture = _Shapes[(int)(age / StayTime)];
        picture.Alpha = Maths.Lerp(Faintest, 1, Math.Min(1, Math.Min(shown, StayTime - shown) / FadeTime));
    }
}
