namespace Ostrelle.Game;

/// <summary>
/// Decides once a shot whether it is a goal or a miss, and in which zone the ball went in. Volumes in the mouth report
/// the goal, volumes around it the miss.
/// </summary>
public sealed class Goal : BaseBehaviour
{
    /// <summary>The ball that scored.</summary>
    public static readonly Signal<Body> OnGoal = new();

    public static readonly Signal OnMiss = new();

    /// <summary>The stadium is to cheer the shot. Where that isn't known when the ball is in, whoever learns it raises this.</summary>
    public static readonly Signal OnCheer = new();

    /// <summary>The zone of a goal, counted from 1; 0 for a miss.</summary>
    public static readonly Signal<int> OnStarsCollected = new();

    /// <summary>Why the shot has ended as it did; told before all else.</summary>
    public static readonly Signal<ShotEnd> OnEnd = new();

    public List<CollisionAnnouncer> NoGoalTriggerColliders = [];
    public SceneObject _GoalTriggerParent;

    /// <summary>One parent a zone; the goal triggers are their children.</summary>
    public List<SceneObject> _TriggeringCollidersParent = [];

    /// <summary>Keep the ball in after a goal.</summary>
    public List<CollisionAnnouncer> OuterColliders = [];

    /// <summary>Keep the ball out after a miss.</summary>
    public List<CollisionAnnouncer> InnerCollider = [];

    public Collider OuterColliderJunior;
    public Transform bottomCenter;

    /// <summary>Knows why a ball didn't go in; without it a miss is just wide.</summary>
    [Optional] public ShotWitness witness;

    public List<SceneObject> hitVisualizationSprites = [];

    /// <summary>The balls of the shot that may still score.</summary>
    [Runtime] public readonly List<Body> InPlay = [];

    private List<CollisionAnnouncer> mGoalTriggerCollider = [];
    private bool initialized;

    /// <summary>
    /// What has become of the present shot; none before it is decided. All goals share it, it is written here alone, and
    /// whoever wants to know reads it here.
    /// </summary>
    public static ShotEnd? End { get; internal set; }

    /// <summary>Where that was: where the ball went in or passed by, or what it touched.</summary>
    public static Vector3 EndPlace { get; internal set; }

    /// <summary>The zone that it went into, counted from 1; 0 without a goal.</summary>
    public static int Zone { get; private set; }

    public static bool goal => End == ShotEnd.Goal;

    public static bool miss => End is not (null or ShotEnd.Goal);

    /// <summary>Watches the shot that comes.</summary>
    public void Initialize()
    {
        Reset();
        LightUp(0);
        initialized = true;
    }

    public void Deinitialize() => initialized = false;

    public void Reset()
    {
        (End, Zone) = (null, 0);
        InPlay.Clear();
        _GoalTriggerParent.SetActive(true);
        foreach (var relay in NoGoalTriggerColliders) Rearm(relay);
        foreach (var relay in mGoalTriggerCollider) Rearm(relay);
        SwitchOff(OuterColliders);
        SwitchOff(InnerCollider);
        if (OuterColliderJunior) OuterColliderJunior.Enabled = false;

        static void Rearm(CollisionAnnouncer relay)
        {
            relay.collider.IsTrigger = true;
            relay.Reset();
        }

        static void SwitchOff(List<CollisionAnnouncer> relays)
        {
            foreach (var relay in relays)
            {
                relay.collider.Enabled = false;
                relay.Reset();
            }
        }
    }

    /// <summary>The ball can't score any more. The shot has missed when none is left.</summary>
    public void Lose(Body ball)
    {
        InPlay.Remove(ball);
        if (InPlay.Count == 0) Miss();
    }

    /// <summary>The shot has missed, whatever is still under way.</summary>
    public void Miss()
    {
        if (!initialized || End is not null) return;
        var (end, place) = witness ? witness.Explain(bottomCenter) : (ShotEnd.Wide, bottomCenter.Position);
        Decide(end, place);
        OnMiss.Raise();
        OnStarsCollected.Raise(0);
        SwitchOn(InnerCollider);
    }

    protected override void OnBegin()
    {
        foreach (var relay in NoGoalTriggerColliders) relay.OnTrigger.Add(HandleOnNoGoalTrigger);
        mGoalTriggerCollider = _GoalTriggerParent.GetAllInChildren<CollisionAnnouncer>(includeInactive: true);
        foreach (var relay in mGoalTriggerCollider) relay.OnTrigger.Add(HandleOnGoalTrigger);
        Reset();
    }

    private void HandleOnNoGoalTrigger(Collider other, Collider trigger) => Lose(other.Body);

    private void HandleOnGoalTrigger(Collider other, Collider trigger)
    {
        var ball = other.Body;
        if (End is not null || !initialized || !ball || ball.IsKinematic) return;
        _GoalTriggerParent.SetActive(false);
        Zone = FindZone(trigger);
        Decide(ShotEnd.Goal, ball.Transform.Position);
        if (MatchMode.Current.CountsGoals) LightUp(Zone);
        OnStarsCollected.Raise(Zone);
        OnGoal.Raise(ball);
        if (!MatchMode.Current.KeepsSuspense) OnCheer.Raise();
        SwitchOn(OuterColliders);
        if (StageManager.currentStage == Stage.Indoor && OuterColliderJunior) OuterColliderJunior.Enabled = true;
    }

    private static void Decide(ShotEnd end, Vector3 place)
    {
        (End, EndPlace) = (end, place);
        OnEnd.Raise(end);
    }

    private int FindZone(Collider trigger) => 1 + _TriggeringCollidersParent.IndexOf(trigger.Object.Parent);

    /// <param name="zone">0 leaves the goal dark.</param>
    private void LightUp(int zone)
    {
        for (var i = 0; i < hitVisualizationSprites.Count; i++) hitVisualizationSprites[i].SetActive(i == zone - 1);
    }

    /// <summary>A stage may lack some of the colliders: the shot goes on without them.</summary>
    private static void SwitchOn(List<CollisionAnnouncer> relays)
    {
        foreach (var relay in relays)
        {
            if (relay && relay.collider) relay.collider.Enabled = true;
            else ZVDebug.LogWarning("Not-a-big-deal warning");
        }
    }
}
