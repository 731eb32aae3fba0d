namespace Ostrelle.Game;

/// <summary>Keeps its face turned to the ball.</summary>
public sealed class LookatBall : Component
{
    public Transform ball;

    protected override void OnFrame() => Transform.LookAt(ball.Position);
}
