/*
 * Keeps the unlockable videos in one list, whose texts Localize and GetLocData work on; the
 * helpers that add, remove and move entries take the list as a parameter and change the one passed
 * in.
 */
namespace Ostrelle.Game;

/// <summary>The videos that there are to unlock, in the order in which they are shown.</summary>
public sealed class VaultCatalogue : LocalizedDataAsset<VaultCatalogue>
{
    public List<VaultData> data = [];

    public VaultData this[int index] => data[index];

    public void Clear() => data.Clear();

    public T AddTo<T>(List<T> list) where T : VaultData, new()
    {
        list.Add(VaultData.Create<T>());
        return list[^1];
    }

    public void RemoveAtFrom<T>(List<T> list, int index) => list.RemoveAt(index);

    /// <summary>Moves an entry one place: down for a direction above 0, up below 0.</summary>
    public void Shift<T>(List<T> list, int direction, int index) => Swap(list, index, index + Math.Sign(direction));

    public override void Localize()
    {
        // The texts overwrite their keys in place, so GetLocData yields the keys only until this
        // has run.
        foreach (var video in data) (video.title, video.description) = (Localization.Get(video.title), Localization.Get(video.description));
    }

    /// <summary>
    /// Two entries per video: id 3 gives the paths TITLE.3 and DESCRIPTION.3.
    /// </summary>
    public override List<LocHelperEntry> GetLocData() =>
        [.. data.SelectMany(video => new LocHelperEntry[] { new(video.title, Source("TITLE." + video.id)), new(video.description, Source("DESCRIPTION." + video.id)) })];

    public override string ToString() => $"[Vault Catalogue] \n[Data: {data.Count} ] \n" + string.Concat(data.Select(static video => video.title + "\n"));

    private static SourceInfo Source(string path) => new() { sourceKind = SourceKind.Object, type = nameof(VaultCatalogue), path = path };

    private static void Swap<T>(List<T> list, int a, int b)
    {
        // A target outside the list changes nothing: with three entries, moving index 2 down asks
        // for index 3, and the order stays.
        if (a >= 0 && b >= 0 && a < list.Count && b < list.Count) (list[a], list[b]) = (list[b], list[a]);
    }
}
