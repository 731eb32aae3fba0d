using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>The data file "MoreGames.xml": other games by the same makers, for each platform.</summary>
[XmlRoot("MoreGames")]
public sealed class MoreGamesData
{
    public List<MoreGamesItem> info = [];
}

/// <summary>The games for one platform, and when they are shown.</summary>
public sealed class MoreGamesItem
{
    public Platform Platform;
    [XmlElement("Games")] public List<MoreGames> MoreGames = [];

    /// <summary>The panel comes by itself at every n-th launch; 0 for never.</summary>
    public int LaunchSessionsToShowMoreGames;

    /// <summary>And whenever the player has come back to the game so often.</summary>
    public int ShowMoreGamesAfterSession;
    public bool ShowIconOnMap;
    public bool ShowOnLaunch;

    /// <summary>Without this the panel never comes by itself.</summary>
    public bool ShowFullScreen;
}

/// <summary>One of the games.</summary>
public sealed class MoreGames
{
    public string Name = "";

    /// <summary>The address of its picture.</summary>
    public string AssetURL = "";
    public string IconPath = "";

    /// <summary>The name by which the system knows the game, once it is installed.</summary>
    public string BundleIdentifier = "";
    public string StoreLink = "";
    public string Description = "";
    public bool ShowGame;
}
