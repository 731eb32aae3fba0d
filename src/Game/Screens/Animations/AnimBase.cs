namespace Ostrelle.Game;

/// <summary>
/// One clip of an <see cref="Anim3D"/>: up to five tracks, each from a start to an end value along a curve. A track
/// counts once its curve has more than one key.
/// </summary>
public partial class AnimBase
{
    public enum Mode
    {
        STOP,
        [Markup("once")] FORWARD_ONESHOT,
        [Markup("loop")] FORWARD_INFINITE,
        [Markup("reverse")] REVERSE_ONESHOT,
        [Markup("reverse-loop")] REVERSE_INFINITE,
        PINGPONG,
    }

    /// <summary>What a clip is for; panels play those of the categories In and Out.</summary>
    public enum Category
    {
        General, In, Out, OnClick,
    }

    /// <summary>Writes a line for every clip that starts or ends.</summary>
    public static bool pDebugAll { get; set; }

    [Markup("name")] public string _Name = "";
    [Markup("mode")] public Mode _Mode = Mode.FORWARD_ONESHOT;
    [Markup("realtime")] public bool _IgnoreTimeScale;

    /// <summary>Positions count from where the object stood when the clip was bound.</summary>
    [Markup("offset")] public bool _UsePositionAsOffset = true;

    /// <summary>Shows the start values as soon as the clip is bound.</summary>
    [Markup("snap")] public bool _SnapToStart;
    public bool _Reference;
    [Markup("cat")] public Category _Category;

    /// <summary>Seconds before the first step; the sound does not wait for it.</summary>
    [Markup("delay")] public float _Delay;

    /// <summary>The speed; a clip that goes to and fro turns its sign.</summary>
    [Markup("speed")] public float _TimeMultiplier = 1;
    public bool _DestroyOnComplete;

    /// <summary>Announces the end even after a silent play.</summary>
    public bool _TriggerEventOverride;
    [Markup("sfx")] public string _AudioClip = "";
    [Markup("volume")] public float _Volume = 1;
    public float _AudioDelay;
    [Markup("start")] public ZVAnim3DEvent _OnAnimationStart = new();
    [Markup("done")] public ZVAnim3DEvent _OnAnimationDone = new();
    public bool _Debug;

    private Anim3D mAnimObj;
    private Transform mTransform;
    private float mLength;
    private float mTime;
    private float mDelay;
    private bool mLengthCalculated;
    private bool mDone;
    private bool mPlayInvoked;
    private bool mTriggerEvent = true;

    public bool pDone => mDone;

    public Mode pMode
    {
        get => _Mode;
        set
        {
            if (_Mode == value) return;
            _Mode = value;
            mLengthCalculated = false;
        }
    }

    internal bool IsOneShot => _Mode is Mode.FORWARD_ONESHOT or Mode.REVERSE_ONESHOT;

    private bool IsReversed => _Mode is Mode.REVERSE_ONESHOT or Mode.REVERSE_INFINITE;

    private bool IsTraced => pDebugAll || _Debug;

    public static AnimBase Create() => new();

    /// <summary>A clip of its own with the same values, not yet bound to an object.</summary>
    public AnimBase Clone()
    {
        var copy = (AnimBase)MemberwiseClone();
        copy.CopyCurves();
        (copy.mAnimObj, copy.mTransform) = (null, null);
        return copy;
    }

    public void Init(Transform transform, Anim3D owner)
    {
        (mTransform, mAnimObj) = (transform, owner);
        Cache();
        CalculateLength();
    }

    public bool IsNamed(string name) => string.Equals(_Name, name, StringComparison.OrdinalIgnoreCase);

    public virtual void Play(bool triggerEvent)
    {
        if (IsTraced)
        {
            Log.Error($"Playing : {_Name} anim on {Path}");
            ZVDebug.Assert(mAnimObj && mAnimObj.Object.Active, "Play called for in-active object : " + Path);
        }
        mTriggerEvent = triggerEvent;
        mTime = IsReversed ? mLength : 0;
        (mDone, mPlayInvoked, mDelay) = (false, false, _Delay);
        Update();
        if (mAnimObj && !string.IsNullOrEmpty(_AudioClip))
            AudioController.PlaySFX(_AudioClip, loop: false, "SFX", _Volume, pitch: 1, _AudioDelay);
    }

    public void Stop()
    {
        var triggersEvent = mTriggerEvent || _TriggerEventOverride;
        mDone = true;
        if (mAnimObj) mAnimObj.OnAnimationDone(this);
        if (triggersEvent) SendEvent(start: false);
    }

    /// <summary>Runs from the end to the start from now on.</summary>
    internal void Reverse()
    {
        if (_Mode == Mode.REVERSE_ONESHOT) return;
        pMode = Mode.REVERSE_ONESHOT;
        CalculateLength();
    }

    /// <summary>One step of the clip. The last pose stands before anybody hears of the end, so that a listener may change it.</summary>
    public virtual void Update()
    {
        if (mDone) return;
        var delta = _IgnoreTimeScale ? Clock.RealDelta : Clock.Delta;
        if (mDelay > 0)
        {
            mDelay -= delta;
            return;
        }
        if (!mPlayInvoked)
        {
            mPlayInvoked = true;
            SendEvent(start: true);
            if (mDone) return;
        }
        var hasEnded = Advance(_TimeMultiplier * delta);
        if (mTransform) Pose(mTime);
        if (hasEnded) Stop();
    }

    /// <summary>True when a clip that runs once has come to its end.</summary>
    private bool Advance(float step)
    {
        if (!mLengthCalculated) CalculateLength();
        switch (_Mode)
        {
            case Mode.FORWARD_ONESHOT:
                mTime += step;
                return mTime >= mLength;
            case Mode.FORWARD_INFINITE:
                mTime += step;
                if (mTime >= mLength) mTime = 0;
                break;
            case Mode.REVERSE_ONESHOT:
                mTime -= step;
                if (mTime > 0) break;
                mTime = mLength;
                return true;
            case Mode.REVERSE_INFINITE:
                mTime -= step;
                if (mTime <= 0) mTime = mLength;
                break;
            case Mode.PINGPONG:
                mTime += step;
                if (_TimeMultiplier > 0 && mTime >= mLength) _TimeMultiplier = -1;
                else if (_TimeMultiplier < 0 && mTime <= 0) _TimeMultiplier = 1;
                break;
        }
        return false;
    }

    public void SendEvent(bool start)
    {
        var due = start ? _OnAnimationStart : _OnAnimationDone;
        if (due is null) return;
        if (IsTraced) Trace(due, start);
        due.Raise(mAnimObj, _Name);
    }

    private void Trace(ZVAnim3DEvent due, bool start)
    {
        var line = Path + (start ? $", Anim Name : {_Name} Started" : $"Anim Name : {_Name} Completed");
        if (due.Bound.Count == 0) line += " No Listeners";
        foreach (var listener in due.Bound) line += $"\n{listener.Target}:{listener.Method}";
        Log.Error(line);
    }

    private string Path => mAnimObj ? Utilities.GetObjectPath(mAnimObj.Object) : "";
}
