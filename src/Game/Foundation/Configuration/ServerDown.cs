using System.Globalization;
using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>The notice that the service is down, or will be.</summary>
public class ServerDown
{
    public const string SERVER_DOWN_TIME_FORMAT = "MM/dd/yyyy hh:mm tt";

    /// <summary>The preference with the announcement that was shown, and how often.</summary>
    public const string SERVER_DOWN = "server_down";

    public bool Down;
    [XmlElement] public List<ServerDownMessage> Message;
    public ServerDownScheduled Scheduled;

    /// <summary>None unless a server has one.</summary>
    public static ServerDown pInstance { get; private set; }

    /// <summary>The server has been asked.</summary>
    public static bool pIsReady { get; private set; }

    /// <summary>A game that brings all its data has no content server: there the web service hands the notice out.</summary>
    private static string Server => UiPrefetchManager.CanPrefetch() ? PlatformUtilities.GetCDNRoot()
        : PlatformUtilities.IsLocalBuild() && ConnectivityMonitor.pIsInternetAvailable ? ProductConfig.ServiceAddress : "";

    public static void Init()
    {
        if (Server is { Length: > 0 } server) ResourceManager.LoadRaw<string>($"{server}/{ProductSettings.pInstance._AppName}/ServerDown.xml", OnLoaded);
        else pIsReady = true;
    }

    public ServerDownMessage GetMessage() => ServerDownMessage.Choose(Message);

    internal static bool TryParse(string text, out DateTime moment) => DateTime.TryParseExact(
        text?.Trim(), SERVER_DOWN_TIME_FORMAT, CultureInfo.InvariantCulture, DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out moment);

    internal static void Use(ServerDown notice) => (pInstance, pIsReady) = (notice, true);

    private static void OnLoaded(string notice) => Use(notice is null ? null : Utilities.DeserializeFromXml<ServerDown>(notice));
}
