namespace Ostrelle.Game;

/// <summary>Names of preferences that several subsystems share, and of scenes and assets by tag.</summary>
public sealed class GameConfig : DataAsset
{
    public const string Mask = "DebugMask";
    public const string LogPriority = "LogPriority";
    public const string ProfileKey = "playerData.json";
    public const string Guestkey = "UNIQUE_ID";
    public const string GuestCreatedkey = "GuestAccCrtd";
    public const string FBLinked = "FB_Linked";
    public const string LocalTimeKey = "UseLocalTime";
    public const string FriendNotificationKey = "ShowFriendNotification";
    public const string SentChallengesKey = "SentChallenges";
    public const string OneSignaluserID = "OneSignalID";

    private static GameConfig mInstance;

    public SceneNames[] _Scenes = [];
    public AssetNames[] _Assets = [];

    public static GameConfig pInstance => mInstance ? mInstance : mInstance = ResourceManager.LoadFromResources<GameConfig>(nameof(GameConfig));

    private static string Refuse(string reason)
    {
        ZVDebug.LogError(reason);
        return null;
    }

    public class SceneNames
    {
        public string _Tag;
        public string _Default;
        public string _Mobile;
    }

    public class AssetNames
    {
        public string _Tag;
        public string _Default;
        public string _Mobile;
    }
}
