/*
 * Finishes a tree that the first half has built, by working off the lists filled meanwhile: ids,
 * references, list references, handlers and components. Wire takes them in this order, and each
 * step may rely on those before it. Ids search from an object upwards for a field to fill,
 * references search by name in the whole tree, and handlers search upwards for a method.
 * Components may still join on the way, so the checks come last. Whatever finds no target becomes
 * a message, and the wiring goes on.
 */
using System.Collections;
using System.Collections.Concurrent;
using System.Reflection;

namespace Ostrelle.Engine;

/// <summary>The second half: once all objects stand, references, ids and handlers find their targets.</summary>
public sealed partial class TemplateLoader
{
    /// <summary>
    /// What reflection finds for a class is the same for all templates, so it is shared by all
    /// loaders.
    /// </summary>
    private static readonly ConcurrentDictionary<Type, Duties> duties = new();

    /// <summary>
    /// In the order of the template, an element before its children, so objects that add themselves
    /// to a list by "[]" land in it in that order.
    /// </summary>
    private readonly List<(SceneObject Object, string Field, MarkupNode Node)> ids = [];
    /// <summary>
    /// Name comes without its leading '#'.
    /// </summary>
    private readonly List<(object Target, MarkupMember Member, string Name, MarkupNode Node)> references = [];
    /// <summary>
    /// Index is the place of a null that FillList has put into the list for the object to come.
    /// </summary>
    private readonly List<(object Target, MarkupMember Member, int Index, string Name, MarkupNode Node)> listReferences = [];
    /// <summary>
    /// The search for a handler's method starts at the object of Source.
    /// </summary>
    private readonly List<(Component Source, ListenerList List, string Text, MarkupNode Node)> handlers = [];

    /// <summary>Made for the first reference.</summary>
    private ILookup<string, SceneObject>? byName;

    /// <summary>Among a handler's arguments, without quotes: what the event tells.</summary>
    private const string EventValue = "value";

    /// <summary>
    /// Runs once, after BuildObject has made the whole tree. As may append to components during the
    /// first four loops, so Check has to wait: it would miss those that join, and a list that grows
    /// during its own foreach throws.
    /// </summary>
    private void Wire(SceneObject root)
    {
        foreach (var (o, field, node) in ids) FillField(o, field, node);
        foreach (var (target, member, name, node) in references)
            if (Resolve(root, name, member.Type, node) is { } value) member.Set!(target, value);
        // Arrays and lists both take a value by index through IList. Where nothing is found, the
        // null stays in its place.
        foreach (var (target, member, index, name, node) in listReferences)
            if (Resolve(root, name, ItemType(member.Type)!, node) is { } value) ((IList)member.Get(target)!)[index] = value;
        foreach (var (source, list, text, node) in handlers) BindHandler(root, source, list, text, node);
        foreach (var (component, node) in components) Check(component, node);
    }

    /// <summary>
    /// Puts an object into the field that its id names, on the nearest component above that has it:
    /// "_Gold", "_Images[]" adds to a list, "_Player1._Label" reaches into a record.
    /// </summary>
    private void FillField(SceneObject o, string id, MarkupNode node)
    {
        // "_Images[]" gives the path "_Images"; "_Player1._Label" gives "_Player1" and "_Label".
        // Only the first piece decides which component is taken.
        var path = id.Replace("[]", "").Split('.');
        // Starts at the parent: an object never fills a field of its own components by its id. The
        // engine's components are passed over.
        for (var above = o.Parent; above is not null; above = above.Parent)
            foreach (var component in above.Components)
                if (component is not Engine.Transform && IsOfGame(component) && MarkupMembers.Find(component.GetType(), path[0]) is { } member)
                {
                    Fill(component, member, path.AsSpan(1), id.EndsWith("[]", StringComparison.Ordinal), o, node);
                    return;
                }
        Report(node, $"No component above has a field '{path[0]}'.");
    }

    /// <summary>
    /// Walks down the path by calling itself with one piece less. For "_Player1._Label" the first
    /// call gets the record in _Player1, and the second, with nothing left, sets _Label in it.
    /// </summary>
    private void Fill(object owner, MarkupMember member, ReadOnlySpan<string> rest, bool adds, SceneObject o, MarkupNode node)
    {
        if (rest.Length > 0)
        {
            var record = member.Get(owner) ?? Activator.CreateInstance(member.Type)!;
            if (MarkupMembers.Find(record.GetType(), rest[0]) is { } inner) Fill(record, inner, rest[1..], adds, o, node);
            else Report(node, $"{record.GetType().Name} has no field '{rest[0]}'.");
            // The record has to be written back: it may be new, and a value type was only changed
            // in its boxed copy.
            member.Set?.Invoke(owner, record);
            return;
        }
        // For "[]" the object must fit the type of the items, not that of the list.
        var type = adds ? ItemType(member.Type) : member.Type;
        if (type is null) Report(node, $"'{member.Name}' is no list.");
        else if (As(o, type) is not { } value) Report(node, $"'{o.Name}' has no {type.Name} for '{member.Name}'.");
        else if (!adds)
        {
            // Only a message: the later object still replaces the earlier one.
            if (member.Get(owner) is EngineObject old && old) Report(node, $"'{member.Name}' is filled twice.");
            member.Set!(owner, value);
        }
        else
        {
            // Works on a copy of the items with the new one at the end, since SetList empties the
            // member's own list before it fills it.
            var items = new ArrayList((ICollection?)member.Get(owner) ?? Array.Empty<object>()) { value };
            SetList(owner, member, type, items);
        }
    }

    /// <summary>An object as a field wants it: itself, or its component of that type; game components may join on demand.</summary>
    private EngineObject? As(SceneObject o, Type type)
    {
        if (type == typeof(SceneObject)) return o;
        if (o.Get(type) is { } component) return component;
        // Joining needs a class that can be created, is an ITemplated and carries the
        // JoinsOnDemandAttribute. Any other missing component is the caller's to report.
        if (!typeof(ITemplated).IsAssignableFrom(type) || type.IsAbstract || type.GetCustomAttribute<JoinsOnDemandAttribute>() is null) return null;
        var added = o.Add(type);
        components.Add((added, new MarkupNode(type.Name, "", 0)));
        return added;
    }

    /// <summary>
    /// Finds the one object of that name and gives the part of it that the type asks for. None or
    /// several of that name are reported and give null, so names need to be unique only where
    /// something refers to them.
    /// </summary>
    private EngineObject? Resolve(SceneObject root, string name, Type type, MarkupNode node)
    {
        // Inactive objects are included, or a reference to a hidden one would fail. The lookup is
        // kept, so objects mustn't be renamed or added once the first reference is resolved.
        var matches = (byName ??= root.GetAllInChildren<Transform>(includeInactive: true).ToLookup(static t => t.Object.Name, static t => t.Object))[name].ToList();
        if (matches.Count == 0) Report(node, $"There is no object '{name}'.");
        else if (matches.Count > 1) Report(node, $"There are {matches.Count} objects '{name}'.");
        else if (As(matches[0], type) is { } found) return found;
        else Report(node, $"'{name}' has no {type.Name}.");
        return null;
    }

    /// <summary>Binds "Method", "Method('a text', 3)", "Method(#Object, value)" or "#Object.Method" to an event.</summary>
    private void BindHandler(SceneObject root, Component source, ListenerList list, string text, MarkupNode node)
    {
        // "Show('a, b', 3)" gives the name "Show" and the arguments "'a, b'" and "3". Without a
        // parenthesis there are no arguments.
        var open = text.IndexOf('(');
        var name = (open < 0 ? text : text[..open]).Trim();
        var arguments = open < 0 ? [] : SplitArguments(text[(open + 1)..text.LastIndexOf(')')]);
        var from = source.Object;
        if (name.StartsWith('#'))
        {
            // The last dot separates the method, so an object's name may have dots itself:
            // "#A.B.Close" means Close on "A.B".
            var dot = name.LastIndexOf('.');
            if (dot < 0 || Resolve(root, name[1..dot], typeof(SceneObject), node) is not SceneObject target) return;
            (from, name) = (target, name[(dot + 1)..]);
        }
        // The first search goes all the way up before the second begins, so a game component far
        // above wins over an engine component close by.
        if ((FindReceiver(from, name, arguments.Length, ofGame: true) ?? FindReceiver(from, name, arguments.Length, ofGame: false)) is var (component, method))
            BindTo(root, list, component, method, arguments, node);
        else Report(node, $"No component from '{from.Name}' upwards has a public method '{name}' for {arguments.Length} arguments.");
    }

    /// <summary>The game's own components come first, or what it calls "Leave" would be that of the next panel.</summary>
    private static (Component Component, MethodInfo Method)? FindReceiver(SceneObject from, string name, int arguments, bool ofGame)
    {
        // The nearest object wins, and on it the first component with a fitting method.
        for (var o = from; o is not null; o = o.Parent)
            foreach (var component in o.Components)
                if (IsOfGame(component) == ofGame && FindMethod(component.GetType(), name, arguments) is { } method) return (component, method);
        return null;
    }

    /// <summary>
    /// FindMethod has seen to it that there is a parameter for each argument. One that can't be
    /// read or found is reported and stays null, and the method is bound all the same.
    /// </summary>
    private void BindTo(SceneObject root, ListenerList list, Component component, MethodInfo method, string[] arguments, MarkupNode node)
    {
        var parameters = method.GetParameters();
        var values = new object?[arguments.Length];
        for (var i = 0; i < arguments.Length; i++)
        {
            var (text, type) = (arguments[i], parameters[i].ParameterType);
            // Compared before the quotes come off, so 'value' in quotes is plain text.
            if (text == EventValue) values[i] = EventArgument.Value;
            else if (text.StartsWith('#') && IsReference(type)) values[i] = Resolve(root, text[1..], type, node);
            else if (!ReadValue(text.Trim('\''), type, out values[i])) Report(node, $"'{text}' is no {type.Name} for '{method.Name}'.");
        }
        list.Bind(component, method.Name, values);
    }

    /// <summary>
    /// Arguments must match the parameters in number. A handler without any also fits methods with
    /// one or two parameters, and the one with the fewest is taken.
    /// </summary>
    private static MethodInfo? FindMethod(Type type, string name, int arguments) =>
        type.GetMember(name, MemberTypes.Method, BindingFlags.Instance | BindingFlags.Public).Cast<MethodInfo>()
            .Where(m => arguments == 0 ? m.GetParameters().Length <= 2 : m.GetParameters().Length == arguments)
            .MinBy(m => m.GetParameters().Length);

    /// <summary>
    /// Splits at commas outside single quotes and leaves the quotes on for BindTo, which has to
    /// tell a quoted text from the event's value.
    /// </summary>
    private static string[] SplitArguments(string text)
    {
        if (text.Trim().Length == 0) return [];
        var arguments = new List<string>();
        var (start, quoted) = (0, false);
        // Runs one step past the end, where the last argument is added as if a comma followed.
        for (var i = 0; i <= text.Length; i++)
            if (i == text.Length || (text[i] == ',' && !quoted))
            {
                arguments.Add(text[start..i].Trim());
                start = i + 1;
            }
            else if (text[i] == '\'') quoted = !quoted;
        return [.. arguments];
    }

    /// <summary>
    /// Reports what a component still lacks after all wiring.
    /// </summary>
    private void Check(Component component, MarkupNode node)
    {
        var type = component.GetType();
        // Comes first, so that what OnTemplateRead fills in counts for the checks below. If it
        // throws, Assign makes a message of it.
        if (component is ITemplated templated) Assign(() => templated.OnTemplateRead(text => Report(node, text)), node);
        if (!IsOfGame(component)) return;
        var (required, ruled, children) = duties.GetOrAdd(type, Duties.Of);
        foreach (var member in required)
            if (!(EngineObject?)member.Get(component)) Report(node, $"{type.Name}.{member.Name} is empty.");
        foreach (var member in ruled)
            foreach (var rule in member.Rules) rule.Check(member.Get(component), text => Report(node, $"{type.Name}.{member.Name} {text}"));
        // A missing child is reported once, without its components.
        foreach (var child in children)
            if (component.Object.Find(child.Path) is not { } found) Report(node, $"{type.Name} needs a child '{child.Path}'.");
            else
                foreach (var wanted in child.Components)
                    if (!found.Get(wanted)) Report(node, $"'{child.Path}' needs a {wanted.Name}.");
    }

    /// <summary>
    /// Game code is whatever lives in another assembly than this loader.
    /// </summary>
    private static bool IsOfGame(Component component) => component.GetType().Assembly != typeof(TemplateLoader).Assembly;

    /// <summary>What each template owes to a class: members to fill, members with rules of their own, and children.</summary>
    private sealed record Duties(MarkupMember[] Required, MarkupMember[] Ruled, ChildAttribute[] Children)
    {
        public static Duties Of(Type type)
        {
            // A member can stand under more than one key; Distinct keeps it from being reported
            // twice.
            var members = MarkupMembers.Of(type).Values.Distinct().ToList();
            return new([.. members.Where(static m => m.IsRequired)], [.. members.Where(static m => m.Rules.Any())], [.. type.GetCustomAttributes<ChildAttribute>()]);
        }
    }
}

/// <summary>A component that joins an object by itself when a field of this type is to be filled from it.</summary>
[AttributeUsage(AttributeTargets.Class)]
public sealed class JoinsOnDemandAttribute : Attribute;
