namespace Ostrelle.Game;

/// <summary>
/// The camera of a match: flies in, frames kicker and ball from behind, holds still while the player aims, follows the
/// ball and settles where the shot has ended.
/// </summary>
public sealed partial class FieldCameraController : BaseBehaviour
{
    public enum State
    {
        Invalid = 0, MatchIntro = 1, ScenarioIntro = 2, PreKickUnlocked = 3, PreKickLocked = 4, PostKick = 5,
    }

    /// <summary>Cities without a flight of their own take this one's.</summary>
    private const int CommonStage = 4;

    private const float FramingSpeed = 1.5f;

    /// <summary>
    /// Behind a ball in the air one would see no more than the kicker's head: for each metre the picture moves up by this share of its
    /// height. The way of a flick stays as long as it was.
    /// </summary>
    private const float RisePerMetre = 0.07f;

    /// <summary>In metres. Any nearer, and the picture's lower edge cuts through the heads of the wall.</summary>
    private const float RoomBeforeWall = 4.3f;

    /// <summary>Its height is the level at which the camera looks.</summary>
    public Transform m_goal;
    public Transform m_ball;
    public PrototypePlayer m_player;
    public Transform m_playerFollowBone;

    /// <summary>In degrees.</summary>
    public float m_kickCameraPitch;

    /// <summary>From the framing point, with z toward the goal.</summary>
    public Vector3 m_kickCameraOffset;

    /// <summary>How far the framing point lies from the kicker toward the ball, for each axis.</summary>
    public Vector3 m_framingBallWeight;

    public float _CamSmoothSpeed = 1;
    public float _InitialSpeed = 1;

    /// <summary>Seconds in which the camera settles after a goal or miss.</summary>
    public float _CameraStopDelay = 1;

    /// <summary>How fast it turns after the flying ball.</summary>
    public float _EaseinPower = 0.5f;

    /// <summary>The pitch in the free-kick side game, whose camera never moves.</summary>
    public float _FreeKick_CameraPitch = 4;

    public List<StageCameraRecord> m_stageCameraRecords = [];
    [Optional] public FieldCamSwipeRecognizer _CamSwipeRecognizer;

    [Runtime] public IReadOnlyList<SceneObject> Wall = [];

    /// <summary>Those that may still score.</summary>
    [Runtime] public IReadOnlyList<Body> Balls = [];

    public readonly Signal<State> OnFieldCamStateChange = new();
    public readonly Signal OnPreKickUnlockedStart = new();

    private State mState;
    private bool mMatchEnded;
    private float mPostCamSmoothSpeed;
    private float mCamStopTimer;
    private (Vector3 Position, Quaternion Rotation) mKickCamLocked;
    private Vector3 mPostKickOffsetFromBall;

    /// <summary>The foremost ball, or the last one that was, and how far any has come.</summary>
    private (Transform Ball, float Way) followed;

    private Routine intro;

    public State GetState() => mState;

    public void SetState(State state)
    {
        switch (state)
        {
            case State.MatchIntro:
                StartMatchIntro((int)StageManager.currentStage);
                break;
            case State.ScenarioIntro:
                StopRoutine(intro);
                FrameKicker();
                break;
            case State.PreKickUnlocked:
                FrameKicker();
                break;
            case State.PreKickLocked:
                mKickCamLocked = FramingFrame();
                mState = state;
                break;
            case State.PostKick:
                mState = state;
                mPostKickOffsetFromBall = transform.Position - m_ball.Position;
                followed = (m_ball, m_ball.Position.Z);
                mPostCamSmoothSpeed = mCamStopTimer = 0;
                break;
        }
        OnFieldCamStateChange.Raise(state);
    }

    public void SetupScenarioData(ScenarioData inData)
    {
        if (_CamSwipeRecognizer) _CamSwipeRecognizer.Init(inData);
    }

    protected override void OnBegin()
    {
        MatchLogic.OnMatchEnded.Add(HandleOnMatchEnded);
        MatchLogic.StageLoaded.Add(HandleOnStageLoaded);
    }

    protected override void OnLateFrame()
    {
        if (mMatchEnded) return;
        ShiftPicture();
        if (mState is State.PreKickUnlocked or State.PreKickLocked)
        {
            _CamSmoothSpeed = FramingSpeed;
            var (position, rotation) = KickCameraPose();
            transform.SetWorldPose(position, rotation);
        }
        else if (MatchMode.Current.HasCards) return;
        else if (isWatching) ComeNearer();
        else if (Goal.End is not null) Settle();
        else if (mState == State.PostKick) FollowBall();
    }

    /// <summary>It moves back while the ball flies.</summary>
    private void ShiftPicture()
    {
        var camera = Object.Get<Camera>();
        camera.Shift = mState is State.MatchIntro or State.PreKickUnlocked or State.PreKickLocked
            ? new Vector2(0, Math.Max(0, m_player.GhostBallPosition.Y - PracticeBall.Radius) * RisePerMetre)
            : camera.Shift * Math.Max(0, 1 - FramingSpeed * Clock.Delta);
    }

    private void FrameKicker()
    {
        CutBack();
        mState = State.PreKickUnlocked;
        OnPreKickUnlockedStart.Raise();
    }

    /// <summary>A point between kicker and ball, level with the pitch and turned to the goal.</summary>
    private (Vector3 Position, Quaternion Rotation) FramingFrame()
    {
        var follow = m_playerFollowBone.Position;
        var weight = Vector3.Clamp(m_framingBallWeight, Vector3.Zero, Vector3.One);
        var point = follow + (m_player.GhostBallPosition - follow) * weight;
        var goal = m_goal.Position;
        return (point, Maths.LookRotation(goal - point with { Y = goal.Y }));
    }

    private (Vector3 Position, Quaternion Rotation) KickCameraPose()
    {
        var (point, facing) = mState is State.PreKickLocked or State.PostKick ? mKickCamLocked : FramingFrame();
        var pitch = MatchMode.Current.HasCards ? _FreeKick_CameraPitch : m_kickCameraPitch;
        return (point + Vector3.Transform(m_kickCameraOffset, facing), facing * Maths.FromEuler(pitch, 0, 0));
    }

    private void FollowBall()
    {
        mPostCamSmoothSpeed += _InitialSpeed;
        MoveTo(FollowedPoint() + mPostKickOffsetFromBall, Math.Min(mPostCamSmoothSpeed, _CamSmoothSpeed));
        TurnToBall(_EaseinPower);
    }

    /// <summary>The turning runs down within a few frames; the way toward the ball goes on until the delay is over.</summary>
    private void Settle()
    {
        if (mCamStopTimer > _CameraStopDelay) return;
        _CamSmoothSpeed -= _InitialSpeed;
        var place = FollowedPoint() + mPostKickOffsetFromBall;
        MoveTo(Goal.goal ? place : StopBeforeWall(place), Math.Max(_CamSmoothSpeed, _InitialSpeed));
        TurnToBall(_CamSmoothSpeed);
        mCamStopTimer += Clock.Delta;
    }

    private void MoveTo(Vector3 place, float speed) => transform.Position = Maths.Lerp(transform.Position, place, speed * Clock.Delta);

    private void TurnToBall(float speed) =>
        transform.Rotation = Maths.Slerp(transform.Rotation, Maths.LookRotation(FollowedPoint() - transform.Position), speed * Clock.Delta);

    /// <summary>A wall that the camera is already close to is passed: nothing of it stays in the picture.</summary>
    private Vector3 StopBeforeWall(Vector3 place)
    {
        var way = place - transform.Position;
        var length = way.Length();
        var share = 1f;
        for (var i = 0; i < Wall.Count; i++)
        {
            var free = Vector3.Dot(Wall[i].Transform.Position - transform.Position, way) / length - RoomBeforeWall;
            if (free > 0) share = Math.Min(share, free / length);
        }
        return transform.Position + way * share;
    }

    /// <summary>
    /// The ball, but no farther than the goal's frame: a wide shot would leave nothing but boards in the picture. It isn't followed back
    /// either: the kicker's head would come up from the lower edge.
    /// </summary>
    private Vector3 FollowedPoint()
    {
        FindForemostBall();
        var ball = followed.Ball.Position;
        ball.Z = followed.Way = Math.Max(followed.Way, ball.Z);
        var way = ball - m_goal.Position;
        return m_goal.Position + new Vector3(Math.Clamp(way.X, -PracticeGoal.Half, PracticeGoal.Half), Math.Min(way.Y, PracticeGoal.Height), Math.Min(way.Z, 0));
    }

    private void FindForemostBall()
    {
        var foremost = float.MinValue;
        for (var i = 0; i < Balls.Count; i++)
            if (Balls[i] && Balls[i].Transform.Position.Z > foremost) (followed.Ball, foremost) = (Balls[i].Transform, Balls[i].Transform.Position.Z);
    }

    private void HandleOnMatchEnded()
    {
        mMatchEnded = true;
        Object.Get<Camera>().Shift = default;
        SetState(State.Invalid);
    }

    private void HandleOnStageLoaded() => mMatchEnded = false;
}
