/*
 * Keeps names and tracks in two parallel lists, so that a name's index in one finds its track in
 * the other. A library marked global enters itself in the static globals when it begins, and Get
 * finds it there from then on. On removal it stops its tracks and takes itself out again.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>Tracks by name; a global library is found from everywhere.</summary>
public sealed class AudioLibrary : Component, IEnumerable<AudioTrack>
{
    public static readonly Dictionary<string, AudioLibrary> globals = [];

    /// <summary>Empty takes the object's name.</summary>
    public string _libName = "";
    public bool _global;

    /// <summary>Each name has its track at the same place.</summary>
    public List<string> _keys = [];
    public List<AudioTrack> _values = [];

    /// <summary>
    /// Read once for registration, in OnBegin; a later change of name leaves the library under its
    /// old key in globals.
    /// </summary>
    public new string Name => _libName.Length > 0 ? _libName : Object.Name;

    public bool isGlobal => _global;

    public IReadOnlyList<string> keys => _keys;

    public IReadOnlyList<AudioTrack> values => _values;

    public int Count => _keys.Count;

    public AudioTrack this[int index] => _values[index];

    /// <summary>None for an unknown name.</summary>
    public AudioTrack this[string key] => _keys.IndexOf(key) is >= 0 and var place ? _values[place] : null;

    /// <summary>None, with an error in the log, when no global library has this name.</summary>
    public static AudioLibrary Get(string name)
    {
        if (globals.TryGetValue(name, out var library)) return library;
        ZVDebug.LogWarning($"The audio library \"{name}\" was not found. Is it registered as global? There are: {string.Join(", ", globals.Keys)}");
        ZVDebug.LogError(name + " - given key not in dictionary...probably");
        return null;
    }

    public void Add(string key, AudioTrack track)
    {
        // IndexOf finds only the first match, so a second track under the same name could not be
        // reached by it.
        if (ContainsKey(key)) throw new ArgumentException("Key already exists.");
        _keys.Add(key);
        _values.Add(track);
    }

    public bool ContainsKey(string key) => _keys.Contains(key);

    /// <summary>
    /// Both lists lose the same index, or all later names would point to the wrong track. The track
    /// isn't stopped, and StopAllTracks no longer reaches it.
    /// </summary>
    public void Remove(string key)
    {
        var place = _keys.IndexOf(key);
        if (place < 0) return;
        _keys.RemoveAt(place);
        _values.RemoveAt(place);
    }

    public IEnumerable<KeyValuePair<string, AudioTrack>> GetKeyValuePairs() => _keys.Zip(_values, KeyValuePair.Create);

    /// <summary>
    /// Throws if a name was put into _keys twice, past the check in Add.
    /// </summary>
    public Dictionary<string, AudioTrack> ToDictionary() => new(GetKeyValuePairs());

    public void StopAllTracks()
    {
        if (!AudioManager.Instance) return;
        foreach (var track in _values)
            if (track) AudioManager.Instance.StopAllSourcesPlayingTrack(track);
    }

    public IEnumerator<AudioTrack> GetEnumerator() => _values.GetEnumerator();

    IEnumerator IEnumerable.GetEnumerator() => GetEnumerator();

    protected override void OnBegin()
    {
        // The last library to begin under a name replaces the earlier one.
        if (_global) globals[Name] = this;
    }

    /// <summary>Another library may have taken the name meanwhile.</summary>
    protected override void OnRemoved()
    {
        StopAllTracks();
        // Compares the instance and not the name, so a successor's entry stays. Removing entries
        // inside the foreach is allowed for a Dictionary in current .NET; adding would break the
        // loop.
        foreach (var (name, library) in globals)
            if (ReferenceEquals(library, this)) globals.Remove(name);
    }
}
