namespace Ostrelle.Game;

/// <summary>The reward for a perfect gesture: it shines, and changes neither flight nor score.</summary>
public sealed class GoldenBall : PowerupEffect
{
    public override void Initialize(Transform ball, Transform foot, Vector3 goalPoint)
    {
        base.Initialize(ball, foot, goalPoint);
        if (powerupAudio) powerupAudio.AddPower("Goldenball");
    }
}
