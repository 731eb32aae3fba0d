namespace Ostrelle.Game;

/// <summary>The list of challenges.</summary>
public sealed class UiChallengesMenu : ZVUIMenu
{
    /// <summary>In its place stands the line above the player's own challenges.</summary>
    public const ZVChallengeData Header = null;

    private List<ZVChallengeData> mChallenges = [];

    public void PopulateItems(List<ZVChallengeData> challenges)
    {
        mChallenges = challenges;
        ShowRows(challenges.Count);
        GetInParents<UiChallenges>().UpdateChallengesCount(challenges.Count);
    }

    protected override void FillRow(SceneObject item, int index) => item.Get<UiChallengeItem>().Init(mChallenges[index], OnChallengeItemDeleted);

    /// <summary>The challenge is settled or dismissed. The last of the player's own takes the line above them along.</summary>
    private void OnChallengeItemDeleted(ZVChallengeData challenge)
    {
        ChallengeRules.Forget(challenge);
        mChallenges.Remove(challenge);
        if (mChallenges.Count > 0 && mChallenges[^1] == Header) mChallenges.RemoveAt(mChallenges.Count - 1);
        if (this) PopulateItems(mChallenges);
    }
}
