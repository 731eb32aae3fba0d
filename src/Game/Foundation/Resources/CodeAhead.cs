using System.Reflection;
using System.Reflection.Metadata;
using System.Reflection.Metadata.Ecma335;
using System.Runtime.CompilerServices;

namespace Ostrelle.Game;

/// <summary>Compiles the game's code beside the frame: what is first called in play would hold its frame up.</summary>
internal static class CodeAhead
{
    private const BindingFlags Hidden = BindingFlags.DeclaredOnly | BindingFlags.Instance | BindingFlags.Static | BindingFlags.NonPublic;

    [Lasting] private static Task compiling;

    /// <summary>Once in a run; the task ends when all is compiled.</summary>
    public static Task Start() => compiling ??= Transfer.ReadsInPlace ? Task.CompletedTask : Task.Factory.StartNew(Compile, TaskCreationOptions.LongRunning);

    private static void Compile()
    {
        Thread.CurrentThread.Priority = ThreadPriority.BelowNormal;
        foreach (var assembly in new[] { typeof(CodeAhead).Assembly, typeof(SceneObject).Assembly }) Compile(assembly);
    }

    private static unsafe void Compile(Assembly assembly)
    {
        if (!assembly.TryGetRawMetadata(out var tables, out var length)) return;
        var reader = new MetadataReader(tables, length);
        // Asked for by their numbers, they leave no descriptions behind.
        foreach (var handle in reader.MethodDefinitions)
            if (reader.GetMethodDefinition(handle) is { RelativeVirtualAddress: > 0 } method && method.GetGenericParameters().Count == 0
                && reader.GetTypeDefinition(method.GetDeclaringType()).GetGenericParameters().Count == 0)
                Compile(assembly.ManifestModule.ModuleHandle.ResolveMethodHandle(MetadataTokens.GetToken(handle)));
        CompileGenerics(assembly, reader);
    }

    /// <summary>
    /// Generic code is compiled anew for each kind of value. The assembly's tables name all that it calls; what that calls in turn is
    /// mostly hidden in the same class.
    /// </summary>
    private static void CompileGenerics(Assembly assembly, MetadataReader reader)
    {
        var types = new HashSet<Type>();
        foreach (var table in new[] { TableIndex.MemberRef, TableIndex.MethodSpec })
            for (var row = 1; row <= reader.GetTableRowCount(table); row++)
            {
                if (Resolve(assembly.ManifestModule, MetadataTokens.GetToken(MetadataTokens.Handle(table, row))) is not { } method) continue;
                Compile(method);
                if (method.DeclaringType is not { IsConstructedGenericType: true, ContainsGenericParameters: false } type || !types.Add(type)) continue;
                foreach (var hidden in type.GetMethods(Hidden).Concat<MethodBase>(type.GetConstructors(Hidden))) Compile(hidden);
            }
    }

    /// <summary>None for fields, and for what depends on the types of the generic method that calls it.</summary>
    private static MethodBase Resolve(Module module, int token)
    {
        try
        {
            return module.ResolveMethod(token);
        }
        catch (Exception e) when (e is ArgumentException or BadImageFormatException)
        {
            return null;
        }
    }

    private static void Compile(MethodBase method)
    {
        if (!method.IsAbstract && !method.ContainsGenericParameters) Compile(method.MethodHandle);
    }

    private static void Compile(RuntimeMethodHandle method)
    {
        try
        {
            // Virtual methods are passed over until they have an address.
            method.GetFunctionPointer();
            RuntimeHelpers.PrepareMethod(method);
        }
        catch (Exception e) when (e is ArgumentException or NotSupportedException or TypeLoadException or EntryPointNotFoundException or DllNotFoundException or PlatformNotSupportedException)
        {
            // Native calls and the like: whoever needs them hears of it.
        }
    }
}
