namespace Ostrelle.Game;

/// <summary>
/// Moves a factor from 0 to 1 over a time, shapes it and has a subclass put it on one property. Most screens do with
/// the engine's tweens; these also run on objects in the 3D world and can be started from code in one call.
/// </summary>
public abstract class ZVUITweener : BaseBehaviour
{
    private const float HalfPi = 1.5707964f;
    private const float TwoPi = 6.2831855f;

    public enum Method
    {
        Linear, EaseIn, EaseOut, EaseInOut, BounceIn, BounceOut,
    }

    public enum Style
    {
        Once, Loop, PingPong,
    }

    /// <summary>The tweener whose end is being announced; others that end meanwhile tell nobody.</summary>
    public static ZVUITweener current;

    public Method method;
    public Style style;

    /// <summary>Shapes the eased factor once more.</summary>
    public Curve animationCurve = NewCurve();
    public bool ignoreTimeScale = true;
    public float delay;
    public float duration = 1;
    public bool steeperCurves;
    public int tweenGroup;

    /// <summary>Gets the message <see cref="callWhenFinished"/> at the end.</summary>
    [Optional] public SceneObject eventReceiver;
    public string callWhenFinished = "";

    /// <summary>What the template binds to the end; it comes before what code has added.</summary>
    [Markup("done")] public ListenerList onFinished = new();

    private readonly Signal added = new();
    private bool mStarted;
    private float mStartTime;
    private float mDuration;
    private float mAmountPerDelta = 1000;
    private float mFactor;

    /// <summary>How much the factor changes in a second; below 0 on the way back.</summary>
    public float amountPerDelta
    {
        get
        {
            if (mDuration == duration) return mAmountPerDelta;
            mDuration = duration;
            mAmountPerDelta = MathF.CopySign(duration > 0 ? 1 / duration : 1000, mAmountPerDelta);
            return mAmountPerDelta;
        }
    }

    public float tweenFactor
    {
        get => mFactor;
        set => mFactor = Math.Clamp(value, 0, 1);
    }

    public int direction => amountPerDelta < 0 ? -1 : 1;

    /// <summary>Finds the tween of a kind in group 0 of an object, or adds one, and starts it anew.</summary>
    public static T Begin<T>(SceneObject obj, float duration) where T : ZVUITweener, new()
    {
        var tween = obj.GetAll<T>().Find(static t => t.tweenGroup == 0);
        if (!tween) tween = obj.Add<T>();
        tween.mStarted = false;
        tween.duration = duration;
        tween.mFactor = 0;
        tween.mAmountPerDelta = MathF.Abs(tween.amountPerDelta);
        tween.style = Style.Once;
        tween.animationCurve = NewCurve();
        (tween.eventReceiver, tween.callWhenFinished) = (null, "");
        tween.Enabled = true;
        return tween;
    }

    public void Play(bool forward)
    {
        mAmountPerDelta = MathF.Abs(amountPerDelta) * (forward ? 1 : -1);
        Enabled = true;
        Advance();
    }

    /// <summary>Turns back a tween that is on its way.</summary>
    public void Toggle()
    {
        mAmountPerDelta = mFactor > 0 ? -amountPerDelta : MathF.Abs(amountPerDelta);
        Enabled = true;
    }

    /// <summary>Takes the present value as start and end, unless the tween has begun.</summary>
    public void Reset()
    {
        if (mStarted) return;
        SetStartToCurrentValue();
        SetEndToCurrentValue();
    }

    public void ResetToBeginning()
    {
        mStarted = false;
        mFactor = amountPerDelta < 0 ? 1 : 0;
        Sample(mFactor, false);
    }

    public void AddOnFinished(Action callback, bool oneShot = false)
    {
        if (oneShot) added.AddForNext(callback);
        else added.Add(callback);
    }

    /// <summary>Shows the value at a factor.</summary>
    public void Sample(float factor, bool isFinished)
    {
        var shaped = Shape(Math.Clamp(factor, 0, 1));
        OnUpdate(animationCurve?.At(shaped) ?? shaped, isFinished);
    }

    public virtual void SetStartToCurrentValue() { }

    public virtual void SetEndToCurrentValue() { }

    protected abstract void OnUpdate(float factor, bool isFinished);

    /// <summary>For the Begin of each kind: a tween without a duration stands at its end at once and tells nobody.</summary>
    protected void SkipIfInstant()
    {
        if (duration > 0) return;
        Sample(1, true);
        Enabled = false;
    }

    protected override void OnBegin() => Advance();

    protected override void OnFrame() => Advance();

    protected override void OnSwitchedOff() => mStarted = false;

    private void Advance()
    {
        var (now, delta) = ignoreTimeScale ? (Clock.RealTime, Clock.RealDelta) : (Clock.Time, Clock.Delta);
        if (!mStarted) (mStarted, mStartTime) = (true, now + delay);
        if (now < mStartTime) return;
        mFactor += delta * amountPerDelta;
        if (style == Style.PingPong) TurnBack();
        else if (style == Style.Loop && mFactor > 1) mFactor -= MathF.Floor(mFactor);
        if (style != Style.Once || (duration != 0 && mFactor is >= 0 and <= 1)) Sample(mFactor, false);
        else End();
    }

    private void TurnBack()
    {
        if (mFactor is >= 0 and <= 1) return;
        mFactor = mFactor > 1 ? 1 - (mFactor - MathF.Floor(mFactor)) : -mFactor - MathF.Floor(-mFactor);
        mAmountPerDelta = -mAmountPerDelta;
    }

    private void End()
    {
        mFactor = Math.Clamp(mFactor, 0, 1);
        Sample(mFactor, true);
        Enabled = false;
        if (current) return;
        current = this;
        onFinished.Raise(this);
        added.Raise();
        if (eventReceiver && !string.IsNullOrEmpty(callWhenFinished)) eventReceiver.Send(callWhenFinished, this);
        current = null;
    }

    private float Shape(float t)
    {
        switch (method)
        {
            case Method.EaseIn:
                var slow = 1 - MathF.Sin((1 - t) * HalfPi);
                return steeperCurves ? slow * slow : slow;
            case Method.EaseOut:
                var quick = MathF.Sin(t * HalfPi);
                return steeperCurves ? 1 - (1 - quick) * (1 - quick) : quick;
            case Method.EaseInOut:
                var even = t - MathF.Sin(t * TwoPi) / TwoPi;
                if (!steeperCurves) return even;
                var side = even * 2 - 1;
                var rest = 1 - MathF.Abs(side);
                return (1 - rest * rest) * (side < 0 ? -1 : 1) * 0.5f + 0.5f;
            case Method.BounceIn: return Bounce(t);
            case Method.BounceOut: return 1 - Bounce(1 - t);
            default: return t;
        }
    }

    /// <summary>Four arcs, each lower than the one before.</summary>
    private static float Bounce(float t) => t switch
    {
        < 0.363636f => 7.5625f * t * t,
        < 0.727272f => 7.5625f * (t - 0.545454f) * (t - 0.545454f) + 0.75f,
        < 0.90909f => 7.5625f * (t - 0.818181f) * (t - 0.818181f) + 0.9375f,
        _ => 7.5625f * (t - 0.9545454f) * (t - 0.9545454f) + 0.984375f,
    };

    private static Curve NewCurve() => new(new CurveKey(0, 0, 0, 1), new CurveKey(1, 1, 1));
}
