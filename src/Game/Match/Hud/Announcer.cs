using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// Lets one message at a time speak over the pitch. The more important one comes at once and ends the other; a lesson waits until
/// the others have been read.
/// </summary>
public static class Announcer
{
    /// <summary>The last one is the most important.</summary>
    public enum Rank
    {
        Lesson, Shot, Round,
    }

    private static Rank speaking;
    private static float until;
    private static Action leave;

    /// <param name="seconds">So long it is read.</param>
    /// <param name="onLeave">Takes it off the screen when something more important comes.</param>
    /// <returns>False while something more important is being said: this one is never said then.</returns>
    public static bool Speak(Rank rank, float seconds, Action onLeave)
    {
        var isBusy = Clock.Time < until;
        if (isBusy && speaking > rank) return false;
        if (speaking < rank) leave?.Invoke();
        (speaking, until, leave) = (rank, Clock.Time + seconds, onLeave);
        return true;
    }

    /// <summary>For a lesson: ends when its turn has come, and what is still to be seen of the others has gone.</summary>
    public static IEnumerator Await()
    {
        // What the same moment brings may still be on its way.
        do yield return null; while (Clock.Time < until);
        leave?.Invoke();
        leave = null;
    }
}
