/*
 * Glides the bias of a PrototypeCameraTarget to 1 for the ball or 0 for the player; that component
 * turns the bias into a place each late frame.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>Lets clips send a camera to the ball or back to the player.</summary>
public sealed class PrototypeCameraControl : Component
{
    public PrototypeCameraTarget cam;
    public float lerpSpeed = 4;

    public void Event_WatchBall() => Glide(1);

    public void Event_WatchPlayer() => Glide(0);

    public void Reset() => Event_WatchPlayer();

    private void Glide(float bias)
    {
        // Otherwise an earlier glide would go on pulling the bias toward the other end.
        StopAllRoutines();
        StartRoutine(GlideTo(bias));
    }

    private IEnumerator GlideTo(float bias)
    {
        while (cam.bias != bias)
        {
            // Covers a share of what is left, so the glide slows down: at speed 4 and 0.02 s, 0.5
            // becomes 0.54 on the way to 1.
            cam.bias = Maths.Lerp(cam.bias, bias, TimeController.deltaTime * lerpSpeed);
            yield return null;
        }
    }
}
