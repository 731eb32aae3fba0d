/*
 * Finds by reflection which callbacks a component class overrides and caches the answer per class
 * as a set of flags. Component.Attach stores the result, and a component without flags is never
 * queued for its begin call.
 */
using System.Collections.Concurrent;
using System.Reflection;

namespace Ostrelle.Engine;

[Flags]
internal enum CallbackKinds
{
    None = 0, Begin = 1, PhysicsStep = 2, Frame = 4, LateFrame = 8, Application = 16, Visibility = 32,
}

/// <summary>Which callbacks a component class overrides, so that the others are never called.</summary>
internal static class CallbackTable
{
    private const BindingFlags Callback = BindingFlags.Instance | BindingFlags.NonPublic;

    /// <summary>
    /// Names and parameter types must match the virtual methods of Component exactly, because Of
    /// uses the result of GetMethod without a null check.
    /// </summary>
    private static readonly (string Method, Type[] Parameters, CallbackKinds Kind)[] callbacks =
    [
        ("OnBegin", [], CallbackKinds.Begin), ("OnPhysicsStep", [], CallbackKinds.PhysicsStep),
        ("OnFrame", [], CallbackKinds.Frame), ("OnLateFrame", [], CallbackKinds.LateFrame),
        ("OnVisible", [], CallbackKinds.Visibility), ("OnInvisible", [], CallbackKinds.Visibility),
        ("OnPauseChanged", [typeof(bool)], CallbackKinds.Application),
        ("OnFocusChanged", [typeof(bool)], CallbackKinds.Application), ("OnQuitting", [], CallbackKinds.Application),
    ];

    private static readonly ConcurrentDictionary<Type, CallbackKinds> kinds = new();

    public static CallbackKinds Of(Type type) => kinds.GetOrAdd(type, static t =>
    {
        var found = CallbackKinds.None;
        // The lookup returns the most derived version, so Component is the declaring type only
        // where nothing overrides it. Overriding OnFrame and OnVisible gives 4 + 32 = 36.
        foreach (var (method, parameters, kind) in callbacks)
            if (t.GetMethod(method, Callback, parameters)!.DeclaringType != typeof(Component))
                found |= kind;
        return found;
    });
}
