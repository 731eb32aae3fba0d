using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using Raylib_cs;

namespace Ostrelle.Engine;

/// <summary>The sound device: it pulls the engine's mix on a thread of its own.</summary>
internal sealed unsafe class SoundOutput : IDisposable
{
    private static volatile bool paused;

    private readonly AudioStream stream;

    private SoundOutput()
    {
        // Small enough that a kick sounds when it is seen.
        Raylib.SetAudioStreamBufferSizeDefault(1024);
        stream = Raylib.LoadAudioStream(SoundSystem.Rate, 32, 2);
        Raylib.SetAudioStreamCallback(stream, &Fill);
        Raylib.PlayAudioStream(stream);
        SoundSystem.HasDevice = true;
    }

    /// <summary>Silence, and no sound moves on.</summary>
    public bool IsPaused
    {
        set => paused = value;
    }

    /// <summary>None where the machine has no sound device; the engine then mixes into nothing.</summary>
    public static SoundOutput? Open()
    {
        SilenceDriver();
        Raylib.InitAudioDevice();
        return Raylib.IsAudioDeviceReady() ? new SoundOutput() : null;
    }

    public void Dispose()
    {
        SoundSystem.HasDevice = false;
        Raylib.UnloadAudioStream(stream);
        Raylib.CloseAudioDevice();
    }

    /// <summary>On Linux the sound driver complains at length on the console where there is no device.</summary>
    private static void SilenceDriver()
    {
        if (!OperatingSystem.IsLinux() || !NativeLibrary.TryLoad("libasound.so.2", out var driver)) return;
        if (NativeLibrary.TryGetExport(driver, "snd_lib_error_set_handler", out var set))
            ((delegate* unmanaged[Cdecl]<delegate* unmanaged[Cdecl]<void>, int>)set)(&Ignore);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Ignore()
    {
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(void* buffer, uint frames)
    {
        var samples = new Span<float>(buffer, (int)frames * 2);
        if (paused) samples.Clear();
        else SoundSystem.Mix(samples);
    }
}
