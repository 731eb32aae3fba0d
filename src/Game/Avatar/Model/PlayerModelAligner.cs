namespace Ostrelle.Game;

/// <summary>Places the player's footballer on each screen that shows him, and moves body and face for it.</summary>
public sealed partial class PlayerModelAligner : Singleton<PlayerModelAligner>, IAligner
{
    /// <summary>He has been placed for a purpose.</summary>
    public static readonly Signal<PositionMode> OnPositionModeChanges = new();

    /// <summary>Where he stands in the menu, in the first lessons and in the locker room.</summary>
    [Optional] public Transform playerModelPosRef;
    [Optional] public Transform playerModelFTUERef;
    [Optional] public Transform playerModelPosRefLockerRoom;

    /// <summary>The ball that the player kicks; it lies still while he is shown in menus.</summary>
    [Optional] public Body _Ball;

    private SwipeRotator mSwipeRotator;

    [Runtime] public PositionMode pCurrentPositionMode { get; set; }

    public SceneObject Ball => _Ball ? _Ball.Object : null;

    public SceneObject pGameObject => HasInstance() ? Instance.Object : null;

    public void SetPositionMode(PositionMode mode)
    {
        StopKicker();
        pCurrentPositionMode = mode;
        mIsLockerWarmUp = mOverRideAnimEvent = false;
        pastimes = [];
        switch (mode)
        {
            case PositionMode.SinglePlayer:
                (Transform.LocalPosition, Transform.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
                acting.Express("");
                break;
            case PositionMode.LockerRoom:
                Present(playerModelPosRefLockerRoom);
                (mIsLockerWarmUp, mIsIdle, mIsWarmingUp) = (true, false, false);
                break;
            case PositionMode.Home:
                Present(playerModelPosRef);
                (mIsIdle, mIsWarmingUp) = (true, false);
                break;
            case PositionMode.PostMatch:
                Transform.LocalEuler = new Vector3(0, 135, 0);
                StopAnimation();
                Cheer();
                mIsWarmingUp = false;
                break;
            case PositionMode.FailMatch:
                Transform.LocalEuler = new Vector3(0, -150, 0);
                StopAnimation();
                Grieve();
                break;
            case PositionMode.PostChallenge:
                Cheer();
                mIsWarmingUp = true;
                break;
            case PositionMode.FailChallenge: Grieve(); break;
            case PositionMode.ChallengeAcceptedFromLeft:
                Present(null);
                (mIsIdle, mIsWarmingUp) = (false, true);
                break;
            case PositionMode.FTUE: PlaceAt(playerModelFTUERef); break;
        }
        OnPositionModeChanges.Raise(mode);
    }

    /// <summary>Poses where the portrait has its "Place", before its camera, which moves anew each time.</summary>
    public void SitFor(SceneObject portrait, PositionMode mode)
    {
        var place = portrait.Find("Place").Transform;
        Transform.SetWorldPose(place.Position, place.Rotation);
        Object.SetActive(true);
        SetPositionMode(mode);
        Film(portrait);
    }

    /// <summary>Lets a portrait's camera fly its way from the beginning.</summary>
    public static void Film(SceneObject portrait)
    {
        portrait.SetActive(true);
        // Its camera sees nothing before it has been aimed, a frame later.
        SoftCut.Start();
        foreach (var way in portrait.GetAllInChildren<Anim3D>()) way.PlayDefaultAnim();
    }

    /// <summary>Lets the player turn him with a swipe.</summary>
    public void SetSwipingOnPlayer(bool on)
    {
        if (!mSwipeRotator) mSwipeRotator = Get<SwipeRotator>();
        if (!mSwipeRotator) return;
        mSwipeRotator.Enabled = on;
        if (on) mSwipeRotator.Init();
        else mSwipeRotator.DeInit();
    }

    protected override void OnWake()
    {
        RegisterSingleton(this);
        mSwipeRotator = Get<SwipeRotator>();
        PrepareClips();
    }

    /// <summary>Where the figure is a match's kicker as well, what he was about to do there ends.</summary>
    private partial void StopKicker();

    /// <summary>Walks in, with his ball at rest.</summary>
    private void Present(Transform place)
    {
        PlaceAt(place);
        if (_Ball) _Ball.IsKinematic = true;
        PlayerInFromLeftSide();
    }

    private void PlaceAt(Transform place)
    {
        if (place) Transform.SetWorldPose(place.Position, place.Rotation);
    }
}
