using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>The version that is published for a platform.</summary>
public class VersionUpdateInfo
{
    public Platform Name;
    public string Version;
    public string ChangeLog;
    [XmlElement("AppUpdateURL")] public string UpdateURL;

    /// <summary>Set when the player may not go on with the old version.</summary>
    [XmlIgnore] public bool ForceUpdate;

    /// <summary>The one for this device, if the configuration names any.</summary>
    public static VersionUpdateInfo Published =>
        ProductConfig.pInstance?.PlatformVersions?.Find(static info => info.Name == PlatformUtilities.GetCurrentPlatform());

    public bool HasStore => Store.Length > 0;

    /// <summary>Where it is to be had; the game's own page if no other one is known.</summary>
    private string Store => string.IsNullOrEmpty(UpdateURL) ? GameDataConfig.WebSite : UpdateURL;

    public void OpenStore() => Application.OpenPage(Store);
}
