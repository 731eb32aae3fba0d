namespace Ostrelle.Game;

/// <summary>How well the pattern of a gesture challenge was traced.</summary>
public struct GestureResult
{
    /// <summary>The share of the checkpoints that were reached, from 0 to 1.</summary>
    public float percentComplete;
    public int score;
    public List<float> closestDistances;
    public float radius;
}
