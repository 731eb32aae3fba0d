namespace Ostrelle.Game;

/// <summary>Proposes places for the kicker, for those who lay out shots.</summary>
public sealed class PrototypeSpawner : Component
{
    public List<SpawnerConstraints> constraints = [];
    public Stage displayStage;

    public float minDistance => GetConstraint(displayStage).minDistance;

    public float maxDistance => GetConstraint(displayStage).maxDistance;

    public int minAngle => GetConstraint(displayStage).minAngle;

    public int maxAngle => GetConstraint(displayStage).maxAngle;

    /// <summary>None for a city without one.</summary>
    public SpawnerConstraints GetConstraint(Stage stage) => constraints.Find(c => c.stage == stage);

    public Vector3 GetPosition(Stage stage)
    {
        var constraint = GetConstraint(stage);
        var radius = Chance.Range(constraint.minDistance, constraint.maxDistance);
        var angle = Chance.Range(constraint.minAngle, constraint.maxAngle);
        return Transform.Position + CalcPointAtAngle(angle + 90, radius);
    }

    /// <summary>A point round the origin; 0 degrees lie ahead, 90 to the right.</summary>
    public static Vector3 CalcPointAtAngle(float angle, float radius)
    {
        var (sin, cos) = MathF.SinCos(Maths.Repeat(angle, 360) * Maths.DegreesToRadians);
        return new Vector3(sin, 0, cos) * radius;
    }
}
