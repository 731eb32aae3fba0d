namespace Ostrelle.Game;

/// <summary>Where the finger was at a moment. Both positions count from the lower left; their z is 0.</summary>
public struct FlickDataPoint
{
    public Vector3 screenPos;
    public Vector3 viewportPos;

    public readonly override string ToString() => $"[FlickDataPoint]\n    -  screenPos: {screenPos}\n    -  viewportPos: {viewportPos}";
}
