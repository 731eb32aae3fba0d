namespace Ostrelle.Game;

public static class ListSum
{
    /// <summary>For lists in place of the library's, which leaves an enumerator on the heap each time: scores are added up all through a match.</summary>
    public static int Sum<T>(this List<T> items, Func<T, int> value)
    {
        var sum = 0;
        foreach (var item in items) sum += value(item);
        return sum;
    }
}
