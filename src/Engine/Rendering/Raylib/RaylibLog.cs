using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Ostrelle.Engine;

/// <summary>Listens to the window library's own log, which nobody else needs to see.</summary>
internal static unsafe class RaylibLog
{
    /// <summary>No OpenGL, none of this version, none with such a picture, no screen; and what follows from them.</summary>
    private static readonly string[] endings = ["Error: 65542", "Error: 65543", "Error: 65545", "Error: 65550", "Failed to initialize"];

    public static void Listen()
    {
        Raylib.SetTraceLogLevel(TraceLogLevel.Warning);
        Raylib.SetTraceLogCallback(&Hear);
    }

    /// <summary>
    /// Without a screen or a fitting graphics driver the library says so here, goes on and crashes: this is the last
    /// moment to tell the player and to leave in good order.
    /// </summary>
    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Hear(int level, sbyte* format, sbyte* arguments)
    {
        var text = Logging.GetLogMessage((nint)format, (nint)arguments);
        if (!text.StartsWith("GLFW", StringComparison.Ordinal) || !endings.Any(text.Contains)) return;
        Console.Error.WriteLine("Ostrelle needs a screen and a graphics driver with OpenGL 3.3 or newer.");
        Environment.Exit(1);
    }
}
