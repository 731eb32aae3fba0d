namespace Ostrelle.Game;

/// <summary>Makes up blitz matches on the device and keeps the best score.</summary>
public sealed class OfflineBlitzServer
{
    public const string BLITZ_SCORE_KEY = "BlitzBestScore";

    private const string RecordKey = "BlitzRecord";

    private const int ShotsPerBlitz = 60;

    /// <summary>The first levels of the first city teach; who has come here knows that.</summary>
    private const int Lessons = 10;

    /// <summary>The player's best score of all time.</summary>
    public static int Record => Math.Max(UserData.GetInt(RecordKey), UserData.GetInt(BLITZ_SCORE_KEY));

    /// <summary>The present blitz, and the day on which it was made, counted from 1970.</summary>
    public BlitzStruct currentBlitz { get; private set; }

    public void GetBlitzdData(Action<BlitzData> blitzCallback)
    {
        currentBlitz = CreateRandomBlitzMatch();
        blitzCallback(new BlitzData { randomBlitz = currentBlitz.blitzData });
    }

    /// <summary>A new mix begins without a best score of its own.</summary>
    public BlitzStruct CreateRandomBlitzMatch()
    {
        var stage = Chance.Inclusive((int)Stage.Street, (int)Stage.Indoor);
        var shots = ListShots(stage);
        var blitz = new RandomBlitz { stage = stage };
        while (shots.Count > 0 && blitz.randomScenarios.Count < ShotsPerBlitz)
        {
            var drawn = Chance.Range(0, shots.Count - 1);
            blitz.randomScenarios.Add(shots[drawn]);
            shots.RemoveAt(drawn);
        }
        UserData.AddData(RecordKey, Record);
        UserData.AddData(BLITZ_SCORE_KEY, 0);
        return new((int)(Clock.UtcNow - DateTime.UnixEpoch).TotalDays, blitz);
    }

    public List<PostBlitzUserData> MatchFinish(MatchScoreRecord record)
    {
        var isNewBest = record.Score > Record;
        var result = new PostBlitzUserData { username = "Player name", rank = 1, score = SaveBestScore(record.Score), isNewBest = isNewBest };
        return [result, result, result];
    }

    /// <summary>The best score of this blitz, with the new one.</summary>
    public int SaveBestScore(int newScore)
    {
        var best = UserData.GetInt(BLITZ_SCORE_KEY);
        if (newScore <= best) return best;
        UserData.AddData(BLITZ_SCORE_KEY, newScore);
        return newScore;
    }

    private static List<RandomScenarioData> ListShots(int stage)
    {
        var (levels, shots) = (StageManager.GetMatches((Stage)stage) ?? [], new List<RandomScenarioData>());
        for (var i = stage == (int)Stage.Street ? Lessons : 0; i < levels.Length; i++)
        {
            if (!levels[i] || !levels[i]._QuestData || levels[i]._QuestData._RoundData is not [var round, ..]) continue;
            for (var j = 0; j < round._Scenarios.Count; j++) shots.Add(new RandomScenarioData { match = i, scenario = j });
        }
        return shots;
    }

    public sealed record BlitzStruct(int startData, RandomBlitz blitzData);
}
