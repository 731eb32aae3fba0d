namespace Ostrelle.Game;

/// <summary>
/// Plays every sound of the game by its name, on pooled sources in three groups that the player can mute. Each source
/// is filed under a category, so that all sounds of one kind can be stopped at once. A play that starts nothing gives
/// none, and callers go on without it.
/// </summary>
public sealed partial class AudioController : Component
{
    public static string soundPath = "sounds.gpak/";

    private const string mPoolName = "AudioPool";
    private const int PoolSize = 15;

    /// <summary>Milliseconds that the start may take.</summary>
    private const int LoadingTime = 10_000;

    private static AudioController mInstance;
    private static bool mIsReady;

    /// <summary>Raised once, with whether the sounds could be loaded.</summary>
    public static readonly Signal<bool> OnReady = new();

    /// <summary>Raised with the name of a music clip that has come to its end; a loop has none.</summary>
    public static readonly Signal<string, SoundEvent> OnSoundEvent = new();

    private readonly MuteSwitch musicSwitch = new(SoundSystem.Music, "MusicMuted");
    private readonly MuteSwitch soundSwitch = new(SoundSystem.Effects, "SoundMuted");
    private readonly MuteSwitch voSwitch = new(SoundSystem.Speech, "VOMuted");
    private SceneObject mPoolObject;

    /// <summary>True from the answer to <see cref="Init"/> on, also when the sounds are missing: start-up waits for it.</summary>
    public static bool pIsReady => mIsReady;

    public SoundGroup musics => SoundSystem.Music;

    public SoundGroup sounds => SoundSystem.Effects;

    public SoundGroup vo => SoundSystem.Speech;

    /// <summary>Silences the music for the moment, while it plays on; only <see cref="ToggleMusicMute"/> is remembered.</summary>
    public static bool MusicMuted
    {
        get => mInstance && mInstance.musicSwitch.IsMuted;
        set
        {
            if (mInstance) mInstance.musicSwitch.IsMuted = value;
        }
    }

    public static bool SoundMuted
    {
        get => mInstance && mInstance.soundSwitch.IsMuted;
        set
        {
            if (mInstance) mInstance.soundSwitch.IsMuted = value;
        }
    }

    public static bool VOMuted
    {
        get => mInstance && mInstance.voSwitch.IsMuted;
        set
        {
            if (mInstance) mInstance.voSwitch.IsMuted = value;
        }
    }

    /// <summary>The level of all music in decibels. Whoever fades it looks at <see cref="MusicMuted"/> first.</summary>
    public static float MusicVolume
    {
        get => mInstance ? mInstance.musics.Decibels : 0;
        set
        {
            if (mInstance) mInstance.musics.Decibels = value;
        }
    }

    public static void Init() =>
        ResourceManager.Load<Bundle>(soundPath.TrimEnd('/'), HandleOnSoundsLoaded, dontDestroyOnLoad: true);

    public static void ToggleMusicMute()
    {
        if (mInstance) mInstance.musicSwitch.Toggle();
    }

    public static void ToggleSoundMute()
    {
        if (mInstance) mInstance.soundSwitch.Toggle();
    }

    public static void ToggleVOMute()
    {
        if (mInstance) mInstance.voSwitch.Toggle();
    }

    protected override void OnWake()
    {
        if (mInstance)
        {
            Object.Destroy();
            return;
        }
        mInstance = this;
        mPoolObject = SceneObject.Template(mPoolName);
        mPoolObject.Add<SoundSource>();
        mPoolObject.Add<DespawnPooledObject>();
        PoolManager.CreatePool(mPoolName, PoolSize, mPoolObject);
        Object.SurvivesSceneLoads = true;
    }

    /// <summary>Announces the music that has ended. A handler may start the next piece.</summary>
    protected override void OnFrame()
    {
        for (var i = 0; i < musicSources.Count;)
        {
            var source = musicSources[i];
            if (!source || !source.Clip || source.Loops || source.IsPlaying)
            {
                i++;
                continue;
            }
            var name = source.Clip.Name;
            StopSource(source);
            OnSoundEvent.Raise(name, SoundEvent.End);
        }
    }

    /// <summary>The processor has better things to do until the menu is there. What is played before unpacks itself.</summary>
    private static async Task ReadAhead(Bundle sounds)
    {
        var clips = sounds.GetAll<SoundClip>();
        await Task.Delay(LoadingTime);
        clips.ForEach(static clip => clip.Prepare());
    }

    private static void HandleOnSoundsLoaded(Bundle bundle)
    {
        if (mInstance)
        {
            mInstance.musicSwitch.Restore();
            mInstance.soundSwitch.Restore();
            mInstance.voSwitch.Restore();
        }
        if (bundle && !Transfer.ReadsInPlace) Task.Run(() => ReadAhead(bundle));
        mIsReady = true;
        OnReady.Raise(bundle);
    }
}
