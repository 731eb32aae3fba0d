/*
 * Runs on two timers, of which OnFrame serves one at a time. Play starts the quick one, which
 * flips at a steady pace. StopAfterSlowingDown puts the slow one in its place, and after the last
 * slow flip StopImmediately shows the final material and has the listeners told a little later.
 */
namespace Ostrelle.Game;

/// <summary>Flips through pictures like a slot machine, and comes slowly to rest on one.</summary>
public sealed class RendererMaterialsFlipper : Component
{
    private const float NoticeDelay = 0.5f;

    public MaterialTextureMapping _MatTextureMapping = new();

    /// <summary>Seconds a flip.</summary>
    public float _FlippingSpeed = 0.2f;
    public float _Slowdown = 0.5f;

    /// <summary>So many slow flips come last.</summary>
    public int _SlowdownFlipcounts = 3;
    public bool _PlayOnAwake;

    /// <summary>Hears what was given when the stop was asked for.</summary>
    public readonly Signal<object> OnFlippingStopped = new();

    private float mFlipTimer, mSlowdownTimer;
    private int mSlowdownFlippedCount;
    private Material mFinalMaterial;
    private object mUserdata;

    /// <summary>The last picture hasn't come yet.</summary>
    public bool IsPlaying { get; private set; }

    /// <summary>
    /// Forgets the slow flips and the user data of the last run.
    /// </summary>
    public void Play()
    {
        mSlowdownFlippedCount = 0;
        IsPlaying = true;
        mFlipTimer = _FlippingSpeed;
        mUserdata = null;
    }

    public void StopImmediately(Material finalMaterial = null)
    {
        IsPlaying = false;
        mSlowdownTimer = 0;
        if (finalMaterial) _MatTextureMapping._Renderer.SharedMaterial = finalMaterial;
        // TellEnd reads the user data only when the delay is over, so it must stay untouched until
        // then.
        Delay(TellEnd, NoticeDelay);
    }

    /// <summary>
    /// Works only on a run that Play has started, since OnFrame does nothing otherwise. Without a
    /// final material the last flipped picture stays.
    /// </summary>
    public void StopAfterSlowingDown(Material finalMaterial, object userData)
    {
        (mFinalMaterial, mUserdata) = (finalMaterial, userData);
        mFlipTimer = 0;
        mSlowdownTimer = _Slowdown;
    }

    protected override void OnBegin()
    {
        if (_PlayOnAwake) Play();
    }

    protected override void OnFrame()
    {
        if (!IsPlaying) return;
        if (mSlowdownTimer > 0)
        {
            if (!RunsOut(ref mSlowdownTimer)) return;
            // With 3 flips of 0.5 seconds the end comes after about 1.5 seconds; the final
            // material covers the third flip in the same frame.
            if (++mSlowdownFlippedCount >= _SlowdownFlipcounts) StopImmediately(mFinalMaterial);
            else mSlowdownTimer = _Slowdown;
        }
        else if (mFlipTimer > 0 && RunsOut(ref mFlipTimer)) mFlipTimer = _FlippingSpeed;
    }

    private bool RunsOut(ref float timer)
    {
        timer -= Clock.Delta;
        if (timer >= 0) return false;
        _MatTextureMapping.Flip();
        return true;
    }

    private void TellEnd() => OnFlippingStopped.Raise(mUserdata);
}
