namespace Ostrelle.Engine;

/// <summary>Moves all clip players and clip machines on, once a frame.</summary>
internal static class AnimationSystem
{
    private static readonly List<Animated> figures = [];

    public static void Add(Animated figure) => figures.Add(figure);

    /// <summary>What an event creates is posed in the same frame. Halted game time halts all figures.</summary>
    public static void Evaluate(float delta)
    {
        var anyGone = false;
        for (var i = 0; i < figures.Count; i++)
        {
            var figure = figures[i];
            if (figure.IsDestroyed) anyGone = true;
            else if (figure.IsOn && delta > 0) Guard.Run(figure, delta, static (f, d) => f.FinishFrame(d));
        }
        if (anyGone) figures.RemoveAll(static f => f.IsDestroyed);
    }
}
