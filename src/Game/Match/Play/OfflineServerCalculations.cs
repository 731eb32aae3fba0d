/*
 * Turns the score record of an ended career level into saved progress. MatchFinish asks the quest
 * manager whether the quest is met and how many balls it brought; only then does Keep merge the
 * result into the level's entry, add to the player's score, tell the boards, enter the event and
 * save. A lost level gives three zeros and leaves the progress as it was.
 */
namespace Ostrelle.Game;

/// <summary>Enters a career level that has ended into the player's progress.</summary>
public static partial class OfflineServerCalculations
{
    private const string EventKey = "EneterInEvent";
    private const string EventNoticeKey = "EventsLocalNotifSet";
    private const int Balls = 3;

    /// <returns>1 for each ball that was earned.</returns>
    public static byte[] MatchFinish(MatchScoreRecord record)
    {
        var balls = new byte[Balls];
        if (QuestManager.Instance.GetCurrentQuestStatus())
        {
            var earned = QuestManager.Instance.GetBallsOnLevelComplete();
            // Balls fill from the left: two earned give 1, 1, 0.
            for (var i = 0; i < Balls; i++) balls[i] = (byte)(earned > i ? 1 : 0);
            Keep(record, balls);
        }
        return balls;
    }

    /// <summary>Balls and the best score stay, whatever later tries bring.</summary>
    private static void Keep(MatchScoreRecord record, byte[] balls)
    {
        var profile = PlayerIOManager.UserData;
        var progress = profile.pCareerProgress;
        // Both are read before the list grows and the balls are merged; afterwards no level would
        // count as new.
        var (isNew, hadAllBalls) = (record.matchID >= progress.Count, StageManager.Instance.HasAllBalls);
        while (progress.Count <= record.matchID) progress.Add(new MatchInfo());
        var level = progress[record.matchID] ??= new MatchInfo();
        (level.matchID, level.stageID, level.index) = (record.matchID, (int)record.stage, StageManager.currentMatch);
        level.matchBalls ??= new bool[Balls];
        // A ball once earned is kept: 1, 1, 0 before and 1, 0, 0 now leave 1, 1, 0.
        for (var i = 0; i < Balls; i++) level.matchBalls[i] |= balls[i] == 1;
        // A negative score counts as 0, since the cast could turn it into a huge one.
        var score = (uint)Math.Max(0, record.Score);
        if (level.highScore < score)
        {
            // Only the gain is added: 500 after a best of 300 brings 200.
            profile.AddScore((int)(score - level.highScore));
            level.highScore = score;
        }
        if ((isNew && record.matchID == StageManager.GetMatchesTillStage(record.stage) - 1) || (!hadAllBalls && StageManager.Instance.HasAllBalls)) CityVictory.Note();
        TellBoards(level);
        EnterEvent();
        // Saved last, so that the event's entries are stored along with the level.
        UserData.Save();
    }

    /// <summary>The player stands there among his friends.</summary>
    private static partial void TellBoards(MatchInfo level);

    /// <summary>The first level won takes the player into the week's event.</summary>
    private static void EnterEvent()
    {
        // Written only while the key is absent, so later wins don't move the time.
        if (UserData.GetString(EventKey) is null)
            UserData.AddData(EventKey, ServerTime.pCurrentTime.AddSeconds(ServerTime.pGuestData.weeklyLBReset).ToString());
        if (UserData.GetString(EventNoticeKey) is null && GameDataConfig.GetInt("EventNotificationTimer", 24) is > 0 and var hours)
            UserData.AddData(EventNoticeKey, ServerTime.pCurrentTime.AddHours(hours).ToString());
    }
}
