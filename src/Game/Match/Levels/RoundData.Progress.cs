namespace Ostrelle.Game;

/// <summary>What has happened in the round so far.</summary>
public sealed partial class RoundData
{
    /// <summary>More than this share of everything asked for counts as nearly done.</summary>
    private const float NearlyDone = 0.75f;

    private static readonly MatchScoreRecord notPlayed = new();

    /// <summary>The match in which the round is played, or was played last. Its shots are the round's.</summary>
    [Runtime] public MatchScoreRecord Played { get; set; } = notPlayed;

    public List<ScenarioData> pSuccessfulScenarios { get; } = [];

    public List<ScenarioData> pFailedScenarios { get; } = [];

    /// <summary>Shots that retakes have taken away.</summary>
    public List<ScenarioScoreRecord> mMulliganScenarios => Played.mulligans;

    public List<ScenarioScoreRecord> pScenarioScores => Played.scenarioScores;

    public void AddScenario(ScenarioData inData, bool inGoal) => (inGoal ? pSuccessfulScenarios : pFailedScenarios).Add(inData);

    public int GetMulliganRecordCount() => mMulliganScenarios.Count;

    /// <summary>A shot of the present play has been taken to its end, even if it was taken back then.</summary>
    public bool HasShots => pScenarioScores.Count + mMulliganScenarios.Count > 0;

    public void Clear() => Played = notPlayed;

    public int GetRoundGoals() => pScenarioScores.Count(static shot => shot.Goal);

    public int GetRoundScore() => pScenarioScores.Sum(static shot => shot.score);

    public Dictionary<PowerupType, int> GetRoundPowerUpsUsed()
    {
        var used = pScenarioScores.SelectMany(static shot => shot.powerupsUsed).CountBy(static type => type).ToDictionary();
        if (mMulliganScenarios.Count > 0) used[PowerupType.Retake] = used.GetValueOrDefault(PowerupType.Retake) + mMulliganScenarios.Count;
        return used;
    }

    public bool IsRoundCompleted() => Targets.TrueForAll(static target => target.IsReached);

    /// <summary>Something that hangs in the air is still to be hit: the player aims there, wherever that is.</summary>
    public bool LacksItems => Targets.Exists(static target => target is ItemTarget { IsReached: false });

    /// <summary>Whether all that is still missing hangs in the air: a goal alone brings the player no further.</summary>
    public bool AsksOnlyForItems() => LacksItems && Targets.TrueForAll(static target => target is ItemTarget || target.IsReached);

    /// <summary>Whether the player was close when he failed.</summary>
    public bool GetLevelProgression() => Targets.TrueForAll(static target => (float)target.Reached / target.Asked > NearlyDone);

    /// <summary>Whether so many more kicks are enough if all of them go well.</summary>
    public bool CanBeWonWith(int kicks) => Targets.TrueForAll(target => target.Left <= target.CountBest(kicks));
}
