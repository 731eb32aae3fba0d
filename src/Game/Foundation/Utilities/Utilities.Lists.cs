namespace Ostrelle.Game;

/// <summary>Chance over lists.</summary>
public static partial class Utilities
{
    /// <summary>An index by weight; the first element comes up one time in the total more than its weight says.</summary>
    public static int GetRandomIndex<T>(IReadOnlyList<T> items, Func<T, int> weight)
    {
        var total = 0;
        for (var i = 0; i < items.Count; i++) total += weight(items[i]);
        var roll = Chance.Range(0, total);
        if (roll < 1) return 0;
        var sum = 0;
        for (var i = 0; i < items.Count; i++)
            if ((sum += weight(items[i])) >= roll) return i;
        return items.Count - 1;
    }

    public static void ShuffleList<T>(IList<T> list)
    {
        if (list is null) ZVDebug.LogWarning("Trying to shuffle an empty list");
        else Chance.Shuffle(list);
    }
}
