namespace Ostrelle.Game;

/// <summary>
/// Chooses the clips of a kick by their names: state, phase and, after an at sign, the variant. All three phases of one
/// kick are of the same variant.
/// </summary>
public sealed partial class PrototypePlayer
{
    private ClipState mCurrentApproachClip;
    private ClipState mCurrentKickClip;
    private ClipState mCurrentFollowThroughClip;

    public ClipState ApproachClip =>
        mCurrentApproachClip ??= Choose("Approach", mCurrentKickClip ?? mCurrentFollowThroughClip);

    public ClipState KickClip =>
        mCurrentKickClip ??= Choose("Kick", mCurrentApproachClip ?? mCurrentFollowThroughClip);

    public ClipState FollowthroughClip =>
        mCurrentFollowThroughClip ??= Choose("Followthrough", mCurrentApproachClip ?? mCurrentKickClip);

    private void ForgetClips() => mCurrentApproachClip = mCurrentKickClip = mCurrentFollowThroughClip = null;

    private ClipState Choose(string phase, ClipState chosenBefore)
    {
        var prefix = state + phase;
        var candidates = mAnimation.States.Where(c => c.Name.StartsWith(prefix, StringComparison.Ordinal)).ToList();
        if (candidates.Count == 0) throw new InvalidOperationException($"'{Object.Path}' has no clip '{prefix}'.");
        if (candidates.Count == 1) return candidates[0];
        if (chosenBefore is null) return Chance.Pick(candidates);
        var at = chosenBefore.Name.IndexOf('@');
        return at < 0
            ? candidates.Find(c => !c.Name.Contains('@'))
            : candidates.Find(c => c.Name.Contains(chosenBefore.Name[at..], StringComparison.Ordinal));
    }
}
