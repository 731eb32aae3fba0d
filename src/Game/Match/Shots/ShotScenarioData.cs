namespace Ostrelle.Game;

public enum BallMotion
{
    Static, Rolling, Bouncing, Airborne,
}

/// <summary>The sketch of a shot. What is played is a <see cref="ScenarioData"/>.</summary>
public sealed class ShotScenarioData
{
    public Vector3 playerPosition;
    public Vector3 ballPosition;

    /// <summary>In degrees about the vertical axis.</summary>
    public float ballDirection = 90;

    public BallMotion motion = BallMotion.Airborne;
    public DefenderData[] defenders = [];
    public bool goalTender;
}
