using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>Whether a round ends with its shots or with its time.</summary>
public enum Quest_Type
{
    NONE, SHOOT, TIMER,
}

/// <summary>The targets of a round; 0 asks for nothing.</summary>
public sealed class QuestSagaRoundData
{
    [XmlElement("QuestType")] public Quest_Type _Type;
    [XmlElement("NumberOfShots")] public int _NumberOfShots;

    /// <summary>Seconds.</summary>
    [XmlElement("Timer")] public float _Timer;

    [XmlElement("Goals")] public int _Goals;
    [XmlElement("Score")] public int _Score;
    [XmlElement("CollectStarsCount")] public int _CollectStarsCount;
    [XmlElement("QuestCollectData")] public List<QuestCollectData> _CollectData = [];
    [XmlElement("BonusCollectData")] public BonusCollectData _BonusData;

    /// <summary>The career map shows a gift box at the level.</summary>
    [XmlElement("ShowGift")] public bool _ShowGift;
    [XmlElement("GiftRewards")] public List<CollectibleRewards> _GiftBoxData = [];
}

/// <summary>So many items of a kind are to be hit.</summary>
public sealed class QuestCollectData
{
    [XmlElement("CollectibleType")] public CollectibleType _Type;
    [XmlElement("CollectCount")] public int _CollectCount;

    private int mCollectCount;

    public void Reset() => mCollectCount = 0;

    public void OnCollect(int inCount) => mCollectCount += inCount;

    public int GetCollectCount() => mCollectCount;
}
