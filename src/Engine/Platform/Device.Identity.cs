using System.Security.Cryptography;
using System.Text;

namespace Ostrelle.Engine;

/// <summary>
/// As whom the machine comes to a service. What one service has been told opens nothing on another one, so each has a key of its own. A
/// service remembers the first key that comes with an id.
/// </summary>
public static partial class Device
{
    private static Identity? identity;

    /// <summary>Where all identities are kept: the player's own two lines, which older games know, and one for each public service.</summary>
    internal static string? IdFile { get; set; }

    /// <summary>The host of the public service that the game plays with, whatever its port; empty for one on this machine.</summary>
    public static string Service
    {
        get;
        set => (field, identity) = (value, null);
    } = "";

    /// <summary>32 hex digits, the same in every run. At least one is a letter: a plain number means another kind of account.</summary>
    public static string Id
    {
        get => Known.Id;
        set => identity = Known with { Id = value };
    }

    /// <summary>
    /// Proves to the service that the id is this machine's. Where the id is kept and the key can't be, there is none: it would shut the player out
    /// in the next run.
    /// </summary>
    public static string Key => Known.Key;

    private static Identity Known => identity ??= Find() ?? Introduce();

    /// <summary>Whether any service knows this machine by it.</summary>
    public static bool HasId(string? id) => id == Id || Read().Exists(known => known.Id == id);

    /// <summary>Somebody else came to the service with the id before: it never lets this machine in under it.</summary>
    /// <returns>The next one, or none if it can't be kept.</returns>
    public static string? TakeNewId()
    {
        var next = Known with { Id = MakeText() };
        if (next.Key.Length == 0 || !Keep(next)) return null;
        identity = next;
        return next.Id;
    }

    private static Identity? Find()
    {
        KeepPrivate();
        return Read().Find(static known => known.Service == Service);
    }

    /// <summary>Once there was one key for all: it stays with the first public service, which may know the player by it, and no other sees it.</summary>
    private static Identity Introduce()
    {
        var (known, keptId) = (Read(), ReadOldId());
        var own = known.Find(static one => one.Service.Length == 0) ?? new Identity("", keptId ?? MakeText(), MakeText());
        var added = own with { Service = Service, Key = known.Exists(static one => one.Service.Length > 0) ? MakeText() : own.Key };
        return Keep(own, added) || keptId is null || (known.Contains(own) && added.Key == own.Key) ? added : added with { Key = "" };
    }

    private static List<Identity> Read()
    {
        try
        {
            if (!File.Exists(IdFile)) return [];
            return File.ReadAllLines(IdFile) is [var id, var key, .. var others] ? [.. others.Prepend($" {id} {key}").Select(Identity.Read).OfType<Identity>()] : [];
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return [];
        }
    }

    /// <summary>Older games let everybody on the machine read the file. One that can't be changed, as on a locked disk, serves all the same.</summary>
    private static void KeepPrivate()
    {
        try
        {
            if (!System.OperatingSystem.IsWindows() && File.Exists(IdFile)) File.SetUnixFileMode(IdFile, Files.Private);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"Others may read the device's key: {e.Message}");
        }
    }

    /// <summary>The first games kept nothing but that. Services know their players by it, and take the first key that comes with it.</summary>
    private static string? ReadOldId()
    {
        try
        {
            return File.Exists(IdFile) && File.ReadLines(IdFile).FirstOrDefault()?.Trim() is { } id && IsValid(id) ? id : null;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            return null;
        }
    }

    private static bool Keep(params Identity[] changed)
    {
        try
        {
            // The player's own has no service's name before it, so it comes first.
            var all = changed.Concat(Read()).DistinctBy(static known => known.Service).OrderBy(static known => known.Service, StringComparer.Ordinal);
            if (IdFile is not null) Files.Replace(IdFile, Encoding.ASCII.GetBytes(string.Join('\n', all)), isPrivate: true);
            return true;
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            Log.Error($"The device's id could not be kept: {e.Message}");
            return false;
        }
    }

    private static string MakeText()
    {
        string made;
        do made = RandomNumberGenerator.GetHexString(32, lowercase: true);
        while (!IsValid(made));
        return made;
    }

    private static bool IsValid(string text) =>
        text.Length == 32 && text.All(char.IsAsciiHexDigitLower) && text.Any(char.IsAsciiLetter);

    private sealed record Identity(string Service, string Id, string Key)
    {
        public static Identity? Read(string line) =>
            line.Split(' ') is [var service, var id, var key] && IsValid(id) && IsValid(key) ? new(service, id, key) : null;

        public override string ToString() => Service.Length == 0 ? $"{Id}\n{Key}" : $"{Service} {Id} {Key}";
    }
}
