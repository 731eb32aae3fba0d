namespace Ostrelle.Game;

/// <summary>How he comes in, waits, warms up, cheers and grieves.</summary>
public sealed partial class PlayerModelAligner
{
    private const string Idle = "Idle1";
    private const string Knees = "Warmup_Knee";
    private const string Eager = "Warmup_Fists";
    private const string Juggling = "Juggle";
    private const string KeepingUp = "KeepUp";
    private const string Holding = "HoldBall";
    private const string HoldingGift = "HoldGift";
    private const string Greeting = "Wave";

    private static readonly string[] idles = [Idle, "Idle2"];
    private static readonly string[] warmUps = ["Warmup", Knees, "Warmup_Stretch", "Warmup_Hop", Eager];

    [Optional] public ClipPlayer _Animation;

    /// <summary>Seen only while he plays with it.</summary>
    [Optional] public MeshRenderer _JuggledBall;

    /// <summary>In his hands on the screens about gifts, as soon as these are there.</summary>
    [Optional] public MeshRenderer _Parcel;

    /// <summary>The face's own clips.</summary>
    [Optional] public ClipPlayer playerGeoAnimation;
    public List<FacialBlendBehaviour> faceAnimations = [];

    /// <summary>Each has a companion whose name ends in "_Loop".</summary>
    public string[] _WinAnims = [];
    public string[] _LostAnims = [];

    public string _LockerRoomOutClipName = "LockerRoomLeftOut";

    private Acting acting;
    private float holdingTime;

    /// <summary>What he does when a clip is about to end; the first that is set counts, and with the last one nothing.</summary>
    private bool mIsIdle = true, mIsWarmingUp, mIsLockerWarmUp, mOverRideAnimEvent;

    /// <summary>What he does while he waits, in this order; without any he chooses himself.</summary>
    private string[] pastimes = [];
    private int pastime;

    /// <summary>Seconds; none for a clip that he lacks.</summary>
    public static float GetClipLengthFor(string clipName)
    {
        if (Instance.Find(clipName) is { } clip) return clip.Length;
        ZVDebug.LogError("Clip not found for " + clipName, priority: Priority.High);
        return 0;
    }

    public void SetAnimationSpeed(string animationName, float speed)
    {
        if (Find(animationName) is { } clip) clip.Speed = speed;
        else ZVDebug.LogError($"No state found for animation {animationName} to set the speed!", priority: Priority.High);
    }

    public void PlayAnimation(string clipName)
    {
        if (_Animation && !string.IsNullOrEmpty(clipName)) acting.Play(clipName);
    }

    public void PlayIdleAnimation()
    {
        if (!_Animation) return;
        mIsIdle = false;
        acting.Play(Idle);
    }

    public void StopAnimation()
    {
        if (_Animation) acting.Stop();
    }

    public void PlayerInFromLeftSide()
    {
        if (_Animation) acting.Enter("LeftIn");
    }

    public void PlayLockerRoomOutAnimation()
    {
        if (_Animation) acting.Play(_LockerRoomOutClipName);
    }

    /// <summary>Or he stands at ease there, with his arms out of the way of what is written on his back.</summary>
    public void WarmUpInLockerRoom(bool warmsUp)
    {
        mIsLockerWarmUp = warmsUp;
        PlayAnim();
    }

    /// <summary>Keeps the ball up until he does something else.</summary>
    public void PlayWarmingUpForFTUE()
    {
        if (!_Animation) return;
        mOverRideAnimEvent = true;
        acting.Play(KeepingUp);
    }

    /// <summary>Does this from now on where he has been placed, one clip after the other.</summary>
    public void PassTimeWith(params string[] clips)
    {
        (mIsIdle, pastimes, pastime) = (true, clips, -1);
        PlayAnim();
    }

    public void PlayFTUEWinAnimation()
    {
        if (!_Animation) return;
        _Animation.Stop();
        mOverRideAnimEvent = true;
        PlayResult("Win");
        mIsIdle = mIsWarmingUp = false;
    }

    /// <summary>His clips call it before they end.</summary>
    public void PlayAnim()
    {
        if (mOverRideAnimEvent) return;
        if (mIsIdle) acting.GoOnWith(pastimes.Length > 0 ? pastimes[pastime = (pastime + 1) % pastimes.Length] : ChoosePastime());
        else if (mIsWarmingUp) acting.GoOnWith(Chance.Range(0f, 1f) > 0.5f ? Knees : "Warmup");
        else if (mIsLockerWarmUp) acting.GoOnWith("Warmup");
        else PlayIdleAnimation();
    }

    protected override void OnLateFrame()
    {
        if (_JuggledBall) _JuggledBall.Enabled = IsDoing(Juggling) || IsDoing(KeepingUp) || IsDoing(Holding);
        if (!_Parcel) return;
        holdingTime = IsDoing(HoldingGift) ? holdingTime + Clock.Delta : 0;
        _Parcel.Enabled = holdingTime > Acting.FadeTime;
    }

    /// <summary>Mostly he just waits; now and then he warms up, plays with a ball or waves.</summary>
    private static string ChoosePastime() => Chance.Value switch
    {
        < 0.78f => Chance.Pick(idles),
        < 0.87f => Chance.Pick(warmUps),
        < 0.95f => Juggling,
        _ => Greeting,
    };

    private void PrepareClips()
    {
        acting = new Acting(_Animation, playerGeoAnimation, faceAnimations, Footballer.RendererOf(Object, Footballer.Skin),
            static () => Mannequin.HasInstance() ? Mannequin.Instance.GetCurrentFacialBlend() : null);
        acting.AnnounceEnds(nameof(PlayAnim), [.. idles, .. warmUps, Juggling, Holding, HoldingGift, Greeting, "Welcome", "Win_Loop"]);
    }

    private ClipState Find(string clip) => _Animation ? _Animation[clip] : null;

    private bool IsDoing(string clip) => Find(clip) is { Enabled: true };

    private void Cheer()
    {
        (mOverRideAnimEvent, mIsIdle) = (true, false);
        PlayResult(_WinAnims);
    }

    private void Grieve()
    {
        mOverRideAnimEvent = true;
        PlayResult(_LostAnims);
    }

    private void PlayResult(params string[] clips)
    {
        if (!Object.Active || clips.Length == 0) return;
        var mode = pCurrentPositionMode;
        StartRoutine(acting.ShowResult(clips, () => pCurrentPositionMode == mode));
    }
}
