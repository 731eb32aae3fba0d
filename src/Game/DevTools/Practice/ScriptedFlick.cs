namespace Ostrelle.Game;

/// <summary>A finger that follows a script: through points of the screen at given times, then off it.</summary>
public sealed class ScriptedFlick : IInputDevice
{
    private readonly List<(float Time, Vector2 Place)> way = [];
    private float? start;

    /// <param name="points">Seconds from the next frame on, with places in fractions of the screen from its lower left.</param>
    public void Draw(params ReadOnlySpan<(float Time, Vector2 Place)> points)
    {
        start = null;
        way.Clear();
        way.AddRange(points);
    }

    public void Read(InputState state)
    {
        state.PointerDown = false;
        if (way.Count == 0) return;
        start ??= Clock.RealTime;
        var time = Clock.RealTime - start.Value;
        state.PointerDown = time <= way[^1].Time;
        state.Pointer = PlaceAt(time) * Screen.Size;
    }

    private Vector2 PlaceAt(float time)
    {
        for (var i = 1; i < way.Count; i++)
            if (time < way[i].Time)
                return Vector2.Lerp(way[i - 1].Place, way[i].Place, Maths.InverseLerp(way[i - 1].Time, way[i].Time, time));
        return way[^1].Place;
    }
}
