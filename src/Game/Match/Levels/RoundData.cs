namespace Ostrelle.Game;

/// <summary>One round of a career level: its shots, what it asks for, and how the player is doing in it.</summary>
public sealed partial class RoundData
{
    private static readonly QuestRoundData unbound = new();
    private static readonly QuestSagaRoundData nothingAsked = new();

    /// <summary>Left over when the round ended.</summary>
    public int _KicksLeft;
    public float _TimeLeft;

    /// <summary>Bought or won while it was played.</summary>
    public int _KicksAdded;
    public int _TimeAdded;

    public int _NumberOfAdsViewed;
    public int _CashCollected;
    public int _CoinsCollected;
    public int _ExtraKicksUsedCount;

    /// <summary>Why the player lost, for the reports.</summary>
    public string _FailReason = "";

    /// <summary>The shots that the round may use.</summary>
    public List<ScenarioData> _Scenarios = [];

    private QuestRoundData mRoundData = unbound;
    private QuestSagaRoundData listed;

    /// <summary>The shots of the present play of the round.</summary>
    [Runtime] public List<ScenarioData> pScenariosData { get; set; } = [];

    public int pCollecedtStarsCount { get; set; }

    /// <summary>Of the present shot.</summary>
    public int pCurrentCollectedStarsCount { get; set; }

    public Quest_Type Type => Asked._Type;

    public int NumberOfShots => Asked._NumberOfShots;

    /// <summary>Seconds.</summary>
    public float Timer => Asked._Timer;

    public int Goals => Asked._Goals;

    public int Score => Asked._Score;

    /// <summary>The points that win it, if the round asks for nothing else.</summary>
    public int _HighScore => Targets is [ScoreTarget only] ? only.Asked : 0;

    public int CollectStarsCount => Asked._CollectStarsCount;

    public List<QuestCollectData> CollectData => Asked._CollectData;

    /// <summary>All that it asks for. The clock looks at them in every frame.</summary>
    public List<RoundTarget> Targets
    {
        get
        {
            if (listed != Asked) (listed, field) = (Asked, RoundTarget.Of(this));
            return field;
        }
    }

    public BonusCollectData BonusCollectData => Asked._BonusData;

    public int OutOfKickShots => mRoundData._OutOfKickShots;

    /// <summary>Seconds.</summary>
    public int OutOfKickTime => mRoundData._OutOfKickTime;

    public int OutOfKickCost => mRoundData._OutOfKickCost;

    public RoundBasedEnergy EnergyData => mRoundData._EnergyData;

    /// <summary>What holds in the saga round in force; past the last one, that one.</summary>
    private QuestSagaRoundData Asked
    {
        get
        {
            var sets = mRoundData._SagaRound;
            return sets.Count == 0 ? nothingAsked : sets[Math.Clamp(StageManager.pCurrentSagaRound, 0, sets.Count - 1)];
        }
    }

    public void SetRoudData(QuestRoundData inData) => mRoundData = inData ?? unbound;
}
