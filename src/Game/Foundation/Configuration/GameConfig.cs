/*
 * Keeps the shared preference names as constants and turns a scene's tag into a scene name by way
 * of a loaded data asset. The first use of pInstance loads that asset, and a static field holds it
 * for later calls. GetSceneName passes its failures to Refuse, which logs the reason and gives
 * null, so a caller has to be ready for null.
 */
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

    /// <summary>
    /// A load that brings nothing isn't remembered, so the next access tries again.
    /// </summary>
    public static GameConfig pInstance => mInstance ? mInstance : mInstance = ResourceManager.LoadFromResources<GameConfig>(nameof(GameConfig));

    /// <summary>The scene that stands for a tag: the name of the phones' edition, where it has one of its own.</summary>
    public string GetSceneName(string inTag)
    {
        if (string.IsNullOrEmpty(inTag)) return Refuse("Tag is null or empty. Returning null");
        if (_Scenes is not { Length: > 0 }) return Refuse("Scenes list is empty. Please populate the necessary data.");
        // The first entry that matches wins; a later one with the same tag is never reached.
        if (Array.Find(_Scenes, scene => Utilities.Equals(scene._Tag, inTag)) is not { } found) return Refuse("Could not find tag : " + inTag);
        // With _Default "Map", an empty _Mobile gives "Map", while "MapSmall" in _Mobile gives
        // "MapSmall".
        return string.IsNullOrEmpty(found._Mobile) ? found._Default : found._Mobile;
    }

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
