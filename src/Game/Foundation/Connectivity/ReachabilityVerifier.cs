namespace Ostrelle.Game;

public enum ReachabilityStatus
{
    Offline = 0, PendingVerification = 1, Error = 2, Mismatch = 3, NetVerified = 4,
}

/// <summary>Finds out whether the game's web service can be reached, and keeps watching.</summary>
public sealed class ReachabilityVerifier : Component
{
    private const float TimeBetweenChecks = 10;
    private const float LongestWait = 5;

    private static ReachabilityVerifier instance;
    private static ReachabilityStatus status = ReachabilityStatus.PendingVerification;
    private Transfer check;
    private float sinceCheck = TimeBetweenChecks;

    /// <summary>Raised with every new status, the first time after the first scene has started.</summary>
    public static readonly Signal<ReachabilityStatus> OnStatusChanged = new();

    /// <summary>Takes the place of every check: playing offline, and tests.</summary>
    public static ReachabilityStatus? ForcedStatus { get; set; }

    public static ReachabilityStatus Status
    {
        get => status;
        private set
        {
            if (status == value) return;
            status = value;
            OnStatusChanged.Raise(value);
        }
    }

    /// <summary>What is clear without a check.</summary>
    private static ReachabilityStatus? KnownStatus => ForcedStatus ?? (ProductConfig.HasService ? null : ReachabilityStatus.Offline);

    protected override void OnWake()
    {
        if (instance)
        {
            Object.Destroy();
            return;
        }
        instance = this;
        Object.SurvivesSceneLoads = true;
        if (KnownStatus is { } known) Status = known;
    }

    protected override void OnFrame()
    {
        if (instance != this) return;
        if (KnownStatus is { } known) Status = known;
        else Check();
    }

    private void Check()
    {
        sinceCheck += Clock.RealDelta;
        if (check is null)
        {
            if (sinceCheck < TimeBetweenChecks) return;
            // A known player gets through also where others behind his address ask for too much.
            check = Transfer.Get(ProductConfig.ServiceAddress, [(Signature.PlayerHeader, Device.Id), (Signature.KeyHeader, Device.Key)], AnswerLimit.Sign);
            sinceCheck = 0;
        }
        if (!check.IsDone && sinceCheck < LongestWait) return;
        Status = check.IsDone && check.Error.Length == 0 ? ReachabilityStatus.NetVerified : ReachabilityStatus.Offline;
        check = null;
    }
}
