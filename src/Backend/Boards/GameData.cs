using System.Xml.Linq;

namespace Ostrelle.Backend.Boards;

/// <summary>The game's own data that the service goes by. The build puts it into this assembly.</summary>
internal static class GameData
{
    public static XDocument Read(string name)
    {
        using var data = typeof(GameData).Assembly.GetManifestResourceStream(name)!;
        return XDocument.Load(data);
    }
}
