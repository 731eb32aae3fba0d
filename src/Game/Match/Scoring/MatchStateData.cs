namespace Ostrelle.Game;

/// <summary>How the running match stands. Each match has its own.</summary>
public sealed class MatchStateData
{
    /// <summary>A goal, a miss or a retake has been recorded.</summary>
    public readonly Signal<MatchChangeType> OnChange = new();

    public MatchScoreRecord matchScoreRecord;

    /// <summary>Seconds left in a blitz; -1 before it has begun.</summary>
    public float timeRemaining = -1;

    /// <summary>Whether a shot may be taken again now.</summary>
    public bool canMulligan = true;

    private int _currentScenario;

    public MatchStateData(MatchData.Type matchType)
    {
        matchScoreRecord = new() { matchType = matchType, matchID = StageManager.currentMatch, stage = StageManager.currentStage };
        if (StageManager.pCurrentRound == 0 && QuestManager.Instance) QuestManager.Instance.ResetRoundScenarios();
    }

    /// <summary>The present shot, counted from 0.</summary>
    public int currentScenario
    {
        get => _currentScenario;
        set => _currentScenario = Math.Max(-1, value);
    }

    public int goals => matchScoreRecord.Goals;

    public int misses => matchScoreRecord.Misses;

    /// <summary>The goals since the last miss.</summary>
    public int goalStreak
    {
        get
        {
            var shots = matchScoreRecord.scenarioScores;
            return shots.Count - 1 - shots.FindLastIndex(static shot => shot.miss);
        }
    }

    /// <summary>Seconds.</summary>
    public static float MaxBlitzTime => GameDataConfig.GetFloat("TournamentTime", 120);

    /// <summary>The shots of the match, or of the career level's present round.</summary>
    public int ScenariosPerMatch => MatchMode.Current.CountShots(StageManager.GetMatch(matchScoreRecord.matchID));

    /// <summary>The shots being played, or none.</summary>
    public List<ScenarioData> GetScenarios() => MatchMode.Current.ListShots(StageManager.GetMatch());

    /// <summary>0 before the first shot.</summary>
    public int GetLastShotScore() => matchScoreRecord.scenarioScores is [.., var last] ? last.score : 0;

    /// <param name="zone">The goal's, counted from 1.</param>
    /// <param name="relBallPos">Where the ball went in, seen from the middle of the goal line.</param>
    public void GoalKickResult(int zone, float multiplier = 1, Vector2 relBallPos = default, int bonus = 0)
    {
        var shot = new ScenarioScoreRecord(zone, multiplier, bonus) { relBallPosition = relBallPos };
        Record(shot);
        Data.Persistent.score += shot.score;
        TriggerOnChange(MatchChangeType.Goal);
    }

    public void MissedKickResult()
    {
        Record(new() { miss = true });
        TriggerOnChange(MatchChangeType.Miss);
    }

    /// <summary>Takes a shot back: before the kick the one before it, after the kick this one.</summary>
    /// <param name="isOver">The shot has been recorded already.</param>
    public void DoMulligan(bool kicked, bool isOver)
    {
        if (kicked && !isOver) matchScoreRecord.RecordMulligan(Sign(new() { miss = true }));
        else
        {
            if (!kicked) currentScenario--;
            matchScoreRecord.Mulligan(currentScenario);
        }
        matchScoreRecord.powerupsUsed.Clear();
        canMulligan = false;
        TriggerOnChange(MatchChangeType.Mulligan);
    }

    /// <summary>More kicks or time have been bought: the shot before them stands.</summary>
    public void UndoMulligan() => canMulligan = false;

    public void TriggerOnChange(MatchChangeType type) => OnChange.Raise(type);

    private void Record(ScenarioScoreRecord shot)
    {
        shot = Sign(shot);
        matchScoreRecord.scenarioScores.Add(shot);
        QuestManager.CurrentRound?.AddScenario(StageManager.Instance ? StageManager.Instance.GetScenarioData() : null, shot.Goal);
        matchScoreRecord.powerupsUsed.Clear();
        ScenarioScoreRecord.OnScoreRecorded.Raise(shot);
    }

    /// <summary>Which shot it was, and with what.</summary>
    private ScenarioScoreRecord Sign(ScenarioScoreRecord shot) => shot with { scenarioID = currentScenario, powerupsUsed = [.. matchScoreRecord.powerupsUsed] };
}
