namespace Ostrelle.Game;

/// <summary>
/// Chooses the clips of a kick by their names: state, phase and, after an at sign, the variant. All three phases of one
/// kick are of the same variant.
/// </summary>
public sealed partial class PrototypePlayer
{
    /// <summary>Filled anew for each choice.</summary>
    private readonly List<ClipState> mCandidates = [];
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
        FindCandidates(Enum.GetName(state), phase);
        if (mCandidates.Count == 1) return mCandidates[0];
        if (chosenBefore is null) return Chance.Pick(mCandidates);
        foreach (var candidate in mCandidates)
            if (VariantOf(candidate).SequenceEqual(VariantOf(chosenBefore))) return candidate;
        return null;
    }

    private void FindCandidates(string kick, string phase)
    {
        mCandidates.Clear();
        for (var i = 0; i < mAnimation.States.Count; i++)
            if (mAnimation.States[i] is { Name: var name } clip && name.StartsWith(kick, StringComparison.Ordinal) && name.AsSpan(kick.Length).StartsWith(phase))
                mCandidates.Add(clip);
        if (mCandidates.Count == 0) throw new InvalidOperationException($"'{Object.Path}' has no clip '{kick}{phase}'.");
    }

    /// <summary>From the at sign on; empty for a clip that has none.</summary>
    private static ReadOnlySpan<char> VariantOf(ClipState clip) => clip.Name.AsSpan(clip.Name.IndexOf('@') is >= 0 and var at ? at : clip.Name.Length);
}
