using System.Collections.Concurrent;
using System.Reflection;

namespace Ostrelle.Engine;

/// <summary>The public fields and properties of a class by their names in templates.</summary>
internal static class MarkupMembers
{
    private const BindingFlags Own = BindingFlags.Instance | BindingFlags.Public | BindingFlags.DeclaredOnly;

    private static readonly ConcurrentDictionary<Type, Dictionary<string, MarkupMember>> tables = new();

    private static readonly MethodInfo bind = typeof(MarkupMembers).GetMethod(nameof(Bind), BindingFlags.Static | BindingFlags.NonPublic)!;

    public static MarkupMember? Find(Type type, string name) => Of(type).GetValueOrDefault(name);

    /// <summary>The list that takes elements of a name as its items.</summary>
    public static MarkupMember? FindItems(Type type, string name)
    {
        foreach (var member in Of(type).Values)
            if (member.Find<ItemsAttribute>()?.Name == name) return member;
        return null;
    }

    public static Dictionary<string, MarkupMember> Of(Type type) => tables.GetOrAdd(type, static t =>
    {
        var table = new Dictionary<string, MarkupMember>();
        if (t == typeof(object)) return table;
        foreach (var member in t.GetProperties(Own).Concat<MemberInfo>(t.GetFields(Own)))
        {
            var known = member switch
            {
                FieldInfo { IsInitOnly: false } field => new MarkupMember(field, field.FieldType, field.GetValue, field.SetValue),
                FieldInfo field => new MarkupMember(field, field.FieldType, field.GetValue, null),
                PropertyInfo { GetMethod.IsPublic: true } property when property.GetIndexParameters().Length == 0 =>
                    new MarkupMember(property, property.PropertyType, property.GetValue,
                        property.SetMethod is { IsPublic: true } setter ? SetterOf(property, setter) : null),
                _ => null,
            };
            if (known is null) continue;
            table.TryAdd(known.Find<MarkupAttribute>()?.Name ?? member.Name, known);
            table.TryAdd(member.Name, known);
        }
        // A hundred classes of the game derive from one panel, whose members are looked up once.
        foreach (var (name, inherited) in t.BaseType is { } parent ? Of(parent) : []) table.TryAdd(name, inherited);
        return table;
    });

    /// <summary>Reflection would compile code for each property that it sets; delegates share it with all properties of one type.</summary>
    private static Action<object?, object?> SetterOf(PropertyInfo property, MethodInfo setter)
    {
        if (property.DeclaringType!.IsValueType) return property.SetValue;
        Action<object?, object?>? set = null;
        return (target, value) => (set ??= (Action<object?, object?>)bind.MakeGenericMethod(property.DeclaringType, property.PropertyType).Invoke(null, [setter])!)(target, value);
    }

    private static Action<object?, object?> Bind<TOwner, TValue>(MethodInfo setter) where TOwner : class
    {
        var set = setter.CreateDelegate<Action<TOwner, TValue?>>();
        return (target, value) => set((TOwner)target!, value is null ? default : (TValue)value);
    }
}

/// <summary>A member that a template can set; lists and records without a setter are filled in place.</summary>
internal sealed record MarkupMember(MemberInfo Info, Type Type, Func<object?, object?> Get, Action<object?, object?>? Set)
{
    /// <summary>The runtime would read them anew each time, and most members have none.</summary>
    private readonly Attribute[] attributes = Attribute.GetCustomAttributes(Info);

    public string Name => Info.Name;

    public IEnumerable<TemplateRuleAttribute> Rules => attributes.OfType<TemplateRuleAttribute>();

    /// <summary>
    /// A template must fill the references of the game's components, except those marked as optional and the
    /// run-time ones, whose names begin with a small m.
    /// </summary>
    public bool IsRequired => Info is FieldInfo && Set is not null && typeof(EngineObject).IsAssignableFrom(Type)
        && Info.DeclaringType!.Assembly != typeof(MarkupMember).Assembly
        && !(Name.Length > 1 && Name[0] == 'm' && char.IsUpper(Name[1]))
        && Find<OptionalAttribute>() is null && Find<RuntimeAttribute>() is null;

    public T? Find<T>() where T : Attribute => Array.Find(attributes, static a => a is T) as T;
}
