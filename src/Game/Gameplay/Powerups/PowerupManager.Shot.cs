namespace Ostrelle.Game;

public sealed partial class PowerupManager
{
    private bool initialized;

    /// <summary>Activations are taken: from the binding until the kick.</summary>
    private bool purchasingEnabled;

    /// <summary>What the player has given for the present shot, until the ball is kicked.</summary>
    private readonly List<PowerupType> unused = [];

    private Transform ball;

    /// <summary>Where effects appear: the kicker's foot, or the ball.</summary>
    private Transform originObject;

    private Vector3 lookAt;

    public static bool Initialized => Instance && Instance.initialized;

    public static bool PurchasingEnabled => Instance && Instance.purchasingEnabled;

    /// <summary>The kicker has run up and waits for the flick.</summary>
    [Runtime] public bool HasCompletedApproachAnimation { get; set; }

    /// <summary>Binds the service to a shot and opens it for activations.</summary>
    /// <param name="origin">Where effects appear; none for the ball.</param>
    public static void Initialize(Transform ball, Transform origin, Vector3 goalPoint)
    {
        if (!Instance) return;
        Instance.ball = ball;
        Instance.originObject = origin ? origin : ball;
        Instance.lookAt = goalPoint;
        Instance.purchasingEnabled = Instance.initialized = true;
    }

    /// <summary>Ends everything that belongs to the shot, free charges included.</summary>
    public static void Deinitialize()
    {
        if (!Instance) return;
        Clear();
        Instance.initialized = Instance.purchasingEnabled = false;
        Instance.ball = Instance.originObject = null;
        Instance.lookAt = Vector3.Zero;
        Instance.HasCompletedApproachAnimation = false;
        FreePowerUps(null, clear: true);
    }

    /// <summary>Ends all effects at once.</summary>
    public static void Clear()
    {
        if (!Instance) return;
        foreach (var effect in ActivePowerups)
            if (effect) effect.Cleanup();
        if (PowerupAudio) PowerupAudio.DeInit();
        Instance.activePowerups.Clear();
        Instance.ReturnUnused();
    }

    public static void DisablePurchasing()
    {
        if (Instance) Instance.purchasingEnabled = false;
    }

    public static void HandleOnKick()
    {
        if (Instance) Instance.unused.Clear();
        if (PowerupAudio) PowerupAudio.PlayKickSFX();
        foreach (var effect in ActivePowerups)
            if (effect) effect.HandleOnKick();
    }

    public static void HandleOnGoal()
    {
        if (PowerupAudio) PowerupAudio.PlayGoalSFX();
        foreach (var effect in ActivePowerups)
            if (effect) effect.HandleOnGoal();
    }

    public static void HandleOnMiss()
    {
        foreach (var effect in ActivePowerups)
            if (effect) effect.HandleOnMiss();
    }

    /// <summary>The effects fade out. They count as active until the next shot begins.</summary>
    public static void HandleScenarioEnd()
    {
        foreach (var effect in ActivePowerups)
            if (effect) effect.HandleEndScenario();
    }

    /// <summary>The time was up before the shot, or the player has left: he has them in the next match.</summary>
    private void ReturnUnused()
    {
        foreach (var type in unused) BoosterManager.AddQuantityToInventory(1, type, inSave: true);
        unused.Clear();
    }
}
