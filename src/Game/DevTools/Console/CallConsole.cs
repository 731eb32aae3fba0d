using System.Collections;
using System.Globalization;
using System.Linq.Expressions;
using System.Reflection;

namespace Ostrelle.Game;

/// <summary>
/// "call": whatever a class of game or engine offers to others, by its name. What belongs to an object is asked of the one in the
/// scene; of several, the path begins with the one that is meant: "Ball.Body.Velocity". An answer that comes later is written when it comes.
/// </summary>
public sealed class CallConsole() : ConsoleModule("call", "call Class lists what it offers, call Class.Member value value uses it", "Class   Class.Member value value")
{
    private const BindingFlags Offered = BindingFlags.Public | BindingFlags.Static | BindingFlags.Instance | BindingFlags.FlattenHierarchy | BindingFlags.IgnoreCase;

    /// <summary>Of two with one name the game's.</summary>
    private static readonly Lazy<Dictionary<string, Type>> classes = new(static () =>
        typeof(CallConsole).Assembly.GetExportedTypes().Concat(typeof(Component).Assembly.GetExportedTypes())
            .DistinctBy(static type => type.Name, StringComparer.OrdinalIgnoreCase).ToDictionary(static type => type.Name, StringComparer.OrdinalIgnoreCase));

    public override bool OnExecute(List<string> args, string baseCommand)
    {
        var path = args[0].Split('.');
        SceneObject named = null;
        if (!classes.Value.TryGetValue(path[0], out var type))
        {
            named = Scenes.Find(path[0]);
            if (!named) return false;
            type = typeof(SceneObject);
        }
        if (path.Length == 1) Write(string.Join("   ", type.GetMembers(Offered | BindingFlags.DeclaredOnly)
            .Where(static member => member is not MethodBase { IsSpecialName: true }).Select(static member => member.Name).Distinct().Order()));
        else if (Follow(type, named, path.AsSpan(1), args[1..]) is var answer && answer is IEnumerator routine) StartRoutine(routine);
        else Write(Describe(answer));
        return true;
    }

    /// <summary>Goes "QuestManager.Instance.pCurrentQuest" step by step; the words are for the last one.</summary>
    private static object Follow(Type type, object owner, ReadOnlySpan<string> path, List<string> words)
    {
        for (var i = 0; i < path.Length; i++)
        {
            owner = Use(type, owner, path[i], i == path.Length - 1 ? words : []);
            if (owner is null) break;
            type = owner.GetType();
        }
        return owner;
    }

    private static object Use(Type type, object owner, string name, List<string> words)
    {
        if (owner is SceneObject named && classes.Value.TryGetValue(name, out var part) && typeof(Component).IsAssignableFrom(part)) return named.Get(part);
        if (type.GetField(name, Offered) is { } field)
        {
            if (!field.IsStatic) owner ??= FindOwner(type);
            if (words.Count > 0 && Read(words, field.FieldType) is { } value) field.SetValue(owner, value);
            return field.GetValue(owner);
        }
        var property = (words.Count > 0 ? "set_" : "get_") + name;
        foreach (var method in type.GetMethods(Offered).OrderBy(method => Math.Abs(method.GetParameters().Length - words.Count)))
            if ((Utilities.Equals(method.Name, name) || Utilities.Equals(method.Name, property)) && !method.ContainsGenericParameters && Fit(method.GetParameters(), words) is { } values)
                return method.Invoke(method.IsStatic ? null : owner ?? FindOwner(type), BindingFlags.DoNotWrapExceptions, null, values, null);
        return $"{type.Name} has no {name} for this.";
    }

    /// <summary>A word for each value, all that are left for the last one. Handlers need none; what is missing stays empty.</summary>
    private static object[] Fit(ParameterInfo[] parameters, List<string> words)
    {
        var values = new object[parameters.Length];
        var left = new Queue<string>(words);
        foreach (var (i, parameter) in parameters.Index())
        {
            var type = parameter.ParameterType;
            if (typeof(Delegate).IsAssignableFrom(type)) values[i] = Listen(type);
            else if (left.Count == 0) values[i] = parameter.HasDefaultValue ? parameter.DefaultValue : type.IsValueType ? Activator.CreateInstance(type) : null;
            else if ((values[i] = Read(i == parameters.Length - 1 ? [.. left] : [left.Dequeue()], type)) is null) return null;
            else if (i == parameters.Length - 1) left.Clear();
        }
        return left.Count == 0 ? values : null;
    }

    /// <summary>An object of the scene has its name, and its components have it too.</summary>
    private static object Read(List<string> words, Type type)
    {
        var text = string.Join(' ', words);
        if (type == typeof(SceneObject)) return Scenes.Find(text);
        if (typeof(Component).IsAssignableFrom(type)) return Scenes.Find(text) is { } named ? named.Get(type) : null;
        return MarkupValues.TryRead(text, type, out var value) ? value : null;
    }

    /// <summary>The one in the scene, if it has one.</summary>
    private static object FindOwner(Type type)
    {
        if (!typeof(Component).IsAssignableFrom(type)) return Activator.CreateInstance(type);
        var living = Scenes.FindAll<Component>(includeInactive: true).FindAll(type.IsInstanceOfType);
        return living.Count > 0 ? living.MaxBy(static component => component.Object.Active) : new SceneObject(type.Name).Add(type);
    }

    /// <summary>A handler of any kind that writes what it is told.</summary>
    private static Delegate Listen(Type handler)
    {
        var invoke = handler.GetMethod("Invoke");
        var told = Array.ConvertAll(invoke.GetParameters(), static parameter => Expression.Parameter(parameter.ParameterType));
        var values = Expression.NewArrayInit(typeof(object), told.Select(static value => Expression.Convert(value, typeof(object))));
        return Expression.Lambda(handler, Expression.Block(Expression.Call(((Action<object[]>)Tell).Method, values), Expression.Default(invoke.ReturnType)), told).Compile();
    }

    private static void Tell(object[] values) => Write(Describe(values));

    private static string Describe(object value) => value switch
    {
        string text => text,
        EngineObject thing => thing.Name,
        IDictionary map => string.Join('\n', map.Keys.Cast<object>().Select(key => $"{key}: {Describe(map[key])}")),
        IEnumerable list => string.Join(", ", list.Cast<object>().Select(Describe)),
        _ => Convert.ToString(value, CultureInfo.InvariantCulture) ?? "",
    };
}
