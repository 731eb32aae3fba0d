using System.Globalization;
using System.Xml.Linq;

namespace Ostrelle.Backend.Boards;

/// <summary>The game's own data that the service goes by. The build puts it into this assembly.</summary>
internal static class GameData
{
    private static readonly Lazy<Dictionary<string, string>> settings = new(static () => ReadSettings(Read("GameDataConfig.xml")));

    public static XDocument Read(string name)
    {
        using var data = typeof(GameData).Assembly.GetManifestResourceStream(name)!;
        return XDocument.Load(data);
    }

    /// <summary>The game's settings by their names.</summary>
    public static Dictionary<string, string> ReadSettings(XDocument data)
    {
        var settings = new Dictionary<string, string>();
        foreach (var entry in data.Descendants("string"))
            if (entry.Value.Split(':', 2) is [var key, var value]) settings.TryAdd(key, value);
        return settings;
    }

    /// <summary>One of the game's settings.</summary>
    /// <param name="otherwise">What the game takes where nothing is set.</param>
    public static int ReadNumber(string name, int otherwise) =>
        settings.Value.TryGetValue(name, out var number) ? int.Parse(number, CultureInfo.InvariantCulture) : otherwise;
}
