namespace Ostrelle.Game;

/// <summary>The list of challenges.</summary>
public sealed class UiChallengesMenu : ZVUIMenu<ZVChallengeData>
{
    /// <summary>In its place stands the line above the player's own challenges.</summary>
    public const ZVChallengeData Header = null;

    public override void PopulateItems(List<ZVChallengeData> entries)
    {
        _Grid.Heading = entries.IndexOf(Header);
        base.PopulateItems(entries);
    }

    protected override void OnCounted(int count) => GetInParents<UiChallenges>().UpdateChallengesCount(count);

    protected override void FillRow(SceneObject item, int index) => item.Get<UiChallengeItem>().Init(Entries[index], OnChallengeItemDeleted);

    /// <summary>
    /// The challenge is settled or dismissed; the list may have come anew meanwhile. The last of the player's own takes the line above them
    /// along.
    /// </summary>
    private void OnChallengeItemDeleted(ZVChallengeData challenge)
    {
        SentChallenges.Remove(challenge);
        Entries.RemoveAll(entry => entry?.ChallengeID == challenge.ChallengeID);
        if (Entries.Count > 0 && Entries[^1] == Header) Entries.RemoveAt(Entries.Count - 1);
        ShowAgain();
    }
}
