/*
 * Copies a scene object with its components and children by reflection, in two passes. CopyShells
 * first makes the new objects and components and notes each one in a map from original to copy.
 * CopyFields then fills the authored fields, and CopyValue uses the map to turn references into
 * the old tree towards the new one. The map lives for one Copy call and compares by identity,
 * while the field lists per class are cached across calls.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Ostrelle.Engine;

/// <summary>
/// The one deep copy that serves live trees and templates. It takes what a template could author: public fields,
/// public properties with plain accessors and fields marked <see cref="AuthoredAttribute"/>. Everything else begins anew.
/// </summary>
internal static class Cloner
{
    private static readonly ConcurrentDictionary<Type, FieldInfo[]> authoredFields = new();

    public static SceneObject Copy(SceneObject source)
    {
        var map = new Dictionary<object, object>(ReferenceEqualityComparer.Instance);
        var pairs = new List<(Component From, Component To)>();
        var copy = CopyShells(source, null, map, pairs);
        // Values wait until the whole tree has its shells, because a field may point to a
        // component that the walk reaches later, such as one on a child.
        foreach (var (from, to) in pairs) CopyFields(from, to, map);
        return copy;
    }

    private static SceneObject CopyShells(
        SceneObject source, SceneObject? parent, Dictionary<object, object> map, List<(Component, Component)> pairs)
    {
        var copy = source.CopyShell(parent);
        map[source] = copy;
        foreach (var component in source.Components)
        {
            if (component.IsDestroyed) continue;
            Component twin;
            // The new shell already has its Transform, so that one becomes the twin and is filled
            // in instead of a second being made.
            if (component is Transform) twin = copy.Transform;
            else
            {
                twin = (Component)Activator.CreateInstance(component.GetType())!;
                twin.Attach(copy);
                copy.AddCopied(twin);
            }
            map[component] = twin;
            pairs.Add((component, twin));
        }
        foreach (var child in source.Children) CopyShells(child, copy, map, pairs);
        return copy;
    }

    private static void CopyFields(object from, object to, Dictionary<object, object> map)
    {
        foreach (var field in AuthoredFields(from.GetType()))
            field.SetValue(to, CopyValue(field.GetValue(from), map));
    }

    private static object? CopyValue(object? value, Dictionary<object, object> map)
    {
        switch (value)
        {
            // Delegates become null, so the copy does not carry handlers bound to the old tree;
            // the other kinds here are shared.
            case null or string or Type or Delegate or Asset:
                return value is Delegate ? null : value;
            case EngineObject:
                // An object outside the copied tree has no entry in the map, so the copy keeps
                // pointing to the same one.
                return map.GetValueOrDefault(value, value);
        }
        var type = value.GetType();
        if (type.IsValueType) return IsPlain(type) ? value : CopyRecord(value, type, map);
        // Fields that share one original also share its copy, and a circle of references ends
        // here.
        if (map.TryGetValue(value, out var known)) return known;
        if (value is Array array)
        {
            var copy = (Array)array.Clone();
            // Noted before the elements are copied, so that an element leading back to this array
            // finds the copy.
            map[value] = copy;
            // Clone has already brought over plain elements; only others need a copy of their own.
            if (copy.Rank == 1 && !IsPlain(type.GetElementType()!))
                for (var i = 0; i < copy.Length; i++) copy.SetValue(CopyValue(copy.GetValue(i), map), i);
            return copy;
        }
        if (value is IList list && type.IsGenericType)
        {
            var copy = (IList)Activator.CreateInstance(type)!;
            map[value] = copy;
            foreach (var item in list) copy.Add(CopyValue(item, map));
            return copy;
        }
        if (value is IDictionary dictionary && type.IsGenericType)
        {
            var copy = (IDictionary)Activator.CreateInstance(type)!;
            map[value] = copy;
            foreach (DictionaryEntry entry in dictionary) copy[entry.Key] = CopyValue(entry.Value, map);
            return copy;
        }
        // A class from a System assembly, or one without a public parameterless constructor, is
        // shared with the original.
        return IsOurs(type) && type.GetConstructor(Type.EmptyTypes) is not null ? CopyRecord(value, type, map) : value;
    }

    private static object CopyRecord(object value, Type type, Dictionary<object, object> map)
    {
        var copy = Activator.CreateInstance(type)!;
        // Reading a struct through reflection boxes it anew, so an entry by identity would not be
        // found again.
        if (!type.IsValueType) map[value] = copy;
        CopyFields(value, copy, map);
        return copy;
    }

    /// <summary>
    /// A struct is plain if its fields are, at every depth: one of three floats is, one that holds
    /// an array is not. The comparison with its own type keeps the recursion from running forever.
    /// </summary>
    private static bool IsPlain(Type type) =>
        type.IsPrimitive || type.IsEnum || type == typeof(string)
        || (type.IsValueType && type.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic)
            .All(f => f.FieldType != type && IsPlain(f.FieldType)));

    private static bool IsOurs(Type type) =>
        type.Assembly.GetName().Name?.StartsWith("System", StringComparison.Ordinal) == false;

    private static FieldInfo[] AuthoredFields(Type type) => authoredFields.GetOrAdd(type, static t =>
    {
        var fields = new List<FieldInfo>();
        // Reflection on a derived class leaves out the private fields of its bases, so each level
        // is asked for its own.
        for (var level = t; level is not null && level != typeof(EngineObject) && level != typeof(object); level = level.BaseType)
            foreach (var field in level.GetFields(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly))
                if (IsAuthored(level, field))
                    fields.Add(field);
        return [.. fields];
    });

    private static bool IsAuthored(Type owner, FieldInfo field)
    {
        // Comes before the attribute check, so signals and readonly fields begin anew even when
        // marked as authored.
        if (typeof(SignalBase).IsAssignableFrom(field.FieldType) || field.IsInitOnly) return false;
        if (field.IsDefined(typeof(AuthoredAttribute))) return true;
        if (field.IsPublic) return !field.IsDefined(typeof(RuntimeAttribute));
        if (!field.Name.EndsWith(">k__BackingField", StringComparison.Ordinal)) return false;
        // The compiler names the field after its property: "<Speed>k__BackingField" gives "Speed".
        var property = owner.GetProperty(field.Name[1..field.Name.IndexOf('>')],
            BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly);
        return property is { GetMethod.IsPublic: true, SetMethod.IsPublic: true } && !property.IsDefined(typeof(RuntimeAttribute));
    }
}
