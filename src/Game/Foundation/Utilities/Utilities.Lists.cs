namespace Ostrelle.Game;

/// <summary>Chance over lists.</summary>
public static partial class Utilities
{
    /// <summary>An index by weight; the first element comes up one time in the total more than its weight says.</summary>
    public static int GetRandomIndex(IReadOnlyList<int> inArray)
    {
        var roll = Chance.Range(0, inArray.Sum());
        if (roll < 1) return 0;
        var sum = 0;
        for (var i = 0; i < inArray.Count; i++)
            if ((sum += inArray[i]) >= roll) return i;
        return inArray.Count - 1;
    }

    public static void ShuffleList<T>(IList<T> list)
    {
        if (list is null) ZVDebug.LogWarning("Trying to shuffle an empty list");
        else Chance.Shuffle(list);
    }
}
