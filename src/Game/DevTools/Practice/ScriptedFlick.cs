namespace Ostrelle.Game;

/// <summary>A finger that follows a script: through points of the screen at given times, then off it.</summary>
public sealed class ScriptedFlick : IInputDevice
{
    private readonly List<(float Time, Vector2 Place)> way = [];
    private float start;

    public bool IsDone => way.Count == 0 || Clock.RealTime - start > way[^1].Time;

    /// <param name="points">Seconds from now, with places in fractions of the screen from its lower left.</param>
    public void Draw(params ReadOnlySpan<(float Time, Vector2 Place)> points)
    {
        start = Clock.RealTime;
        way.Clear();
        way.AddRange(points);
    }

    public void Read(InputState state)
    {
        state.PointerDown = !IsDone;
        if (way.Count > 0) state.Pointer = PlaceAt(Clock.RealTime - start) * Screen.Size;
    }

    private Vector2 PlaceAt(float time)
    {
        for (var i = 1; i < way.Count; i++)
            if (time < way[i].Time)
                return Vector2.Lerp(way[i - 1].Place, way[i].Place, Maths.InverseLerp(way[i - 1].Time, way[i].Time, time));
        return way[^1].Place;
    }
}
