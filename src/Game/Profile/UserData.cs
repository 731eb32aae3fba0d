using System.Text.Json.Serialization;

namespace Ostrelle.Game;

/// <summary>
/// The player's profile. Its public fields are the stored record, in this order and by these names: other versions and
/// the web service read them.
/// </summary>
public sealed partial class UserData
{
    public const string HARDCURRENCY_ID = "HardCurrency";
    public const string SOFTCURRENCY_ID = "SoftCurrency";
    public const string PLAYERS_FIRST_WIN = "PlayersFirstWin";
    public const string RAINBOW_TEXT_KEY = "RainbowText";

    public int HardCurrency;
    public int SoftCurrency;
    public int TotalTournamentsWon;
    public int TotalOnevsXWon;
    public int TotalPWFWon;
    public int TotalSCWinningsMM;
    public int TotalSCWinningsFM;
    public int PWFWinStreak;
    public int VsGlobalWinStreak;
    public int TournamentWinStreak;
    public int TotalSCWinningsMisc;
    public int TotalMedals;
    public int CurrentMedals;
    public int TotalWinningsLB;

    /// <summary>The <see cref="LeagueWeek"/> in which they were won; 0 for a player who has just begun.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingDefault)] public int WinningsWeek;

    public string Zone = "Beginner";
    public int Score;
    public int TotalGoals;
    public int SessionCount;
    public int FBConnectShown;
    public bool FBConnectRewarded;
    public bool UseAvatarPic;
    public bool ServerOverride;
    public bool NotifyFriendOnline = true;
    public bool NotifyChallengeReceived = true;
    public bool NotifyGiftSent = true;
    public bool LocalNotificationsEnabled = true;
    public bool ThreeRoundUnlocked;
    public bool FourPlayersUnlocked;
    public bool VsGlobalToggleClicked;
    public bool TournamentToggleClicked;
    public string Language = "English";
    public string Country = "NoCountry";
    [JsonConverter(typeof(JsonNameConverter))] public string PlayerName = "Guest-1234";
    public string PlayerLastName = "";
    public string BuddyCode;
    public string UUID;
    public string FBID;
    public PlayerEnergyData energyData;
    public string LastCheckinTime;
    public DateTime LastSyncTime;
    public Dictionary<string, GameMode> _GameModeInfo = [];
    public List<MatchInfo> CareerProgress;
    public List<string> UnlockedGates;
    public List<string> tutorialHistory = [];
    public List<string> BlockedUsers;
    public Dictionary<string, object> CustomData = [];
    public Dictionary<string, object> JersyData;
    public Dictionary<string, string> CustomizationData;
    public Dictionary<string, string> PlayerOwnedItems = [];
    public Dictionary<string, int> MultiplayerAvgScore = [];
    public Dictionary<string, int> TotalMatchesPlayed = [];

    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public ZVPurchaseHistory PurchaseHistroy;

    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public StakeInDoubt StakeInDoubt;

    /// <summary>That of the match before, if nobody knew how it had ended when the next one began.</summary>
    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public StakeInDoubt EarlierStake;

    [JsonIgnore(Condition = JsonIgnoreCondition.WhenWritingNull)]
    public List<CardPrize> CardPrizes;

    private static UserData instance;

    /// <summary>The first profile that is made becomes the live one and gets an identity; others are records of other players.</summary>
    public UserData()
    {
        if (instance is not null) return;
        instance = this;
        PlayerName = Utilities.GetGuestName(useCached: true);
        UUID = Device.Id;
        BuddyCode = Utilities.GetUniqueKey(useCached: true);
        Country = ServerTime.pGuestData.userCountry;
        SoftCurrency = GameDataConfig.GetInt("InitialCash", 10);
        HardCurrency = GameDataConfig.GetInt("InitialGold", 10);
        LastCheckinTime = ServerTime.pCurrentTimeString;
    }

    /// <summary>The live profile, or none.</summary>
    public static UserData pInstance
    {
        get
        {
            if (instance is null) Log.Error("UserData Instance not ready");
            return instance;
        }
    }

    internal static bool IsReady => instance is not null;
}
