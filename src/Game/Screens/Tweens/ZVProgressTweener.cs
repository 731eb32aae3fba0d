namespace Ostrelle.Game;

/// <summary>Lets a progress bar run from where it stands to a new value.</summary>
public sealed class ZVProgressTweener : Tween
{
    public float _From;
    public float _To;

    private ProgressBar mProgress;

    /// <summary>It has no values to begin with: playing at once, it would empty a bar as soon as that shows.</summary>
    public ZVProgressTweener() => Enabled = false;

    public ProgressBar pProgressBar => mProgress ? mProgress : mProgress = Get<ProgressBar>();

    public float Value
    {
        get => pProgressBar.Value;
        set => pProgressBar.Value = value;
    }

    /// <param name="fromVal">For the reader only: the bar always starts from the value that it shows.</param>
    /// <param name="inDuration">Below 0 for the tween's own.</param>
    public ZVProgressTweener PlayTween(float fromVal, float toVal, float inDuration)
    {
        var tween = Begin<ZVProgressTweener>(Object, Duration);
        (tween._From, tween._To) = (tween.Value, toVal);
        if (inDuration >= 0) Duration = inDuration;
        if (Duration <= 0)
        {
            Sample(1, isFinished: true);
            Enabled = false;
        }
        return tween;
    }

    public void Reset() => Value = 0;

    protected override void Apply(float factor, bool isFinished) => Value = Maths.Lerp(_From, _To, factor);
}
