using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>"StageUnlockData.xml": what the gates of the cities ask for.</summary>
[XmlRoot("StageDataBase")]
public sealed class StageDatabase
{
    [XmlElement("StageData")] public List<StageData> StageDataList = [];

    /// <summary>By the name of the city, in its exact spelling.</summary>
    public StageData GetStageDataFromID(string id) => StageDataList.Find(city => city.stage.ToString() == id);

    public StageData GetStageDataFromStage(Stage inStage) => StageDataList.Find(city => city.stage == inStage);

    /// <summary>Empty for a city without a gate.</summary>
    public string GetDisaplayName(Stage inStage) => GetStageDataFromStage(inStage)?._DisplayName ?? "";
}

/// <summary>The gate into one city.</summary>
public sealed class StageData
{
    [XmlElement("Stage")] public Stage stage;
    [XmlElement("DisplayName")] public string _DisplayName = "";

    /// <summary>Balls that the player must have earned in the whole career.</summary>
    public int RequiredBalls;

    [XmlElement("SoftCost")] public int softCost;

    /// <summary>What it costs to go through without enough balls.</summary>
    [XmlElement("HardCost")] public int hardCost;

    /// <summary>A picture of the city; empty for none.</summary>
    [XmlElement("AssetPath")] public string _AssetPath = "";

    [XmlElement("NextStage")] public Stage _NextStage;
}
