namespace Ostrelle.Game;

/// <summary>Fills a picture from where it stands to a new amount.</summary>
public sealed class ZVFillAmountTweener : Tween
{
    public float _From;
    public float _To;

    private SpriteWidget mSprite;

    public float Value
    {
        get => Sprite.FillAmount;
        set => Sprite.FillAmount = value;
    }

    private SpriteWidget Sprite => mSprite ? mSprite : mSprite = Get<SpriteWidget>();

    /// <param name="fromVal">For the reader only: the picture always starts from the amount that it shows.</param>
    /// <param name="inDuration">Below 0 for the tween's own.</param>
    public void PlayTween(float fromVal, float toVal, float inDuration)
    {
        var tween = Begin<ZVFillAmountTweener>(Object, Duration);
        (tween._From, tween._To) = (tween.Value, toVal);
        if (inDuration >= 0) Duration = inDuration;
        if (Duration > 0) return;
        Sample(1, isFinished: true);
        Enabled = false;
    }

    public void Reset() => ResetToBeginning();

    protected override void Apply(float factor, bool isFinished) => Value = Maths.Lerp(_From, _To, factor);
}
