using static Ostrelle.Game.ZVChallengeData;

namespace Ostrelle.Game;

/// <summary>The player's own challenges. The device remembers them until they are answered, or nobody can answer them any more.</summary>
public static class SentChallenges
{
    /// <summary>There may be hundreds, and each is paid for itself.</summary>
    private const int ForgottenAtOnce = 20;

    public static List<ZVChallengeData> All => PWFModeManager.GetSavedChallenges() ?? [];

    /// <summary>Whether a friend may get one more. So many may wait for him at once; the service takes no further one.</summary>
    public static bool HasRoomFor(string friend) => All.Count(sent => sent.Friend == friend && ChallengeRules.IsWaiting(sent)) < ChallengeRules.MostOpen;

    public static bool Contains(ZVChallengeData challenge) => All.Exists(sent => sent.ChallengeID == challenge.ChallengeID);

    public static void Remove(ZVChallengeData challenge) => Remove(sent => sent.ChallengeID == challenge.ChallengeID);

    /// <param name="received">Friends' answers are among them.</param>
    public static void RemoveAnswered(IEnumerable<ZVChallengeData> received)
    {
        var answered = received.Where(static challenge => challenge.State != ChallengeState.Waiting).Select(static challenge => challenge.ChallengeID).ToHashSet();
        Remove(sent => answered.Contains(sent.ChallengeID));
    }

    /// <summary>Takes some away that nobody can answer any more and that came to no result.</summary>
    /// <param name="known">All that the service has for the player.</param>
    public static List<ZVChallengeData> TakeForgotten(IEnumerable<ZVChallengeData> known)
    {
        var (all, ids) = (All, known.Select(static challenge => challenge.ChallengeID).ToHashSet());
        var forgotten = all.Where(sent => sent.IsOwn && ChallengeRules.IsForgotten(sent) && !ids.Contains(sent.ChallengeID)).Take(ForgottenAtOnce).ToList();
        if (forgotten.Count > 0) PWFModeManager.SaveToSentChallenges([.. all.Except(forgotten)]);
        return forgotten;
    }

    /// <summary>The friend has been reminded, and isn't again for a while.</summary>
    public static void NoteReminder(ZVChallengeData challenge)
    {
        var all = All;
        if (all.Find(sent => sent.ChallengeID == challenge.ChallengeID) is not { } kept) return;
        kept.BuzzExpireTime = challenge.BuzzExpireTime = ChallengeRules.GetNextBuzz(1);
        PWFModeManager.SaveToSentChallenges(all);
    }

    private static void Remove(Predicate<ZVChallengeData> isOver)
    {
        var all = All;
        if (all.RemoveAll(isOver) > 0) PWFModeManager.SaveToSentChallenges(all);
    }
}
