/*
 * Walks objects by reflection and notes what their fields and arrays hold, so that Restore can
 * write it back into the same objects. Add descends from a value into what it refers to, with
 * FieldsOf choosing the fields. Include must name an assembly before Add meets its classes, or
 * they are passed over.
 */
using System.Reflection;

namespace Ostrelle.Engine;

/// <summary>
/// Remembers what objects held, and what those held in turn, and puts it back. It looks into arrays, the ordinary
/// collections and the classes of our own assemblies; all others count as unchangeable.
/// </summary>
internal sealed class ObjectMemory
{
    private readonly HashSet<Assembly> ours = [];
    private readonly HashSet<object> known = new(ReferenceEqualityComparer.Instance);
    private readonly List<(Array Array, Array First)> arrays = [];
    private readonly List<(object Owner, FieldInfo Field, object? First)> fields = [];
    private readonly Dictionary<Type, FieldInfo[]> fieldsByType = [];

    public void Include(Assembly assembly) => ours.Add(assembly);

    public void Add(object? value)
    {
        // Each boxing of a struct is a new object, so only references can be known already.
        // Skipping those also ends the walk where objects form a circle.
        if (value is null || !IsChangeable(value.GetType()) || !value.GetType().IsValueType && !known.Add(value)) return;
        if (value is Array array) Add(array);
        else
            foreach (var field in FieldsOf(value.GetType()))
            {
                var first = field.GetValue(value);
                // A struct comes as a boxed copy, and writing to that would not reach its owner.
                // It is walked just for the objects inside.
                if (!value.GetType().IsValueType) fields.Add((value, field, first));
                Add(first);
            }
    }

    /// <summary>
    /// A list of 3 items in an array of 4 that has since grown to 8 gets back its old array and
    /// count, and that array its old items.
    /// </summary>
    public void Restore()
    {
        foreach (var (owner, field, first) in fields) field.SetValue(owner, first);
        foreach (var (array, first) in arrays) Array.Copy(first, array, first.Length);
    }

    private void Add(Array array)
    {
        if (array.Length == 0) return;
        arrays.Add((array, (Array)array.Clone()));
        if (!IsPlain(array.GetType().GetElementType()!))
            foreach (var item in array) Add(item);
    }

    private bool IsChangeable(Type type) =>
        type.IsArray
        || !type.IsPrimitive && !type.IsEnum && !typeof(Delegate).IsAssignableFrom(type)
            && (ours.Contains(type.Assembly) || type.Namespace == "System.Collections.Generic" || type.IsGenericType && type.IsValueType
                || type.Name.StartsWith("Lazy", StringComparison.Ordinal) || IsRandom(type));

    /// <summary>Random keeps its numbers in a nested class.</summary>
    private static bool IsRandom(Type type) => type == typeof(Random) || type.DeclaringType == typeof(Random);

    private static bool IsPlain(Type type) => type.IsPrimitive || type.IsEnum || type == typeof(string);

    private FieldInfo[] FieldsOf(Type type)
    {
        if (fieldsByType.TryGetValue(type, out var found)) return found;
        var all = new List<FieldInfo>();
        // Reflection leaves out private fields of base classes, so each level is asked for its
        // own.
        for (var level = type; level is not null; level = level.BaseType)
            all.AddRange(level.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Where(f => !f.FieldType.IsPointer && !(f.IsInitOnly && IsPlain(f.FieldType))));
        return fieldsByType[type] = [.. all];
    }
}
