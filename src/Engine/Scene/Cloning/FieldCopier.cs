using System.Collections.Concurrent;
using System.Reflection;
using System.Reflection.Emit;
using System.Runtime.CompilerServices;

namespace Ostrelle.Engine;

/// <summary>Copies the authored fields from one object to another of the same class.</summary>
internal delegate void FieldCopy(object from, object to, TreeCopy run);

/// <summary>
/// Writes the copying code of each class. What a template could author is copied: public fields, public
/// properties with plain accessors and fields marked <see cref="AuthoredAttribute"/>. Everything else begins anew.
/// </summary>
internal static class FieldCopier
{
    private const BindingFlags Declared = BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly;

    private static readonly MethodInfo copyValue = typeof(TreeCopy).GetMethod(nameof(TreeCopy.Copy))!;
    private static readonly ConcurrentDictionary<Type, FieldCopy> copies = new();

    /// <summary>
    /// Compiling takes as long as a hundred copies, so the first ones set field by field until the code is ready. Ask anew for each
    /// copy.
    /// </summary>
    public static FieldCopy Of(Type type) => copies.GetOrAdd(type, static t =>
    {
        Task.Run(() => copies[t] = Write(t));
        var fields = FieldsOf(t).Select(static field => (Field: field, IsKept: ValueCopier.Keeps(field.FieldType))).ToArray();
        return (from, to, run) =>
        {
            foreach (var (field, isKept) in fields) field.SetValue(to, isKept ? field.GetValue(from) : run.Copy(field.GetValue(from)));
        };
    });

    /// <summary>The fields that count for a copy; a struct is copied whole.</summary>
    public static IEnumerable<FieldInfo> FieldsOf(Type type)
    {
        for (var level = type; level is not null && level != typeof(EngineObject) && level != typeof(object); level = level.BaseType)
            foreach (var field in level.GetFields(Declared))
                if (type.IsValueType || IsAuthored(level, field) && CanBeCopied(field))
                    yield return field;
    }

    private static FieldCopy Write(Type type)
    {
        var method = new DynamicMethod("Copy" + type.Name, null, [typeof(object), typeof(object), typeof(TreeCopy)], type, skipVisibility: true);
        var code = method.GetILGenerator();
        foreach (var field in FieldsOf(type))
        {
            if (type.IsValueType && ValueCopier.Keeps(field.FieldType)) continue;
            LoadOwner(code, OpCodes.Ldarg_1, type);
            if (ValueCopier.Keeps(field.FieldType)) LoadField(code, type, field);
            else
            {
                code.Emit(OpCodes.Ldarg_2);
                LoadField(code, type, field);
                if (field.FieldType.IsValueType) code.Emit(OpCodes.Box, field.FieldType);
                code.Emit(OpCodes.Call, copyValue);
                code.Emit(OpCodes.Unbox_Any, field.FieldType);
            }
            code.Emit(OpCodes.Stfld, field);
        }
        code.Emit(OpCodes.Ret);
        var copy = method.CreateDelegate<FieldCopy>();
        RuntimeHelpers.PrepareDelegate(copy);
        return copy;
    }

    private static void LoadField(ILGenerator code, Type type, FieldInfo field)
    {
        LoadOwner(code, OpCodes.Ldarg_0, type);
        code.Emit(OpCodes.Ldfld, field);
    }

    private static void LoadOwner(ILGenerator code, OpCode argument, Type type)
    {
        code.Emit(argument);
        code.Emit(type.IsValueType ? OpCodes.Unbox : OpCodes.Castclass, type);
    }

    /// <summary>What a field holds for good belongs to its object, unless it is a container that can be copied.</summary>
    private static bool CanBeCopied(FieldInfo field) =>
        field.IsInitOnly ? ValueCopier.IsContainer(field.FieldType) : ValueCopier.CanBeAuthored(field.FieldType);

    private static bool IsAuthored(Type owner, FieldInfo field)
    {
        if (field.IsDefined(typeof(AuthoredAttribute))) return true;
        if (field.IsPublic) return !field.IsDefined(typeof(RuntimeAttribute));
        if (!field.Name.EndsWith(">k__BackingField", StringComparison.Ordinal)) return false;
        var property = owner.GetProperty(field.Name[1..field.Name.IndexOf('>')], Declared);
        return property is { GetMethod.IsPublic: true } && property.SetMethod is null or { IsPublic: true }
            && !property.IsDefined(typeof(RuntimeAttribute)) && !IsStateName(property.Name);
    }

    /// <summary>The game names the properties that show run-time state "pIsReady", "pState".</summary>
    private static bool IsStateName(string name) => name.Length > 1 && name[0] == 'p' && char.IsUpper(name[1]);
}
