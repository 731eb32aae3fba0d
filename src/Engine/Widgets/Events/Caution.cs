namespace Ostrelle.Engine;

/// <summary>
/// Who clicks on must not pay for what his clicks have brought under the pointer. So what costs something waits for a moment after
/// a popup has closed. Where the player has just clicked on something else it takes no second half of a double click either.
/// Whoever goes on clicking in the same place waits until he has stopped.
/// </summary>
internal static class Caution
{
    /// <summary>In pixels.</summary>
    private const float SamePlace = 20;

    private static double duration, end = double.NegativeInfinity;
    private static Vector2 place;
    private static (SceneObject? Target, Vector2 Place, double Time) click;

    /// <summary>Whether a key for an object comes to nothing: a key is always in the same place.</summary>
    public static bool Voids(SceneObject target) => IsWaiting(target, place);

    /// <param name="press">Where the popup was told to close.</param>
    public static void Begin(Vector2 press, double seconds) => (duration, end, place) = (seconds, Clock.PreciseRealTime + seconds, press);

    /// <summary>To be told of each click before it does anything.</summary>
    public static void Heed(SceneObject target, Vector2 press) => click = (target, press, Clock.PreciseRealTime);

    /// <summary>Whether a press on an object comes to nothing.</summary>
    public static bool Voids(SceneObject? target, Vector2 press) => IsWaiting(target, press) || IsSecondHalf(target, press);

    private static bool IsWaiting(SceneObject? target, Vector2 press)
    {
        if (Clock.PreciseRealTime >= end || !Costs(target)) return false;
        if (Vector2.Distance(press, place) <= SamePlace) Begin(press, duration);
        return true;
    }

    private static bool IsSecondHalf(SceneObject? target, Vector2 press)
    {
        if (target == click.Target || Clock.PreciseRealTime >= click.Time + Panel.SlowDoubleClick || Vector2.Distance(press, click.Place) > SamePlace || !Costs(target)) return false;
        click.Time = Clock.PreciseRealTime;
        return true;
    }

    private static bool Costs(SceneObject? target) => target?.Get<Button>() is { Costs: true };
}
