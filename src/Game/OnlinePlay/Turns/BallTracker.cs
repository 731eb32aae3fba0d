/*
 * Sets the ball's pose in this game and sends it to the others, whose copies take it over in
 * SyncPosition.
 */
using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>Shows a player's ball in the games of the others.</summary>
public sealed class BallTracker : BaseBehaviour
{
    public void ResetToPosition(Vector3 position, Quaternion rotation)
    {
        // Set here directly, because the call below goes only to the others.
        Transform.SetWorldPose(position, rotation);
        Get<NetworkView>().Call(nameof(SyncPosition), CallTarget.Others, isBuffered: false,
            new[] { position.X, position.Y, position.Z }, new[] { rotation.X, rotation.Y, rotation.Z, rotation.W });
    }

    [Callable]
    private void SyncPosition(float[] position, float[] rotation)
    {
        // Drops a pose that the object's owner hasn't sent, or whose arrays don't fit x, y, z and
        // x, y, z, w.
        if (NetworkView.CurrentCall.Sender.Actor != Get<NetworkView>().OwnerId || position.Length != 3 || rotation.Length != 4) return;
        Transform.SetWorldPose(new(position), new(rotation[0], rotation[1], rotation[2], rotation[3]));
    }
}
