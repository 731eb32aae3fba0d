using System.Runtime.InteropServices;
using System.Text;
using Silk.NET.OpenGL;

namespace Ostrelle.Engine;

/// <summary>Finds the functions of OpenGL for the context that the window has made.</summary>
internal static unsafe class GlLoader
{
    public static GL Load()
    {
        var (library, getter) =
            OperatingSystem.IsWindows() ? ("opengl32.dll", "wglGetProcAddress")
            : OperatingSystem.IsMacOS() ? ("/System/Library/Frameworks/OpenGL.framework/OpenGL", "")
            : ("libGL.so.1", "glXGetProcAddressARB");
        var handle = NativeLibrary.Load(library);
        var find = getter.Length > 0 ? (delegate* unmanaged<byte*, nint>)NativeLibrary.GetExport(handle, getter) : null;
        return GL.GetApi(name => Find(handle, find, name));
    }

    /// <summary>Windows finds the oldest functions only in the library itself, macOS all of them.</summary>
    private static nint Find(nint library, delegate* unmanaged<byte*, nint> find, string name)
    {
        nint address = 0;
        if (find is not null)
            fixed (byte* text = Encoding.ASCII.GetBytes(name + '\0'))
                address = find(text);
        return address is > 3 or < -1 ? address : NativeLibrary.TryGetExport(library, name, out var export) ? export : 0;
    }
}
