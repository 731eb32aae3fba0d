/*
 * Holds the texts sent as event names, value keys and funnel steps, and finds the number of a
 * step. Names are read through pInstance, which loads the asset on first use and falls back to the
 * texts written here. ZVAnalyticsManager formats a step, asks GetStepNumber for its place in the
 * funnel, and drops it unless the number is higher than the last one reported. A step therefore
 * counts only if its finished text stands letter for letter in the _Events of that funnel.
 */
namespace Ostrelle.Game;

/// <summary>
/// The names under which things are reported, so that nobody spells them. Those with places are formatted by the caller.
/// </summary>
public sealed class ZVAnalyticEventsData : DataAsset
{
    private static ZVAnalyticEventsData mInstance;

    /// <summary>The ways that most players go, step by step.</summary>
    public List<ZVAnalyticsFunnel> _Funnels = [];
    /// <summary>
    /// SendStep reports under this name. An entry of _Funnels must carry the same _FunnelName, or
    /// GetStepNumber gives 0 and the steps are dropped.
    /// </summary>
    public string _GameProgressFunnel = "game_progress";

    // The start
    public string _InitialLoading = "loading_start";
    /// <summary>
    /// The place in the funnel's list decides, not the place here: listed second, this is step 2,
    /// and once step 4 has been sent it is no longer reported.
    /// </summary>
    public string _ProductConfigReady = "product_config_ready";
    public string _ResourceManagerReady = "resource_manager_ready";
    public string _LoadingMainScene = "loading_main_scene";
    public string _InitialLoadingComplete = "loading_complete";

    // First lessons
    public string _TutorialStepStarted = "step_{0}";
    /// <summary>
    /// With 3 this becomes "step_3_completed", and that finished text, not the pattern, has to
    /// stand in the funnel.
    /// </summary>
    public string _TutorialStepCompleted = "step_{0}_completed";
    /// <summary>
    /// Takes two values in this order: 2 and 5 give "tutorial2_after_level5". With only one value
    /// string.Format throws.
    /// </summary>
    public string _MenuTutorial = "tutorial{0}_after_level{1}";

    // The first match
    public string _FirstMatchMaking = "first_match_making";
    public string _MatchMakingComplete = "match_making_complete";
    public string _MatchCutsceneStarts = "match_cutscene_starts";
    public string _MatchCutsceneCompletes = "match_cutscene_complete";
    public string _MatchStarts = "matchs_starts";
    /// <summary>
    /// 30 gives "match_30s_over"; the s belongs to the text, so the caller passes the bare number.
    /// </summary>
    public string _MatchTimerOver = "match_{0}s_over";
    public string _MatchResultCutscene = "match_result_cutscene";
    public string _MatchResultKitty = "match_result_kitty";

    // Screens and items
    public string _BagProgression = "bag_progression";
    public string _BagCollect = "bag_collect";
    public string _MainScreen = "main_screen";
    public string _BallTutorial = "ball_tip";
    public string _BallSelected = "ball_select";
    public string _BallUse = "ball_use";
    public string _BallBack = "ball_back";
    public string _Locker_Tip = "locker_tip";
    public string _Locker_Back = "locker_back";

    // Career levels, counted from 1
    public string _LevelStarted = "level{0}_started";
    /// <summary>
    /// The level comes first, then the tutorial: 4 and 1 give "level4_tutorial1".
    /// </summary>
    public string _LevelTutorial = "level{0}_tutorial{1}";
    public string _LevelTaskComplete = "level{0}_tasks_completed";
    public string _LevelMovesLeftAnim = "level{0}_moves_left_anim";
    public string _LevelComplete = "level{0}_complete";
    public string _EndLevelOpen = "level{0}_result_open";
    public string _EndLevelClose = "level{0}_result_close";
    public string _ClimaxComplete = "level{0}_climax_completed";
    public string _LevelCompletionReward = "level{0}_reward";
    public string _LevelClick = "level{0}_click";
    public string _LevelClickPlay = "level{0}_clickplay";
    public string _NextCityUnlocked = "level{0}_nextcity_unlocked";
    public string _NextCityLocked = "level{0}_nextcity_locked";

    // What is known about the player
    public string _CoinsAttribute = "coins";
    public string _CashAttribute = "cash";
    public string _MaxLevelAttribute = "maxLevel";
    public string _FacebookConnectedAttribute = "facebookConnected";

    // Levels: events, then what they tell
    public string _LevelStart = "levelStart";
    public string _LevelSuccess = "levelsuccess";
    public string _LevelFail = "levelfail";

    /// <summary>
    /// From here on come keys for the values of an event. SendCustomEvent writes clientVersion,
    /// uniqueID and uuid into the same dictionary, so a key with one of these texts would lose its
    /// value.
    /// </summary>
    public string _LevelIDKey = "levelId";
    public string _KicksLeftKey = "kicksLeft";
    public string _TimerLeftKey = "timeLeft";
    public string _KicksAddedKey = "kicksAdded";
    public string _TimerAddedKey = "timeAdded";
    public string _ExtraKicksKey = "extraKicksUsed";
    public string _ExtraTimeKey = "extraTimeUsed";
    public string _ExtraKicskAdKey = "extraKicksAd";
    public string _ExtraTimeAdKey = "extraTimeAd";
    public string _BoostersUsedKey = "boostersUsed";
    public string _BoosterTypeKey = "boostersType";
    public string _ScoreKey = "scoreNumber";
    public string _CoinsRewardKey = "lvlRewardCoins";
    public string _CashRewardKey = "lvlRewardCash";
    public string _BallCountsKey = "ballCounts";
    public string _KicksUsedKey = "kicksUsed";
    public string _TimeUsedKey = "timeUsed";
    public string _IsAlmostComplete = "isAlmostComplete";
    public string _FailReason = "failReason";
    public string _AttemptNumber = "attemptNumber";

    // Spending
    public string _BoosterUseEvent = "boosterUse";
    public string _BoosterID = "boosterId";
    public string _BoosterCost = "boosterCost";
    public string _BoosterCostType = "costType";
    public string _SoftPurchaseEvent = "softPurchase";

    // Playing with others: events, then what they tell
    public string _Matches_Played_Event = "matchesplayed";
    public string _MedalsEarned_Event = "medals_earned";
    /// <summary>
    /// The same text as _BagCollect, but a field of its own: changing one leaves the other as it
    /// is.
    /// </summary>
    public string _BagCollected_Event = "bag_collect";
    public string _FriendRequestViaBuddyCode_Event = "friends_request";
    public string _GamePlayedWithFriends_Event = "games_played_with_friends";

    public string _GameMode_Params = "game_mode";
    public string _GameType_Params = "game_type";
    public string _Tier_Selected_Params = "tier_selected";
    public string _AverageScore_Params = "average_score";
    public string _MaxScore_Params = "max_score";
    public string _Bot_Won_Params = "bot_won";
    public string _Cash_Reward_Params = "cash_reward";
    public string _PlayersType_Params = "players_type";
    public string _StageType_Params = "stage_type";
    public string _TotalCashBet_Params = "total_cash_bet";
    public string _BotsCount_Params = "bots_count";
    public string _MedalCount_Params = "medal_count";
    public string _Bag_Type_Params = "bag_type";
    public string _FriendRequestInvite_Params = "friend_request_invite";
    public string _FriensRequestAccepted_Params = "friend_request_accepted";
    public string _ChallengeFriendsStatus = "status";
    public string _ChallengeFriendsPlayerType = "player_type";
    public string _ChallengeFriendsLocationType = "location_type";

    public static ZVAnalyticEventsData pInstance
    {
        get
        {
            // Loading is tried only while mInstance tests as false, so after a successful load the
            // same object is handed out again.
            if (!mInstance) mInstance = ResourceManager.LoadFromResources<ZVAnalyticEventsData>("ZVAnalyticsEventsData");
            // Without the asset a new object is kept instead. The names above still work, but its
            // _Funnels is empty, so each step number is 0 and no funnel step is reported.
            return mInstance ? mInstance : mInstance = new ZVAnalyticEventsData();
        }
    }

    /// <summary>Which step of a funnel an event is, from 1; 0 for one that is none.</summary>
    public static int GetStepNumber(string funnelName, string eventName) =>
        (pInstance._Funnels?.Find(funnel => funnel._FunnelName == funnelName)?._Events.IndexOf(eventName) ?? -1) + 1;
}
