using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Ostrelle.Engine;

/// <summary>The sound device: it pulls the engine's mix on a thread of its own.</summary>
internal sealed unsafe class SoundOutput : IDisposable
{
    private readonly SDL_AudioStream* stream;
    private bool isPaused = true;

    private SoundOutput(SDL_AudioStream* stream)
    {
        this.stream = stream;
        SoundSystem.HasDevice = true;
        IsPaused = false;
    }

    /// <summary>Silence, and no sound moves on.</summary>
    public bool IsPaused
    {
        set
        {
            if (isPaused == value) return;
            isPaused = value;
            if (value) SDL_PauseAudioStreamDevice(stream);
            else SDL_ResumeAudioStreamDevice(stream);
        }
    }

    /// <summary>None where the machine has no sound device; the engine then mixes into nothing.</summary>
    public static SoundOutput? Open()
    {
        SilenceDriver();
        // Small enough that a kick sounds when it is seen.
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "512");
        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = SoundSystem.Rate };
        // Its own words would name the last of many libraries that it tries.
        if (!SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO))
            Log.Message("There is no sound: the system has no device, or no library that reaches it, such as PulseAudio's or ALSA's.");
        else if (SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, &Fill, 0) is var stream and not null)
            return new SoundOutput(stream);
        else Log.Message($"There is no sound device: {SDL_GetError()}");
        return null;
    }

    public void Dispose()
    {
        SoundSystem.HasDevice = false;
        SDL_DestroyAudioStream(stream);
    }

    [UnmanagedCallersOnly(CallConvs = [typeof(CallConvCdecl)])]
    private static void Fill(nint context, SDL_AudioStream* stream, int wanted, int total)
    {
        const int most = 2048;
        var samples = stackalloc float[most];
        for (var left = wanted / sizeof(float); left > 0; left -= most)
        {
            var count = Math.Min(left, most);
            SoundSystem.Fill(new Span<float>(samples, count));
            SDL_PutAudioStreamData(stream, (nint)samples, count * sizeof(float));
        }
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
}
