/*
 * Replaces the caller's array through the ref with a new, longer or shorter one; other references
 * to the old array keep its old contents.
 */
namespace Ostrelle.Game;

/// <summary>Growing and shrinking arrays that templates author.</summary>
public static class ArrayHelper
{
    public static T AddArrayElement<T>(ref T[] array) where T : new() => AddArrayElement(ref array, new T());

    public static T AddArrayElement<T>(ref T[] array, T elToAdd)
    {
        // A null array counts as empty, so the result then holds just the new element.
        array = [.. array ?? [], elToAdd];
        return elToAdd;
    }

    public static void DeleteArrayElement<T>(ref T[] array, int index)
    {
        if (index >= 0 && index < array.Length) array = [.. array[..index], .. array[(index + 1)..]];
        else Log.Warning($"invalid index in DeleteArrayElement: {index}");
    }
}
