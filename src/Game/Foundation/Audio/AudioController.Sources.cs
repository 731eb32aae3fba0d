/*
 * Looks up pooled sources by clip name or category and gives them back when they are stopped.
 * Three shared collections list them: music, other sounds, and the category map. The public stops
 * end in StopSource, which empties the source and takes it out of the lists before the pool gets
 * it. Since it changes those lists, it must not be called inside a foreach over one of them.
 */
namespace Ostrelle.Game;

/// <summary>Finding and stopping what plays.</summary>
public sealed partial class AudioController
{
    private readonly List<SoundSource> musicSources = [];

    /// <summary>Effects and speech. One that ended by itself stays listed until its source is stopped or used again.</summary>
    private readonly List<SoundSource> soundSources = [];

    /// <summary>A source stands in one list at most.</summary>
    private readonly Dictionary<string, List<SoundSource>> mCategoryMap = [];

    public static bool IsPlayingMusic(string assetName) => mInstance && IsPlaying(mInstance.musicSources, assetName);

    public static bool IsPlayingSound(string assetName) => mInstance && IsPlaying(mInstance.soundSources, assetName);

    public static bool IsPlayingCategory(string category) =>
        GetAudioSourceByCategory(category) is { } filed && filed.Exists(static source => source && source.IsPlaying);

    /// <summary>The category's own list, or none for an unknown one.</summary>
    public static List<SoundSource> GetAudioSourceByCategory(string category) =>
        mInstance ? mInstance.mCategoryMap.GetValueOrDefault(category) : null;

    public static void Stop(SoundSource source)
    {
        if (mInstance) StopSource(source);
    }

    public static void Stop(string assetName)
    {
        // One call stops one source, music before other sounds; if nothing holds the name,
        // StopSource gets null and does nothing.
        if (mInstance) StopSource(FindSource(assetName));
    }

    public static void StopMusic(string assetName) => Stop(assetName);

    public static void StopAllMusic()
    {
        // StopSource removes what it stops, so the first entry changes from round to round. An
        // entry it refuses, gone or without a clip, is removed here, or the loop would never end.
        while (mInstance && mInstance.musicSources is [var source, ..])
            if (!StopSource(source)) mInstance.musicSources.Remove(source);
    }

    public static void StopCategory(string category)
    {
        if (!mInstance) return;
        // Warns for a category that was never filled; one that has emptied keeps its list and
        // passes quietly.
        if (GetAudioSourceByCategory(category) is not { } filed)
        {
            ZVDebug.LogWarning($"Warning! StopCategory Category {category} not found");
            return;
        }
        while (filed is [var source, ..])
        {
            StopSource(source);
            filed.Remove(source);
        }
    }

    public static void AddToCategory(string category, SoundSource source)
    {
        if (!mInstance) return;
        // Filing a source anew first takes it from its old category, so stopping that one no
        // longer reaches it.
        RemoveFromCategoryMapping(source);
        if (!mInstance.mCategoryMap.TryGetValue(category, out var filed)) mInstance.mCategoryMap[category] = filed = [];
        filed.Add(source);
    }

    public static void RemoveFromCategoryMapping(SoundSource source)
    {
        if (!mInstance) return;
        foreach (var filed in mInstance.mCategoryMap.Values) filed.Remove(source);
    }

    /// <summary>Silences a source and gives it back to the pool; false when it holds nothing.</summary>
    private static bool StopSource(SoundSource source)
    {
        if (!source || !source.Clip) return false;
        source.Stop();
        // The clip goes first, because the sweep of soundSources below recognises this source by
        // its lack of one.
        source.Clip = null;
        source.Volume = 0;
        // A return timer left running could give the source back a second time, after the pool has
        // lent it out again.
        CancelReturn(source);
        mInstance.musicSources.Remove(source);
        mInstance.soundSources.RemoveAll(static listed => !listed || !listed.Clip);
        RemoveFromCategoryMapping(source);
        PoolManager.Despawn(mPoolName, source.Object);
        return true;
    }

    private static SoundSource FindSource(string name)
    {
        var source = Find(mInstance.musicSources, name);
        return source ? source : Find(mInstance.soundSources, name);
    }

    private static SoundSource Find(List<SoundSource> sources, string name)
    {
        foreach (var source in sources)
            if (source && source.Clip && IsNamed(source.Clip, name))
                return source;
        return null;
    }

    private static bool IsPlaying(List<SoundSource> sources, string name)
    {
        foreach (var source in sources)
        {
            // A destroyed clip tests false yet is not a null reference. ReferenceEquals lets it
            // through, so that it is reported below instead of passed over.
            if (!source || ReferenceEquals(source.Clip, null) || !IsNamed(source.Clip, name)) continue;
            if (source.Clip) return source.IsPlaying;
            ZVDebug.LogError("Deleted : " + name);
            return false;
        }
        sources.RemoveAll(static source => !source);
        return false;
    }

    /// <summary>Bundles find a clip whatever the case of its name, and some sounds are asked for in two spellings.</summary>
    private static bool IsNamed(SoundClip clip, string name) => clip.Name.Equals(name, StringComparison.OrdinalIgnoreCase);
}
