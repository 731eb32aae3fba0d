namespace Ostrelle.Game;

/// <summary>
/// Runs one shot from its set-up to its goal or miss. It never decides which shot comes next: whoever plays a match
/// hands it each <see cref="ScenarioData"/> and waits for <see cref="OnScenarioComplete"/>.
/// </summary>
public sealed partial class ScenarioLogic : BaseBehaviour
{
    /// <summary>The shot's name, and whether it is the climax of a level.</summary>
    public static readonly Signal<string, bool> OnScenarioStart = new();

    /// <summary>Whether flicks count from now on.</summary>
    public static readonly Signal<bool> OnAcceptingSwipes = new();

    /// <summary>The foot has met the ball.</summary>
    public static readonly Signal OnKick = new();

    /// <summary>The multiplier for the score, where the ball went in as seen from the goal's middle, and the zone from 1 to 3.</summary>
    public static readonly Signal<ScenarioLogic, float, Vector2, int> OnGoal = new();

    public static readonly Signal<ScenarioLogic> OnMiss = new();

    /// <summary>Added to the combo multiplier of the shot's goal, then 0 again.</summary>
    public static int mScoreMultiplier;

    /// <summary>Whether it was the climax, and whether it was a goal.</summary>
    public readonly Signal<ScenarioLogic, bool, bool> OnScenarioComplete = new();

    public Goal goal;

    /// <summary>Without a kicker the ball flies off as soon as the flick is accepted.</summary>
    [Optional] public PrototypePlayer player;

    [Optional] public GoalieController goalieController;
    [Optional] public SceneObject defenderTemplate;

    /// <summary>Flicks count once it frames the kicker.</summary>
    [Optional] public FieldCameraController cam;

    [Optional] public CrowdAudioController matchCrowdAudio;

    /// <summary>Who plays a whole match with this; none when single shots are played.</summary>
    [Optional] public MatchLogic _MatchLogic;

    [Optional] public Hud hud;
    [Optional] public UiObjectivePanel _ObjectivePanel;
    [Optional] public CountDown _Countdown;
    [Optional] public LifeCountPanel _LifeCountPanel;
    [Optional] public BonusPopUp _ObjectiveCompletePanel;
    [Optional] public ShotFeedbackPanel shotFeedbackPanel;

    /// <summary>Where men and things wait that are out of play.</summary>
    [Optional] public Transform _TeammatesParent;
    [Optional] public Transform _DefendersParent;
    [Optional] public Transform _CollectibleParent;

    public Body _BallRigidbody;

    /// <summary>Comes with the first shot that asks for a trace before the kick.</summary>
    [Runtime] public GesturePanel gesturePanel;

    /// <summary>Seconds after the kick when a ball that is still under way counts as a miss.</summary>
    public float goalTimeout = 1;

    /// <summary>Seconds of the ball's way that its trail shows.</summary>
    public float ballTrailTime = 0.42f;

    /// <summary>So many goals in a row are worth a word.</summary>
    public List<int> _BonusValues = [];

    private ScenarioData data;
    private KickHandler kickHandler;
    private FlickTracker flickTracker;
    private DefenderOutfit defenderOutfit;
    private ScoringSystem mScoringSystem;
    private ShotPhase phase;
    private bool _acceptingSwipes;
    private bool mPreviousSwipeFlag;
    private bool mClimaxShot;
    private bool isBriefing;
    private float timeSinceAcceptingSwipes;
    private int mStreakBonus;

    /// <summary>Where collectibles go that are out of play.</summary>
    public Transform CollectibleParent => _CollectibleParent;

    public Body ball => _BallRigidbody;

    public KickHandler pKickHandler => kickHandler;

    /// <summary>How well the pattern of this shot was traced.</summary>
    [Runtime] public GestureResult? gestureResult { get; set; }

    /// <summary>The ball of this shot has met a target board in its middle.</summary>
    [Runtime] public bool HasHitMiddle { get; set; }

    public bool Kicked => phase >= ShotPhase.Kicked;

    public bool IsTaken => phase >= ShotPhase.Taken;

    /// <summary>The shot is taken, and nobody knows yet what becomes of it.</summary>
    public bool IsUnderWay => phase is ShotPhase.Taken or ShotPhase.Kicked;

    /// <summary>It has become what <see cref="Goal.End"/> says.</summary>
    public bool IsOver => phase == ShotPhase.Over;

    public int pMultiplier => mScoringSystem.pCurrentMultiplier;

    public bool ReachedBonusCombo => _BonusValues.Contains(mStreakBonus);

    /// <summary>Whether the player may flick now.</summary>
    [Runtime]
    public bool AcceptingSwipes
    {
        get => _acceptingSwipes && !Kicked;
        set
        {
            if (value) BeginAccepting();
            else kickHandler.Deinitialize();
            _acceptingSwipes = value;
            OnAcceptingSwipes.Raise(value);
        }
    }

    /// <summary>The player is being told what is asked of him, and can't flick yet.</summary>
    [Runtime]
    public bool IsBriefing
    {
        get => isBriefing;
        set
        {
            isBriefing = value;
            TryStartAcceptingSwipes();
        }
    }

    /// <summary>The quick-play harness plays without them.</summary>
    private static bool HasPowerups => !QuickPlay.pInstance;

    private static MatchMode Mode => MatchMode.Current;

    /// <summary>A round that ends with its kicks, not with its time.</summary>
    private static bool IsKickQuest => QuestManager.Instance && QuestManager.Instance.IsKickQuest();

    public float GetMultiplierProgressValue() => mScoringSystem.pMultiplierInProgress;

    public int GetStreakBonus() => mStreakBonus;

    /// <summary>Once for each shot that is taken again.</summary>
    public void HandleOnRetake()
    {
        mScoringSystem.OnShotRetake();
        if (goalieController) goalieController.ForgetLastBall();
        if (hud) hud.OnPlayerShotCompleted(mScoringSystem, true);
    }

    protected override void OnWake()
    {
        kickHandler = Get<KickHandler>();
        flickTracker = Get<FlickTracker>();
        kickHandler.OnKickDataReady.Add(HandleOnKickDataReady);
        mScoringSystem = new ScoringSystem();
        PrototypePlayer.OnKickImpactTrigger.Add(HandleOnKickImpact);
        Goal.OnGoal.Add(HandleOnGoal);
        Goal.OnMiss.Add(HandleOnMiss);
        UiObjectivePanel.OnObjectiveUIClosed.Add(HandleOnObjectivesRead);
        PowerupManager.OnOutOfCurrency.Add(HandleOnOutOfCurrency);
        PowerupManager.OnPowerupActivated.Add(HandleOnPowerupActivated);
        QuestTimer.OnTimerUpdate.Add(HandleOnTimerUpdate);
        if (player) player.OnApproachAnimationComplete.Add(HandleOnApproachComplete);
    }

    protected override void OnBegin()
    {
        kickHandler.OnKickScrubUpdate.Add(HandleOnKickScrubUpdate);
        if (cam)
        {
            cam.OnFieldCamStateChange.Add(HandleOnFieldCamStateChange);
            (cam.Wall, cam.Balls) = (Wall, goal.InPlay);
        }
        if (!_MatchLogic) return;
        FollowEquipment();
        ScoringSystem.LoadScoreSetup();
    }

    protected override void OnFrame()
    {
        if (_acceptingSwipes) timeSinceAcceptingSwipes += Clock.Delta;
    }
}
