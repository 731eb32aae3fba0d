using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>Who may be told what players do. Vendors are known by number.</summary>
public enum AnalyticsProvider
{
    Provider0, Provider1, Provider2, Provider3, Provider4, Provider5,
}

/// <summary>The data file "AnalyticsData.xml".</summary>
[XmlRoot("AnalyticsData")]
public sealed class ZVAnalyticsData
{
    [XmlElement] public List<ZVAnalyticsProviderInfo> AnalyticsProviderInfo = [];
}

public sealed class ZVAnalyticsProviderInfo
{
    public AnalyticsProvider AnalyticsProvider;
    [XmlElement] public List<ZVAnalyticsProviderData> AnalyticsProviderData = [];
    public bool Enabled;
}

/// <summary>A vendor's keys for one platform.</summary>
public sealed class ZVAnalyticsProviderData
{
    public Platform Platform;
    [XmlElement] public List<string> Keys = [];
}
