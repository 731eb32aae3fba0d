namespace Ostrelle.Engine;

/// <summary>
/// Who clicks on after a popup has closed must not pay for what it uncovers. So what costs something waits for a moment, and
/// for whoever goes on clicking in the same place until he has stopped.
/// </summary>
internal static class Caution
{
    /// <summary>In pixels.</summary>
    private const float SamePlace = 20;

    private static double duration, end = double.NegativeInfinity;
    private static Vector2 place;

    /// <summary>Whether a key for an object comes to nothing: a key is always in the same place.</summary>
    public static bool Voids(SceneObject target) => Voids(target, place);

    /// <param name="press">Where the popup was told to close.</param>
    public static void Begin(Vector2 press, double seconds) => (duration, end, place) = (seconds, Clock.PreciseRealTime + seconds, press);

    /// <summary>Whether a press on an object comes to nothing.</summary>
    public static bool Voids(SceneObject? target, Vector2 press)
    {
        if (Clock.PreciseRealTime >= end || target?.Get<Button>() is not { Costs: true }) return false;
        if (Vector2.Distance(press, place) <= SamePlace) Begin(press, duration);
        return true;
    }
}
