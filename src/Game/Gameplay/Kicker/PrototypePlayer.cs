using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// The kicker. His run-up plays by itself, then the player's flick winds his kick on; once the flick is accepted the
/// rest of the kick plays, and with its last frame the foot meets the ball. He stands below the object that places him.
/// </summary>
public sealed partial class PrototypePlayer : BaseBehaviour
{
    private const string Opacity = "_Trans";

    /// <summary>Seconds, and the share of the kick.</summary>
    private const float SwayTime = 1.6f;
    private const float SwayWidth = 0.16f;

    /// <summary>What a man does who waits beside a ball on the ground.</summary>
    private const string WaitClip = "VolleyWait";

    /// <summary>The share of the kick in which he passes from waiting to swinging.</summary>
    private const float WaitEnd = 0.3f;

    private const string Spine = "ROOT/Bip001/Bip001_Pelvis/Bip001_Spine";

    /// <summary>The foot, or the head, has met the ball.</summary>
    public static readonly Signal OnKickImpactTrigger = new();

    /// <summary>The run-up's length in seconds, and the kicker.</summary>
    public readonly Signal<float, PrototypePlayer> OnApproachAnimationStart = new();

    public readonly Signal<PrototypePlayer> OnApproachAnimationComplete = new();
    public readonly Signal OnBulletTimeAnimTrigger = new();

    public PlayerState state;

    /// <summary>How fast the kick follows the finger.</summary>
    public float scrubDamping = 8;

    /// <summary>From how far the finger has come to how much one sees of the real ball.</summary>
    public Curve ballFadeCurve = new();

    [Optional] public Goal goal;
    [Optional] public Body ballRigidbody;

    [Runtime] public Transform animatedBallRoot;
    [Runtime] public Transform rightToe;
    [Runtime] public Transform leftToe;
    [Runtime] public Transform centerBrow;
    [Runtime] public Transform SpineCenter;
    [Runtime] public Renderer ballRenderer;
    [Runtime] public KickAnimState currentKickState;
    [Runtime] public float normalizedScrubTime;

    private ClipPlayer mAnimation;
    private float waitingSince;
    private bool _approaching;
    private bool mIsMockKick;

    public ClipPlayer pAnimaton => mAnimation;

    /// <summary>The ball hangs in the air until it is struck.</summary>
    public bool IsBallInAir => state != PlayerState.Volley;

    /// <summary>The run-up is under way.</summary>
    public bool IsApproaching => _approaching;

    /// <summary>What strikes the ball.</summary>
    public Transform ImpactBone => state switch
    {
        PlayerState.Header => centerBrow,
        PlayerState.High_Volley or PlayerState.Low_Volley => leftToe,
        _ => rightToe,
    };

    /// <summary>The speed of the clip that plays, or -1.</summary>
    public float AnimSpeed
    {
        get => FindPlaying()?.Speed ?? -1;
        set
        {
            if (FindPlaying() is { } playing) playing.Speed = value;
        }
    }

    public void SetPosition(Vector3 position, Vector3 lookAt)
    {
        Transform.LocalPosition = Vector3.Zero;
        Transform.LocalRotation = Quaternion.Identity;
        var place = Transform.Parent;
        place.Position = position with { Y = goal.Transform.Position.Y };
        place.LookAt(lookAt);
    }

    public void ResetAndStart(KickType kickType, bool runUpShot)
    {
        Reset(runUpShot);
        StartMove(kickType, runUpShot);
    }

    public void Reset(bool runUpShot)
    {
        ForgetClips();
        if (!runUpShot)
        {
            ShowBall(true);
            FadeBall(1);
            HideGhostBall();
        }
        normalizedScrubTime = 0;
        ResetKickState();
    }

    public void ResetKickState() => currentKickState = KickAnimState.None;

    /// <summary>Starts the run-up.</summary>
    public void StartMove(KickType kickType, bool runUpShot)
    {
        state = StateOf(kickType);
        currentKickState = KickAnimState.Approach;
        if (!runUpShot) HideGhostBall();
        _approaching = true;
        mAnimation.Stop();
        FindRestPosition();
        var length = ApproachClip.Length;
        ApproachClip.Speed = 1;
        mAnimation.Play(ApproachClip.Name);
        StopAllRoutines();
        if (Object.Active) StartRoutine(EndApproach(length));
        ShowBall(false);
        OnApproachAnimationStart.Raise(length, this);
        OnBulletTimeAnimTrigger.Raise();
        if (_EnableBallApproach && Object.Active) StartRoutine(CarryGhostBall());
    }

    /// <summary>How far the flick has wound the kick on; from 0 to 1, though a long flick goes beyond.</summary>
    public void SetScrubGoal(float t)
    {
        if (currentKickState == KickAnimState.Kick) normalizedScrubTime = t;
    }

    /// <summary>Lets the rest of the kick play. A mock kick strikes no ball.</summary>
    public void FlickKickTakeover(bool isMock)
    {
        var time = NextScrubTime;
        currentKickState = KickAnimState.KickTakeOver;
        mIsMockKick = isMock;
        if (!isMock) ShowBall(true);
        normalizedScrubTime = 0;
        KickClip.Speed = 1;
        ShowFrom(KickClip, time);
    }

    protected override void OnWake()
    {
        mAnimation = Get<ClipPlayer>();
        animatedBallRoot = Object.Find("ROOT/Ball_root").Transform;
        SpineCenter = Object.Find(Spine).Transform;
        rightToe = FindBone("Bip001_R_Thigh/Bip001_R_Calf/Bip001_R_Foot/Bip001_R_Toe0");
        leftToe = FindBone("Bip001_L_Thigh/Bip001_L_Calf/Bip001_L_Foot/Bip001_L_Toe0");
        centerBrow = FindBone("Bip001_Spine1/Bip001_Spine2/Bip001_Neck/Bip001_Head/Center_brow");
    }

    protected override void OnBegin()
    {
        if (ballRigidbody) ballRenderer = ballRigidbody.GetInChildren<MeshRenderer>();
        if (Get<ShirtNumber>() is var print && print) print.ShowPlayers();
        FollowBall();
    }

    protected override void OnPhysicsStep()
    {
        if (ballRigidbody && ballRigidbody.IsKinematic)
            ballRigidbody.Transform.SetWorldPose(animatedBallRoot.Position, animatedBallRoot.Rotation);
        LerpScrub();
    }

    private static PlayerState StateOf(KickType kickType) => kickType switch
    {
        KickType.Header => PlayerState.Header,
        KickType.BicycleKick => PlayerState.Bicycle_Kick,
        KickType.ScissorKick => PlayerState.Scissor_Kick,
        KickType.HighVolley => PlayerState.High_Volley,
        KickType.LowVolley => PlayerState.Low_Volley,
        _ => PlayerState.Volley,
    };

    private Transform FindBone(string pathFromSpine) => SpineCenter.Object.Find(pathFromSpine).Transform;

    /// <summary>The ball rests where the kick's last frame has it.</summary>
    private void FindRestPosition()
    {
        SampleOnly(KickClip, 1);
        ghostBallPosition = animatedBallRoot.Position;
        mPostBallRotation = animatedBallRoot.Rotation;
        KickClip.NormalizedTime = 0;
        if (!_EnableBallApproach) return;
        SampleOnly(ApproachClip, 0);
        if (ghostBall) ghostBall.Transform.Position = animatedBallRoot.Position;
    }

    private IEnumerator EndApproach(float length)
    {
        for (var left = length; left > 0; left -= Clock.Delta) yield return null;
        yield return null;
        goal.Reset();
        _approaching = false;
        // Before others who watch the kick follows at once, so it must be ready when they hear of it.
        var isWatched = MatchMode.Current.IsWatched;
        if (isWatched) TranstionFromApproachToKick();
        OnApproachAnimationComplete.Raise(this);
        if (!isWatched) TranstionFromApproachToKick();
    }

    private void TranstionFromApproachToKick()
    {
        mAnimation.Stop();
        SampleOnly(KickClip, 0);
        (normalizedScrubTime, waitingSince) = (0, Clock.Time);
        currentKickState = KickAnimState.Kick;
        if (!_EnableBallApproach) PlaceGhostBall();
    }

    private float NextScrubTime => Maths.Lerp(KickClip.NormalizedTime, Math.Max(normalizedScrubTime, Sway), Clock.StepLength * scrubDamping);

    /// <summary>Beside a ball that hangs in the air a man who stands still would look as if the game had stopped.</summary>
    private float Sway => IsBallInAir ? (1 - MathF.Cos(Clock.Time * MathF.Tau / SwayTime)) / 2 * SwayWidth : 0;

    private void LerpScrub()
    {
        if (currentKickState == KickAnimState.Kick)
        {
            SampleAiming(NextScrubTime);
            FadeBall(ballFadeCurve.At(Math.Clamp(normalizedScrubTime, 0, 1)));
        }
        else if (currentKickState == KickAnimState.KickTakeOver && !mAnimation.IsPlaying)
        {
            currentKickState = KickAnimState.Followthrough;
            HideGhostBall();
            KickClip.Enabled = false;
            FollowthroughClip.Speed = 1;
            ShowFrom(FollowthroughClip, 0);
            if (!mIsMockKick) OnKickImpactTrigger.Raise();
        }
    }

    /// <summary>Until the finger moves him he waits: this is what one sees longest of the whole game.</summary>
    private void SampleAiming(float kickTime)
    {
        var waiting = IsBallInAir ? 0 : 1 - Math.Clamp(kickTime / WaitEnd, 0, 1);
        if (waiting == 0 || mAnimation[WaitClip] is not { } wait)
        {
            SampleOnly(KickClip, kickTime);
            return;
        }
        (wait.Time, wait.Weight, wait.Enabled) = ((Clock.Time - waitingSince) % wait.Length, waiting, true);
        SampleOnly(KickClip, kickTime, 1 - waiting);
        wait.Enabled = false;
    }

    private void ShowFrom(ClipState clip, float normalizedTime, float weight = 1)
    {
        clip.NormalizedTime = normalizedTime;
        clip.Weight = weight;
        clip.Enabled = true;
        mAnimation.Sample();
    }

    private void SampleOnly(ClipState clip, float normalizedTime, float weight = 1)
    {
        ShowFrom(clip, normalizedTime, weight);
        clip.Enabled = false;
    }

    private ClipState FindPlaying()
    {
        for (var i = 0; i < mAnimation.States.Count; i++)
            if (mAnimation.States[i] is { Enabled: true } playing) return playing;
        return null;
    }
}
