using System.Runtime.CompilerServices;
using System.Runtime.InteropServices;
using SDL;
using static SDL.SDL3;

namespace Ostrelle.Engine;

/// <summary>
/// The sound device: it pulls the engine's mix on a thread of its own. As long as there is none, the engine mixes into nothing.
/// </summary>
internal sealed unsafe class SoundOutput : IDisposable
{
    private SDL_AudioStream* stream;
    private bool isPaused;
    private string told = "";

    public SoundOutput()
    {
        SilenceDriver();
        // Small enough that a kick sounds when it is seen.
        SDL_SetHint(SDL_HINT_AUDIO_DEVICE_SAMPLE_FRAMES, "512");
        Begin();
    }

    /// <summary>Silence, and no sound moves on.</summary>
    public bool IsPaused
    {
        set
        {
            if (stream is null || isPaused == value) return;
            isPaused = value;
            if (value) SDL_PauseAudioStreamDevice(stream);
            else SDL_ResumeAudioStreamDevice(stream);
        }
    }

    /// <summary>Takes a device that has come later, such as a headset.</summary>
    public void Take(in SDL_Event e)
    {
        if (e.Type == SDL_EventType.SDL_EVENT_AUDIO_DEVICE_ADDED && stream is null && !e.adevice.recording) Open();
        // A sound server that starts, or starts anew, tells nobody.
        if (e.Type != SDL_EventType.SDL_EVENT_WINDOW_FOCUS_GAINED || stream is not null && HasDevice) return;
        Dispose();
        Begin();
    }

    public void Dispose()
    {
        SoundSystem.HasDevice = false;
        SDL_DestroyAudioStream(stream);
        stream = null;
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO);
    }

    /// <summary>One that has gone leaves a stream that nobody hears.</summary>
    private static bool HasDevice
    {
        get
        {
            using var devices = SDL_GetAudioPlaybackDevices();
            return devices is { Count: > 0 };
        }
    }

    private void Begin()
    {
        if (SDL_InitSubSystem(SDL_InitFlags.SDL_INIT_AUDIO)) Open();
        // Its own words would name the last of many libraries that it tries.
        else Tell("There is no sound: the system has no device, or no library that reaches it, such as PulseAudio's or ALSA's.");
    }

    private void Open()
    {
        var form = new SDL_AudioSpec { format = SDL_AUDIO_F32, channels = 2, freq = SoundSystem.Rate };
        stream = SDL_OpenAudioDeviceStream(SDL_AUDIO_DEVICE_DEFAULT_PLAYBACK, &form, &Fill, 0);
        // It waits until it is first resumed.
        isPaused = true;
        if (stream is null) Tell($"There is no sound device: {SDL_GetError()}");
        else SoundSystem.HasDevice = true;
    }

    private void Tell(string trouble)
    {
        if (trouble != told) Log.Message(told = trouble);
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
