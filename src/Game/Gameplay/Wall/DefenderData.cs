namespace Ostrelle.Game;

/// <summary>A defender as the tool for laying out shots writes him down.</summary>
public sealed class DefenderData
{
    public enum Mode
    {
        Static, Approaching,
    }

    public Vector3 position;
    public Mode mode;
}
