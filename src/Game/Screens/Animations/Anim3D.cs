namespace Ostrelle.Game;

/// <summary>
/// Named clips that move, turn, scale, fade and colour the object they sit on, on a screen or in the 3D world. One of
/// them runs at a time.
/// </summary>
[Element("clips", Joins = true)]
public class Anim3D : BaseBehaviour
{
    public const string InAnim = "In";
    public const string OutAnim = "Out";

    [Markup("default")] public string _DefaultAnim = "";

    [Markup("auto")] public bool _PlayOnAwake;

    [Items("clip")] public List<AnimBase> _Anims = [];

    /// <summary>Raised when the current clip stops, also after a silent play.</summary>
    [Markup("done")] public ZVAnim3DEvent _OnAnimationDone = new();

    private AnimBase mCurrentAnim;
    private bool mInitialized;

    public void Init()
    {
        if (mInitialized) return;
        mInitialized = true;
        foreach (var clip in _Anims) clip?.Init(Transform, this);
    }

    /// <summary>Plays a clip with its events; the object has to be active.</summary>
    public void Play(string name)
    {
        Init();
        if (Object.Active && Find(name) is { } clip) Start(clip, triggerEvent: true);
        else WarnOfMissing(name);
    }

    /// <summary>Plays a clip without its own done event. False if there is none of that name.</summary>
    public bool SilentPlay(string name)
    {
        Init();
        if (Find(name) is { } clip)
        {
            Start(clip, triggerEvent: false);
            return true;
        }
        WarnOfMissing(name);
        return false;
    }

    /// <summary>Plays a clip from its end to its start, and leaves it a reversed one.</summary>
    public void PlayReverse(string name)
    {
        Init();
        if (Find(name) is { } clip)
        {
            clip.Reverse();
            Start(clip, triggerEvent: true);
        }
        else WarnOfMissing(name);
    }

    public void PlayAnimReverse() => PlayReverse(_DefaultAnim);

    public void PlayAnim() => Play(_DefaultAnim);

    public void PlayDefaultAnim() => Play(_DefaultAnim);

    public bool IsPlaying(string name) => mCurrentAnim is { pDone: false } clip && clip.IsNamed(name);

    public void Stop() => mCurrentAnim?.Stop();

    /// <summary>Puts a clip at its start values and ends it; the flag makes no difference.</summary>
    public void StopAndReset(string name, bool toBeginning) => StopAt(name, toBeginning: true);

    public void StopAndResetToEnd(string name) => StopAt(name, toBeginning: false);

    /// <summary>Shows a clip's start or end values and changes nothing else.</summary>
    public void SilentReset(string name, bool toBeginning)
    {
        Init();
        Find(name)?.Reset(toBeginning);
    }

    /// <summary>Takes the place where the object is now as the one that a clip's positions count from.</summary>
    public void ReInitDefaultPosition(string name, bool usePositionAsOffset)
    {
        Init();
        Find(name)?.ReInitDefaultPosition(usePositionAsOffset);
    }

    /// <summary>Called by a clip when it has stopped; a listener may have started the next one by the time this ends.</summary>
    internal void OnAnimationDone(AnimBase clip)
    {
        _OnAnimationDone.Raise(this, clip._Name);
        if (clip._DestroyOnComplete && clip.IsOneShot)
        {
            ZVDebug.LogWarning("Object Destroyed :" + Name);
            Object.Destroy();
        }
        if (mCurrentAnim == clip && clip.pDone) mCurrentAnim = null;
    }

    protected override void OnWake() => Init();

    protected override void OnBegin()
    {
        if (_PlayOnAwake) Play(_DefaultAnim);
    }

    protected override void OnFrame() => mCurrentAnim?.Update();

    protected override void OnRemoved() => Object.SendUpwards("OnAnimDestroy", this);

    private void Start(AnimBase clip, bool triggerEvent)
    {
        mCurrentAnim = clip;
        clip.Play(triggerEvent);
    }

    private void StopAt(string name, bool toBeginning)
    {
        if (Find(name) is { } clip)
        {
            clip.Reset(toBeginning);
            clip.Stop();
        }
        else ZVDebug.LogError($"StopAndReset::Could not find anim : {name} under {Utilities.GetObjectPath(Object)}");
    }

    private AnimBase Find(string name)
    {
        foreach (var clip in _Anims)
            if (clip is not null && !string.IsNullOrEmpty(clip._Name) && clip.IsNamed(name)) return clip;
        return null;
    }

    private void WarnOfMissing(string name) => ZVDebug.LogWarning($"Could not find anim : {name} under {Utilities.GetObjectPath(Object)}");
}
