namespace Ostrelle.Game;

/// <summary>Starting sounds.</summary>
public sealed partial class AudioController
{
    /// <summary>
    /// The clips played so far, each with the name that its source gets: sounds start too often to put texts together. There is
    /// room for all, or now and then a kick would have to wait while it is made.
    /// </summary>
    private static readonly Dictionary<string, (SoundClip Clip, string Source)> mPlayed = new(256);

    public static SoundSource PlaySFX(
        string assetName, bool loop = false, string category = "SFX", float volume = 1, float pitch = 1, float delay = 0) =>
        SoundMuted ? null : PlaySound(SoundSystem.Effects, assetName, loop, category, volume, pitch, delay);

    public static SoundSource PlaySFX(
        IReadOnlyList<string> assetNames, bool loop = false, string category = "SFX", float volume = 1, float pitch = 1, float delay = 0) =>
        assetNames.Count == 0 ? null : PlaySFX(Chance.Pick(assetNames), loop, category, volume, pitch, delay);

    public static SoundSource PlaySFX(IReadOnlyList<AudioItem> items, string category = "SFX") =>
        GetRandomAudioItem(items) is { } item ? PlaySFX(item.Name, item.Loop, category, item.Volume, item.Pitch, item.Delay) : null;

    /// <summary>Who has switched off sound and music wants silence, not a lone voice.</summary>
    public static SoundSource PlayVO(
        string assetName, bool loop = false, string category = "VO", float volume = 1, float pitch = 1, float delay = 0) =>
        VOMuted || SoundMuted && MusicMuted ? null : PlaySound(SoundSystem.Speech, assetName, loop, category, volume, pitch, delay);

    public static SoundSource PlayVO(
        IReadOnlyList<string> assetNames, bool loop = false, string category = "VO", float volume = 1, float pitch = 1) =>
        assetNames.Count == 0 ? null : PlayVO(Chance.Pick(assetNames), loop, category, volume, pitch);

    /// <param name="percentage">How often in a hundred times anything is played at all.</param>
    public static SoundSource PlayVO(
        string assetName, int percentage, string category = "VO", bool loop = false, float volume = 1, float pitch = 1) =>
        Chance.Range(0, 100) < percentage ? PlayVO(assetName, loop, category, volume, pitch) : null;

    /// <inheritdoc cref="PlayVO(string, int, string, bool, float, float)"/>
    public static SoundSource PlayVO(
        IReadOnlyList<string> assetNames, int percentage, string category = "VO", bool loop = false, float volume = 1, float pitch = 1) =>
        Chance.Range(0, 100) < percentage ? PlayVO(assetNames, loop, category, volume, pitch) : null;

    public static SoundSource PlayVO(IReadOnlyList<AudioItem> items, string category = "VO") =>
        GetRandomAudioItem(items) is { } item ? PlayVO(item.Name, item.Loop, category, item.Volume, item.Pitch, item.Delay) : null;

    /// <summary>Starts a piece, or starts it anew if some source still holds it. Muted music plays on in silence.</summary>
    /// <param name="glide">Seconds in which it comes and goes.</param>
    public static SoundSource PlayMusic(string assetName, string category = "Music", bool loop = true, float volume = 1, float glide = 0)
    {
        if (!mInstance || string.IsNullOrEmpty(assetName)) return null;
        var source = FindSource(assetName);
        if (source)
        {
            source.Object.SetActive(true);
            source.Loops = loop;
            source.Play();
            if (!mInstance.musicSources.Contains(source)) ReturnAtItsEnd(source);
            return source;
        }
        source = StartClip(SoundSystem.Music, assetName, loop, volume, glide: glide);
        if (!source) return null;
        AddToCategory(category, source);
        mInstance.musicSources.Add(source);
        return source;
    }

    /// <summary>An item by weight; the first one comes up one time in the total more than its weight says.</summary>
    public static AudioItem GetRandomAudioItem(IReadOnlyList<AudioItem> items) =>
        items.Count == 0 ? null : items[Utilities.GetRandomIndex(items, static item => item.Probability)];

    private static SoundSource PlaySound(
        SoundGroup group, string name, bool loop, string category, float volume, float pitch, float delay)
    {
        var source = StartClip(group, name, loop, volume, pitch, delay);
        if (!source) return null;
        ReturnAtItsEnd(source, delay);
        AddToCategory(category, source);
        mInstance.soundSources.Add(source);
        return source;
    }

    private static SoundSource StartClip(SoundGroup group, string name, bool loop, float volume, float pitch = 1, float delay = 0, float glide = 0)
    {
        if (!mInstance || !mIsReady || string.IsNullOrEmpty(name)) return null;
        var (clip, title) = FindClip(name);
        if (!clip) return null;
        var host = PoolManager.Spawn(mPoolName, mInstance.mPoolObject);
        if (!host) return null;
        host.Name = title;
        var source = host.Get<SoundSource>();
        (source.Clip, source.Group, source.Volume, source.Pitch, source.Loops) = (clip, group, volume, pitch, loop);
        (source.Pan, source.SpatialBlend, source.Glide, source.IsMuted, source.PlaysOnWake) = (0, 0, glide, false, false);
        source.Play(MathF.Max(delay, 0));
        return source;
    }

    private static (SoundClip Clip, string Source) FindClip(string name)
    {
        if (mPlayed.TryGetValue(name, out var played) && played.Clip) return played;
        var clip = ResourceManager.LoadAssetFromBundle<SoundClip>(soundPath + name);
        return clip ? mPlayed[name] = (clip, "Audio: " + clip.Name) : default;
    }

    /// <summary>
    /// Gives an effect's source back to the pool when it has ended. Music is given back by <see cref="OnFrame"/>, which
    /// must still find the clip on its source to announce its end.
    /// </summary>
    private static void ReturnAtItsEnd(SoundSource source, float delay = 0)
    {
        CancelReturn(source);
        if (!source.Loops) source.Get<DespawnPooledObject>().Init(source.Clip.Length + MathF.Max(delay, 0), mPoolName);
    }

    private static void CancelReturn(SoundSource source)
    {
        var timer = source.Get<DespawnPooledObject>();
        if (timer) timer.CancelDelayed();
    }
}
