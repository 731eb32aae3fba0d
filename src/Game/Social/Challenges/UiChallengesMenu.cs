namespace Ostrelle.Game;

/// <summary>The list of challenges.</summary>
public sealed class UiChallengesMenu : ZVUIMenu
{
    /// <summary>In its place stands the line above the player's own challenges.</summary>
    public const ZVChallengeData Header = null;

    private static readonly ZVChallengeData blank = new();

    private List<ZVChallengeData> mChallenges = [];

    /// <summary>The same as they stand in the grid.</summary>
    private List<ZVChallengeData> cells = [];

    public void PopulateItems(List<ZVChallengeData> challenges)
    {
        mChallenges = challenges;
        ShowAgain();
        GetInParents<UiChallenges>().UpdateChallengesCount(challenges.Count);
    }

    protected override void ShowAgain()
    {
        cells = SetApart(mChallenges, Header, blank);
        ShowRows(cells.Count);
    }

    protected override void FillRow(SceneObject item, int index)
    {
        var (row, challenge) = (item.Get<UiChallengeItem>(), cells[index]);
        row.Init(challenge == blank ? Header : challenge, OnChallengeItemDeleted);
        if (challenge == blank) row._AwaitingResponse.SetActive(false);
    }

    /// <summary>The challenge is settled or dismissed. The last of the player's own takes the line above them along.</summary>
    private void OnChallengeItemDeleted(ZVChallengeData challenge)
    {
        ChallengeRules.Forget(challenge);
        mChallenges.Remove(challenge);
        if (mChallenges.Count > 0 && mChallenges[^1] == Header) mChallenges.RemoveAt(mChallenges.Count - 1);
        if (this) PopulateItems(mChallenges);
    }
}
