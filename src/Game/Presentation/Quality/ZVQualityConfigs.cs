using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>Which level of quality a device begins with, and which a frame rate allows.</summary>
[XmlRoot("QualityConfigs")]
public sealed class ZVQualityConfigs
{
    /// <summary>Follows the frame rate.</summary>
    public bool AutoUpdate = true;

    /// <summary>Nothing depends on these two.</summary>
    public float MaximumFrameRate = 40;
    public float MinimumFrameRate = 15;

    /// <summary>Seconds between two changes, and before the first.</summary>
    public float DegradeTime = 10;
    public float UpgradeTime = 10;

    /// <summary>Over how many frames a rate is measured.</summary>
    public int UpdateInterval = 5;

    [XmlElement("QualityConfig")] public List<QualityConfig> _QualityConfig = [];

    /// <summary>The last one that a frame rate reaches counts.</summary>
    [XmlElement("GraphicsQualitySetting")] public List<GraphicsQualitySetting> _GraphicsQualitySetting = [];
}

/// <summary>A kind of device.</summary>
public sealed class QualityConfig
{
    /// <summary>In megabytes.</summary>
    public int MinSystemMemory = 768;
    public string Tag = "Mid";

    /// <summary>The name of one of the levels of <see cref="Quality"/>.</summary>
    public string QualitySetting = "Fastest";

    /// <summary>Also makes changes that hold up the picture for a moment.</summary>
    public bool ApplyExpensiveChanges;

    /// <summary>Models that are of this kind whatever their memory.</summary>
    public List<string> DeviceModel = [];
}

public sealed class GraphicsQualitySetting
{
    public int MinFPS = 30;
    public string QualitySetting = "Fastest";
}
