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

    /// <summary>Leads to where it is to be had; the game's own page does where no other one is known.</summary>
    public void OpenStore() => Application.OpenPage(string.IsNullOrEmpty(UpdateURL) ? GameDataConfig.WebSite : UpdateURL);
}
