/*
 * Chooses and caches one copier per run-time type, which TreeCopy.Copy looks up for each value
 * that is not null. Make picks the copier: plain values and assets are kept, references to engine
 * objects are turned to their twins, and containers, structs and records are rebuilt. The
 * rebuilding copiers call back into TreeCopy.Copy or FieldCopier for what they hold, so the copy
 * goes as deep as the data. Copiers are shared between runs; the state of one copy lives in the
 * TreeCopy passed along.
 */
using System.Collections.Concurrent;
using System.Runtime.CompilerServices;

namespace Ostrelle.Engine;

/// <summary>How the values of one type get into a copied tree.</summary>
internal abstract class ValueCopier
{
    private static readonly ConcurrentDictionary<Type, ValueCopier> copiers = new();

    public static ValueCopier Of(Type type) => copiers.GetOrAdd(type, Make);

    public abstract object Copy(object value, TreeCopy run);

    /// <summary>Whether values of a declared type can be taken over as they are.</summary>
    public static bool Keeps(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(string) || type == typeof(Type) || typeof(Asset).IsAssignableFrom(type)
        || type.IsValueType && FieldCopier.FieldsOf(type).All(static f => f.FieldType != f.DeclaringType && Keeps(f.FieldType));

    /// <summary>Whether a template could hold values of a declared type: not so handlers, queues, tasks and the like.</summary>
    public static bool CanBeAuthored(Type type) =>
        type == typeof(object) || type.IsInterface || type.IsValueType || Keeps(type) || IsContainer(type) || IsOurs(type);

    /// <summary>Collections and records, which a copy gets anew.</summary>
    public static bool IsContainer(Type type) =>
        type.IsArray || IsRecord(type)
        || type.IsGenericType && type.GetGenericTypeDefinition() is var kind
            && (kind == typeof(List<>) || kind == typeof(Dictionary<,>) || kind == typeof(HashSet<>));

    /// <summary>
    /// The order matters: kept types leave first, so a struct reaches StructCopier only if some
    /// field needs work, and engine objects leave before anything could rebuild them. What no case
    /// claims is shared with the original.
    /// </summary>
    private static ValueCopier Make(Type type)
    {
        if (Keeps(type)) return Keeper.Instance;
        if (typeof(EngineObject).IsAssignableFrom(type)) return new ReferenceCopier();
        if (type.IsSZArray) return Make(typeof(ArrayCopier<>), type.GetElementType()!);
        if (type.IsGenericType)
        {
            var kind = type.GetGenericTypeDefinition();
            if (kind == typeof(List<>)) return Make(typeof(ListCopier<>), type.GetGenericArguments());
            if (kind == typeof(HashSet<>)) return Make(typeof(SetCopier<>), type.GetGenericArguments());
            if (kind == typeof(Dictionary<,>)) return Make(typeof(DictionaryCopier<,>), type.GetGenericArguments());
        }
        if (type.IsValueType) return new StructCopier(type);
        return IsRecord(type) ? new RecordCopier(type) : Keeper.Instance;
    }

    /// <summary>
    /// Closes a generic copier over the element types, so List&lt;int[]&gt; gets a
    /// ListCopier&lt;int[]&gt; whose casts are typed.
    /// </summary>
    private static ValueCopier Make(Type generic, params Type[] arguments) =>
        (ValueCopier)Activator.CreateInstance(generic.MakeGenericType(arguments))!;

    private static bool IsRecord(Type type) =>
        type.IsClass && IsOurs(type) && !typeof(EngineObject).IsAssignableFrom(type) && type.GetConstructor(Type.EmptyTypes) is not null;

    /// <summary>
    /// A class without a namespace counts as ours, because the comparison with true also passes for
    /// null.
    /// </summary>
    private static bool IsOurs(Type type) =>
        !typeof(Delegate).IsAssignableFrom(type) && !typeof(SignalBase).IsAssignableFrom(type)
        && type.Assembly != typeof(object).Assembly && type.Namespace?.StartsWith("System", StringComparison.Ordinal) != true;

    private sealed class Keeper : ValueCopier
    {
        public static readonly Keeper Instance = new();

        public override object Copy(object value, TreeCopy run) => value;
    }

    /// <summary>Objects and components: those of the tree have a twin, all others are outside and stay.</summary>
    private sealed class ReferenceCopier : ValueCopier
    {
        public override object Copy(object value, TreeCopy run) => run.FindTwin(value) ?? value;
    }

    private sealed class ArrayCopier<T> : ValueCopier
    {
        /// <summary>
        /// Worked out once for each element type, as every closed generic class has its own static
        /// field.
        /// </summary>
        private static readonly bool keeps = Keeps(typeof(T));

        public override object Copy(object value, TreeCopy run)
        {
            var copy = (T[])((T[])value).Clone();
            // The clone already holds the old elements, so only those that cannot be kept are
            // replaced. Null elements stay null.
            if (!keeps)
                for (var i = 0; i < copy.Length; i++) copy[i] = (T)run.Copy(copy[i])!;
            return copy;
        }
    }

    private sealed class ListCopier<T> : ValueCopier
    {
        private static readonly bool keeps = Keeps(typeof(T));

        public override object Copy(object value, TreeCopy run)
        {
            var copy = new List<T>((List<T>)value);
            // Assigning by index is allowed while walking the list this way; a foreach would throw
            // after the first assignment.
            if (!keeps)
                for (var i = 0; i < copy.Count; i++) copy[i] = (T)run.Copy(copy[i])!;
            return copy;
        }
    }

    /// <summary>
    /// The set is built anew because a twin may hash differently from its original and would not be
    /// found in the old bucket. The comparer goes along, so equality keeps its meaning.
    /// </summary>
    private sealed class SetCopier<T> : ValueCopier
    {
        public override object Copy(object value, TreeCopy run)
        {
            var original = (HashSet<T>)value;
            return new HashSet<T>(original.Select(item => (T)run.Copy(item)!), original.Comparer);
        }
    }

    private sealed class DictionaryCopier<TKey, TValue> : ValueCopier where TKey : notnull
    {
        public override object Copy(object value, TreeCopy run)
        {
            var original = (Dictionary<TKey, TValue>)value;
            var copy = new Dictionary<TKey, TValue>(original.Count, original.Comparer);
            // Keys are copied too, so a dictionary keyed by components of the old tree is keyed by
            // their twins.
            foreach (var (key, item) in original) copy[(TKey)run.Copy(key)!] = (TValue)run.Copy(item)!;
            return copy;
        }
    }

    private sealed class StructCopier(Type type) : ValueCopier
    {
        public override object Copy(object value, TreeCopy run)
        {
            // Makes a second box with all fields in place, so the compiled copier writes just the
            // fields that cannot be kept. Without it, a box held in an object field would be
            // changed for both trees.
            var copy = RuntimeHelpers.GetObjectValue(value)!;
            FieldCopier.Of(type)(value, copy, run);
            return copy;
        }
    }

    /// <summary>Records may refer to each other in a circle.</summary>
    private sealed class RecordCopier(Type type) : ValueCopier
    {
        public override object Copy(object value, TreeCopy run)
        {
            // A record reached by two paths is copied once, and both end at the same copy.
            if (run.FindTwin(value) is { } known) return known;
            var copy = Activator.CreateInstance(type)!;
            // Must come before the fields are copied: if A points to B and B back to A, copying B
            // finds A's twin here instead of starting on A again without end.
            run.AddTwin(value, copy);
            // Asked for on every copy and not stored, since the delegate for a type is replaced
            // once its compiled version is ready.
            FieldCopier.Of(type)(value, copy, run);
            return copy;
        }
    }
}
