namespace Ostrelle.Game;

/// <summary>From where a city's free kicks are taken.</summary>
public sealed class SpawnerConstraints
{
    public Stage stage;
    public float minDistance = 5;
    public float maxDistance = 25;

    /// <summary>In whole degrees.</summary>
    public int minAngle = 15;
    public int maxAngle = 45;
}
