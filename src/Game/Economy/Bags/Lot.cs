namespace Ostrelle.Game;

/// <summary>Draws one of several things by their chances in percent.</summary>
internal static class Lot
{
    /// <summary>None when the chances add up to less than 100 and the roll falls beyond them.</summary>
    public static T Draw<T>(IEnumerable<T> items, Func<T, int> chance) where T : class => At(Chance.Inclusive(1, 100), items, chance);

    /// <summary>The smallest chances come first, equal ones in their order.</summary>
    /// <param name="roll">From 1 to 100.</param>
    public static T At<T>(int roll, IEnumerable<T> items, Func<T, int> chance) where T : class
    {
        foreach (var item in items.OrderBy(chance))
            if ((roll -= chance(item)) <= 0) return item;
        return null;
    }
}
