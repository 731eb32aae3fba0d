namespace Ostrelle.Game;

/// <summary>The shots of a match, and its score.</summary>
public sealed class MatchScoreRecord
{
    public const float MATCH_BASE_SCORE = 0;
    public const float MATCH_BONUS_MULTIPLIER = 1.5f;

    /// <summary>The shots that count, with room for those of nearly any match.</summary>
    public List<ScenarioScoreRecord> scenarioScores = new(32);

    /// <summary>The shots that retakes have taken away.</summary>
    public List<ScenarioScoreRecord> mulligans = [];

    /// <summary>What was activated in the shot under way.</summary>
    public List<PowerupType> powerupsUsed = [];

    public MatchData.Type matchType;
    public int matchID;
    public Stage stage;
    public int? _score;

    public int Goals => scenarioScores.Count(static shot => shot.Goal);

    public int Misses => scenarioScores.Count(static shot => shot.miss);

    public int Score
    {
        get
        {
            var score = MatchMode.Current.CountScore(this);
            _score = score;
            return score;
        }
    }

    /// <summary>Takes the last record of a shot out of the count.</summary>
    public void Mulligan(int scenarioID)
    {
        var index = scenarioScores.FindLastIndex(shot => shot.scenarioID == scenarioID);
        if (index < 0)
        {
            ZVDebug.LogError("Tried to mulligan, but couldn't find the score record to mulligan away");
            return;
        }
        var shot = scenarioScores[index];
        scenarioScores.RemoveAt(index);
        RecordMulligan(shot);
    }

    public void RecordMulligan(ScenarioScoreRecord ssr) => mulligans.Add(ssr);
}
