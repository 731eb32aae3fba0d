using System.Text.Json;

namespace Ostrelle.Game;

/// <summary>What the player's friends have reached in the career: how far each has come, and who leads on a level.</summary>
public static class LeaderboardManager
{
    /// <summary>Hears of a level's board, or none when nobody has played the level.</summary>
    public delegate void LeaderboardLoadDelegate(LeaderboardVO board);

    private static Dictionary<int, List<string>> mLevelLeaders;
    private static Dictionary<string, List<LBMatchInfo>> mLevelLeaderboard;

    /// <summary>Raised with each answer of the service that could be read.</summary>
    public static readonly Signal OnLevelLeaderbardLoaded = new();

    public static bool pIsReady => mLevelLeaders is not null && mLevelLeaderboard is not null;

    /// <summary>Asks the service about all friends and the player.</summary>
    public static void LoadLeaderboard() => WSFacebook.LevelLeaderboard(OnLevelLeaderboardEvent, Json.Write(FriendManager.GetGameFriendIDs(addSelf: true)), null);

    /// <summary>The board of a level, from what the service has told so far.</summary>
    public static void LoadLeaderboard(int levelIndex, LeaderboardLoadDelegate handler)
    {
        var leaders = (from friend in mLevelLeaderboard ?? []
                       let result = friend.Value?.Find(result => result.index == levelIndex)
                       where result is not null
                       orderby result.highScore descending
                       select MakeEntry(friend.Key, result)).ToList();
        handler(leaders.Count > 0 ? new LeaderboardVO { leaders = leaders } : null);
    }

    /// <summary>The friends who have come as far as this level and no further, or none.</summary>
    public static List<string> GetLeadersForLevel(int levelId) => mLevelLeaders?.GetValueOrDefault(levelId);

    /// <summary>Calls the listener at once, and again with the service's first answer if that is still to come.</summary>
    public static void RegisterOnLevelLeaderbardLoaded(Action listener)
    {
        if (listener is null) return;
        if (mLevelLeaderboard is null) OnLevelLeaderbardLoaded.Add(listener);
        listener();
    }

    public static void UnRegisterOnLevelLeaderbardLoaded(Action listener) => OnLevelLeaderbardLoaded.Remove(listener);

    /// <summary>Takes in what the player himself has just reached.</summary>
    public static void UpdateRecord(MatchInfo levelSave)
    {
        var player = UserData.GetPlayerID();
        if (mLevelLeaderboard is null || string.IsNullOrEmpty(player)) return;
        if (!mLevelLeaderboard.TryGetValue(player, out var results) || results is null) mLevelLeaderboard[player] = results = [];
        var result = results.Find(result => result.index == levelSave.index);
        if (result is null) results.Insert(Math.Min(levelSave.index, results.Count), result = new LBMatchInfo { index = levelSave.index });
        if (result.highScore >= levelSave.highScore) return;
        result.highScore = (int)levelSave.highScore;
        result.matchBalls = levelSave.matchBalls;
    }

    /// <summary>A line for each level at which friends stand, for the developers' console.</summary>
    public static string DumpLevelLeaders() => string.Concat((mLevelLeaders ?? []).Select(static level =>
        $"({level.Key}) : {string.Concat(level.Value.Select(static id => $"{FacebookManager.GetFBNameByID(id)}({id}), "))}\n"));

    private static void OnLevelLeaderboardEvent(WebServiceEvent inEvent, string inData, object inUserData)
    {
        if (inEvent == WebServiceEvent.ERROR)
        {
            mLevelLeaderboard = [];
            ZVDebug.LogError("OnLevelLeaderboardEvent : Failed to get Level Leaderboard");
            return;
        }
        try
        {
            mLevelLeaderboard = (from player in Json.Read<Dictionary<string, JsonElement>>(inData) ?? []
                                 let results = Json.Unquote(player.Value)
                                 where results.ValueKind == JsonValueKind.Array
                                 select (player.Key, Json.ReadList<LBMatchInfo>(results))).ToDictionary();
        }
        catch (JsonException e)
        {
            ZVDebug.LogError("Error: Failed to load leaderboard, Message : " + e.Message);
            return;
        }
        mLevelLeaders ??= FindLevelLeaders();
        OnLevelLeaderbardLoaded.Raise();
    }

    /// <summary>A friend stands at the level of his last result, which need not be the highest.</summary>
    private static Dictionary<int, List<string>> FindLevelLeaders() => FriendManager.GetGameFriendIDs(addSelf: false)
        .Where(static id => mLevelLeaderboard.GetValueOrDefault(id) is { Count: > 0 })
        .GroupBy(static id => mLevelLeaderboard[id][^1].index)
        .ToDictionary(static level => level.Key, static level => level.ToList());

    private static LeaderboardEntryVO MakeEntry(string id, LBMatchInfo result) => new()
    {
        facebookId = id,
        firstName = FriendManager.GetFriendByUUID(id) is { } friend ? friend.Name : Utilities.IsGuestUser(id) ? id : FacebookManager.GetFBNameByID(id)?.Split(' ')[0] ?? id,
        highScore = result.highScore,
        matchBalls = result.matchBalls,
        matchID = result.matchID,
        stageID = result.stageID,
        index = result.index,
    };
}
