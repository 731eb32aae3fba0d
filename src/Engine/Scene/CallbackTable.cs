using System.Collections.Concurrent;
using System.Reflection;

namespace Ostrelle.Engine;

[Flags]
internal enum CallbackKinds
{
    None = 0, PhysicsStep = 1, Frame = 2, LateFrame = 4, Application = 8,
}

/// <summary>Which callbacks a component class overrides, so that the others are never called.</summary>
internal static class CallbackTable
{
    private static readonly ConcurrentDictionary<Type, CallbackKinds> kinds = new();

    public static CallbackKinds Of(Type type) => kinds.GetOrAdd(type, static t =>
        Flag(t, "OnPhysicsStep", CallbackKinds.PhysicsStep)
        | Flag(t, "OnFrame", CallbackKinds.Frame)
        | Flag(t, "OnLateFrame", CallbackKinds.LateFrame)
        | Flag(t, "OnPauseChanged", CallbackKinds.Application)
        | Flag(t, "OnFocusChanged", CallbackKinds.Application)
        | Flag(t, "OnQuitting", CallbackKinds.Application));

    private static CallbackKinds Flag(Type type, string name, CallbackKinds kind)
    {
        for (var level = type; level is not null && level != typeof(Component); level = level.BaseType)
            if (level.GetMethods(BindingFlags.Instance | BindingFlags.Public | BindingFlags.NonPublic | BindingFlags.DeclaredOnly)
                .Any(m => m.Name == name && m.IsVirtual))
                return kind;
        return CallbackKinds.None;
    }
}
