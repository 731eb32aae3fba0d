using System.Runtime.InteropServices;
using System.Runtime.Loader;

namespace Ostrelle.Desktop;

/// <summary>In what players get, the system's own libraries lie among the data, out of the way.</summary>
internal static class PackedLibraries
{
    private static readonly string folder = Path.Combine(ShippedData.Folder, "libraries");

    /// <summary>This is the program that players get.</summary>
    public static bool AreThere => Directory.Exists(folder);

    /// <summary>Call it before anything needs one.</summary>
    public static void Find() => AssemblyLoadContext.Default.ResolvingUnmanagedDll += static (_, name) =>
    {
        if (!AreThere) return 0;
        var file = Directory.GetFiles(folder).FirstOrDefault(f => Plain(f).Equals(Plain(name), StringComparison.OrdinalIgnoreCase));
        return file is null ? 0 : NativeLibrary.Load(file);
    };

    /// <summary>"SDL3", "libSDL3" and "libSDL3.so" are one library.</summary>
    private static string Plain(string name)
    {
        name = Path.GetFileName(name);
        if (Path.GetExtension(name) is ".so" or ".dylib" or ".dll") name = Path.GetFileNameWithoutExtension(name);
        return name.StartsWith("lib", StringComparison.Ordinal) ? name[3..] : name;
    }
}
