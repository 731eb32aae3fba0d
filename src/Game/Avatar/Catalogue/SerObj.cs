/*
 * Keeps shirts and shorts in two lists, with static helpers that change whichever list they are
 * given; Remove ignores an absent item, RemoveAt throws for a bad index.
 */
namespace Ostrelle.Game;

/// <summary>A short list of clothes, made by hand.</summary>
public sealed class SerObj : DataAsset
{
    public List<ShirtObject> shirts = [];
    public List<ShortsObject> shorts = [];

    public static T Add<T>(List<T> list, T item)
    {
        list.Add(item);
        return item;
    }

    public static void Remove<T>(List<T> list, T item) => list.Remove(item);

    public static void RemoveAt<T>(List<T> list, int index) => list.RemoveAt(index);
}
