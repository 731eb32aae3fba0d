/*
 * FollowBall hooks the handlers to the ball's relay; they keep the first keeper, defender or frame
 * contact in touch, and End falls back on the ball's position when there is neither goal nor
 * touch.
 */
namespace Ostrelle.Game;

/// <summary>What became of the ball: who or what touched it first, or where it flew by.</summary>
public sealed partial class PracticeShot
{
    private const string TouchSound = "Use_Ball";

    /// <summary>
    /// Null until something is met. A goal outranks it, so a ball that goes in off the keeper is
    /// still Goal.
    /// </summary>
    private ShotEnd? touch;

    /// <summary>Counts once the shot is decided.</summary>
    public ShotEnd End => Stars > 0 ? ShotEnd.Goal : touch ?? FindWay();

    private void FollowBall()
    {
        var relay = ball.Get<CollisionAnnouncer>();
        relay.OnTrigger.Add(HandleOnBodyMet);
        relay.OnCollision.Add(HandleOnFrameHit);
    }

    private void HandleOnBodyMet(Collider other, Collider own)
    {
        if (!logic.Kicked || IsDecided || touch is not null) return;
        if (IsOfLayer(other, PitchLayers.Keeper)) touch = ShotEnd.Saved;
        else if (IsOfLayer(other, PitchLayers.Defender)) touch = ShotEnd.Blocked;
        else return;
        AudioController.PlaySFX(TouchSound);
    }

    private void HandleOnFrameHit(Contact contact, SceneObject relay)
    {
        if (!IsDecided && IsOfLayer(contact.Other, PitchLayers.GoalFrame)) touch ??= ShotEnd.Post;
    }

    private ShotEnd FindWay()
    {
        var place = goal.bottomCenter.ToLocal(ball.Transform.Position);
        // Tested in this order, a ball at Z -3 is Short whatever its height, and one both too high
        // and beside the goal is Over.
        return place.Z < -1 ? ShotEnd.Short : place.Y > PracticeGoal.Height ? ShotEnd.Over : ShotEnd.Wide;
    }

    private static bool IsOfLayer(Collider other, string layer) => other.Object.Layer == Layers.Number(layer);
}
