namespace Ostrelle.Game;

/// <summary>Sits in the ball and sees who or what it touched first, so that a miss can be explained.</summary>
public sealed class ShotWitness : Component
{
    private const string TouchSound = "Use_Ball";

    private (ShotEnd Reason, Vector3 Place)? touch;
    private bool isFlying;

    /// <summary>Why the ball didn't go in, and where one saw it: what it touched, or else where it is now.</summary>
    public (ShotEnd Reason, Vector3 Place) Explain(Transform goalCenter)
    {
        if (touch is { } seen) return seen;
        var place = goalCenter.ToLocal(Transform.Position);
        // Past the post and over the bar: the player hears of the larger miss.
        var isOver = place.Y - PracticeGoal.Height > MathF.Max(0, MathF.Abs(place.X) - PracticeGoal.Half);
        return (place.Z < -1 ? ShotEnd.Short : isOver ? ShotEnd.Over : ShotEnd.Wide, Transform.Position);
    }

    protected override void OnWake()
    {
        ScenarioLogic.OnKick.Add(HandleOnKick);
        Goal.OnEnd.Add(HandleOnEnd);
    }

    protected override void OnOverlap(Collider own, Collider other)
    {
        if (!isFlying || touch is not null) return;
        if (IsOfLayer(other, PitchLayers.Keeper)) touch = (ShotEnd.Saved, Transform.Position);
        else if (IsOfLayer(other, PitchLayers.Defender)) touch = (ShotEnd.Blocked, Transform.Position);
        else return;
        AudioController.PlaySFX(TouchSound);
    }

    protected override void OnContact(Contact contact)
    {
        if (isFlying && IsOfLayer(contact.Other, PitchLayers.GoalFrame)) touch ??= (ShotEnd.Post, Transform.Position);
    }

    private static bool IsOfLayer(Collider other, string layer) => other.Object.Layer == Layers.Number(layer);

    private void HandleOnKick() => (touch, isFlying) = (null, true);

    private void HandleOnEnd(ShotEnd end) => isFlying = false;
}
