using System.Reflection;
using System.Runtime.CompilerServices;

namespace Ostrelle.Game;

/// <summary>Compiles the game's code beside the frame: what is first called in play would hold its frame up.</summary>
internal static class CodeAhead
{
    private const BindingFlags All = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.Public | BindingFlags.NonPublic;

    [Lasting] private static Task compiling;

    /// <summary>Once in a run; the task ends when all is compiled.</summary>
    public static Task Start() => compiling ??= Transfer.ReadsInPlace ? Task.CompletedTask : Task.Factory.StartNew(Compile, TaskCreationOptions.LongRunning);

    private static void Compile()
    {
        Thread.CurrentThread.Priority = ThreadPriority.BelowNormal;
        foreach (var type in typeof(CodeAhead).Assembly.GetTypes().Concat(typeof(SceneObject).Assembly.GetTypes()))
        {
            if (type.ContainsGenericParameters) continue;
            foreach (var method in type.GetMethods(All).Concat<MethodBase>(type.GetConstructors(All))) Compile(method);
        }
    }

    private static void Compile(MethodBase method)
    {
        if (method.IsAbstract || method.ContainsGenericParameters) return;
        try
        {
            RuntimeHelpers.PrepareMethod(method.MethodHandle);
        }
        catch (Exception e) when (e is ArgumentException or NotSupportedException or TypeLoadException or EntryPointNotFoundException or DllNotFoundException or PlatformNotSupportedException)
        {
            // Native calls and the like: whoever needs them hears of it.
        }
    }
}
