namespace Ostrelle.Game;

/// <summary>Sits in the ball and sees what becomes of it: who or what it touched first, or where it flew by.</summary>
public sealed class ShotWitness : Component
{
    private const string TouchSound = "Use_Ball";

    /// <summary>The shot is decided.</summary>
    public static readonly Signal<ShotEnd> OnShotEnd = new();

    public Goal goal;

    private ShotEnd? touch;
    private bool isFlying;

    /// <summary>How the last shot ended.</summary>
    [Runtime] public ShotEnd End { get; private set; }

    protected override void OnWake()
    {
        ScenarioLogic.OnKick.Add(HandleOnKick);
        Goal.OnGoal.Add(HandleOnGoal);
        Goal.OnMiss.Add(HandleOnMiss);
    }

    protected override void OnOverlap(Collider own, Collider other)
    {
        if (!isFlying || touch is not null) return;
        if (IsOfLayer(other, PitchLayers.Keeper)) touch = ShotEnd.Saved;
        else if (IsOfLayer(other, PitchLayers.Defender)) touch = ShotEnd.Blocked;
        else return;
        AudioController.PlaySFX(TouchSound);
    }

    protected override void OnContact(Contact contact)
    {
        if (isFlying && IsOfLayer(contact.Other, PitchLayers.GoalFrame)) touch ??= ShotEnd.Post;
    }

    private static bool IsOfLayer(Collider other, string layer) => other.Object.Layer == Layers.Number(layer);

    private void HandleOnKick() => (touch, isFlying) = (null, true);

    private void HandleOnGoal(Body ball) => Tell(ShotEnd.Goal);

    private void HandleOnMiss() => Tell(touch ?? FindWay());

    private void Tell(ShotEnd end)
    {
        isFlying = false;
        End = end;
        OnShotEnd.Raise(end);
    }

    private ShotEnd FindWay()
    {
        var place = goal.bottomCenter.ToLocal(Transform.Position);
        return place.Z < -1 ? ShotEnd.Short : place.Y > PracticeGoal.Height ? ShotEnd.Over : ShotEnd.Wide;
    }
}
