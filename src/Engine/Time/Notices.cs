namespace Ostrelle.Engine;

/// <summary>
/// What the world outside has to tell the game: the network, a worker that is done. It may come from any thread and waits
/// for one point of the frame, before all frame callbacks, so that everybody sees the same news in a frame.
/// </summary>
public static class Notices
{
    private static readonly Lock gate = new();
    private static List<Action> waiting = [];
    private static List<Action> running = [];

    /// <summary>Runs a notice in the next frame, after those that came before it.</summary>
    public static void Add(Action notice)
    {
        lock (gate) waiting.Add(notice);
    }

    /// <summary>What the notices themselves add waits for the next frame.</summary>
    internal static void Run()
    {
        lock (gate) (waiting, running) = (running, waiting);
        foreach (var notice in running) Guard.Run(notice, static n => n());
        running.Clear();
    }
}
