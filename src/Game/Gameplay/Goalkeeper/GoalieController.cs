using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// The goalkeeper: stands before the goal and, once the ball is kicked, reads its flight, steps after it, dives or
/// reaches for it. The body that one sees is a <see cref="GoalieBody"/> below this object, turned to face the kicker;
/// this object's forward points at the goal.
/// </summary>
public sealed partial class GoalieController : BaseBehaviour
{
    public const int MAX_DIFFICULTY = 11;

    /// <summary>The difficulties that have a name. From 1 he uses his hands, from 2 he steps aside, from 3 he dives.</summary>
    public enum Difficulty
    {
        NoGoalie = 0, Stationary = 1, EasiestMoving = 3, MovingTwo, MovingThree, MovingFour, MovingFive, MovingSix,
        MovingSeven, HardestMoving, Manual,
    }

    public enum GoalieState
    {
        Idle, Diving, Swipping,
    }

    private static readonly string[] triggers = ["DiveLeft", "DiveRight", "ShuffleLeft", "ShuffleRight", "ReactToBall"];

    /// <summary>The ball, which he watches.</summary>
    [Optional] public Transform lookAtTarget;

    [Runtime] public GoalieState _goalieState;

    private KickHandler _kickHandler;

    /// <summary>The ball has been kicked.</summary>
    private bool _ballMoved;

    private bool _frozen;

    /// <summary>None as long as no shot has been announced to him: some are taken without a keeper.</summary>
    private IEnumerator guarding;

    public SceneObject goalieRoot => goalieBody.Object;

    public Transform centerMass => goalieBody.CenterMass;

    public SkinnedRenderer shirt => goalieBody.shirt;

    public SkinnedRenderer shorts => goalieBody.shorts;

    public SkinnedRenderer skin => goalieBody.skin;

    public ClipMachine animator => goalieBody.animator;

    public GoalieHandControler handController => goalieBody.handController;

    public List<CollisionAnnouncer> colliders => goalieBody.colliders;

    /// <summary>Makes him ready for a shot.</summary>
    public void Init(KickHandler kickHandler)
    {
        ResetAnimator();
        if (!MatchMode.Current.IsWatched) ReplaceGoalie();
        StopAllRoutines();
        _goalieState = GoalieState.Idle;
        _perdictionSkipped = _waited = _ballMoved = mDoSideStep = HasRead = false;
        stroke = null;
        _debugPredictedSpot = null;
        handController.blocking = false;
        _kickHandler = kickHandler;
        PlayGoalieIdle();
        StartRoutine(guarding = Guard());
    }

    /// <param name="context">Why. From one shot of a round to the next he keeps in mind what he has seen; after a match's last shot he dresses anew.</param>
    public void DeInit(string context)
    {
        _ballMoved = false;
        StopAllRoutines();
        CancelDelayed();
        if (context != nameof(SetGoaliePosition)) seen.Clear();
        if (context == "OnFinalScenarioOver") ChooseOutfitAnew();
    }

    public void Freeze()
    {
        animator.Speed = 0;
        _frozen = true;
    }

    public void Thaw()
    {
        animator.Speed = 1;
        _frozen = false;
    }

    protected override void OnWake()
    {
        FreezeBall.OnFreezeActivated.Add(Freeze);
        FreezeBall.OnFreezeDeactivated.Add(Thaw);
        ReplaceGoalie();
        Goal.OnGoal.Add(HandleOnGoal);
        Goal.OnMiss.Add(HandleOnShotOver);
    }

    protected override void OnFrame()
    {
        var isForced = difficultyOverride || Data.Persistent is { hardGoalies: true };
        if (isForced && _difficulty != difficulty) SetGoalieDifficulty(difficulty);
    }

    /// <summary>Where pictures take long the ball flies two metres from one to the next: he watches it and moves meanwhile, too.</summary>
    protected override void OnPhysicsStep()
    {
        if (!_ballMoved || guarding is null || Clock.SinceFrame == 0) return;
        guarding.MoveNext();
        animator.CatchUp();
    }

    private void ResetAnimator()
    {
        animator.Trigger("Reset");
        animator.Set("Bored", false);
        foreach (var trigger in triggers) animator.ResetTrigger(trigger);
        animator.Set("BallPosX", 1f);
        animator.Set("BallPosY", 1f);
        animator.Set("StrafeDirection", 0);
        animator.Speed = 1;
    }

    private void HandleOnGoal(Body ball) => HandleOnShotOver();

    /// <summary>He takes a moment to see how it has ended.</summary>
    private void HandleOnShotOver()
    {
        Remember();
        Delay(nameof(StopStrafing), 0.5f);
    }

    private void StopStrafing()
    {
        if (!Object.Active || !animator.IsIn("left_strafe") && !animator.IsIn("right_strafe")) return;
        animator.Set("StrafeDirection", 0);
        animator.Trigger("Reset");
    }
}
