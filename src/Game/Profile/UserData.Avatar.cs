using System.Text.Json.Serialization;

namespace Ostrelle.Game;

/// <summary>The avatar's clothes, and the lists of the career that the profile carries for others.</summary>
public sealed partial class UserData
{
    public const string JERSY_NAME = "jersyName";
    public const string JERSY_NUMBER = "jersyNumber";
    public const string JERSY_COLOR = "color";
    public const string SKIN_KEY = "SkinKey";
    public const string HAIR_KEY = "HairKey";
    public const string SHIRT_KEY = "ShirtKey";
    public const string SHORTS_KEY = "ShortsKey";
    public const string SOCKS_KEY = "SocksKey";
    public const string SHOES_KEY = "ShoesKey";
    public const string BALL_KEY = "BallKey";
    public const string FACESTYLE_KEY = "FaceStyleKey";

    /// <summary>Raised with the kind and the id of an article that was put on.</summary>
    public static readonly Signal<ArticleType, string> OnPlayerCustomizationUpdate = new();

    [JsonIgnore]
    public List<string> pUnlockedGates
    {
        get => UnlockedGates ??= [];
        set => UnlockedGates = value;
    }

    [JsonIgnore]
    public List<MatchInfo> pCareerProgress
    {
        get => CareerProgress ??= [];
        set => CareerProgress = value;
    }

    /// <summary>How many levels of the career the player has won.</summary>
    internal int WonLevels => CareerProgress?.Count(static level => level?.matchBalls?.Contains(true) == true) ?? 0;

    /// <summary>Dresses the live profile in a random outfit of those that every new player may get.</summary>
    public static partial void CreateDefaultAvatarSet();

    /// <summary>Adds the articles that every player owns.</summary>
    private partial void TakeFreeArticles();

    public void SavePlayerCustomizationByType(ArticleType type, string id, bool save)
    {
        mIsDirty = true;
        Preferences.Set(PictureIsOld, 1);
        (CustomizationData ??= [])[SlotKey(type)] = id;
        if (save) Save();
        OnPlayerCustomizationUpdate.Raise(type, id);
    }

    /// <summary>The id of the article in a slot, or none.</summary>
    public string GetCustomizationName(string prefsKey) => CustomizationData?.GetValueOrDefault(prefsKey);

    public void SetJersyInfo(string jersyName, string jersyNumber, CustomJerseyColor color, Action<bool> statusCallback = null)
    {
        JersyData = new() { [JERSY_NAME] = jersyName, [JERSY_NUMBER] = jersyNumber, [JERSY_COLOR] = (int)color };
        Save();
        statusCallback?.Invoke(true);
    }

    public object GetJersyDataByKey(string key) => JersyData?.GetValueOrDefault(key);

    /// <summary>Where the profile keeps what is worn of a kind.</summary>
    public static string SlotKey(ArticleType type) => type switch
    {
        ArticleType.skin => SKIN_KEY,
        ArticleType.hair => HAIR_KEY,
        ArticleType.shirt => SHIRT_KEY,
        ArticleType.shorts => SHORTS_KEY,
        ArticleType.socks => SOCKS_KEY,
        ArticleType.shoes => SHOES_KEY,
        ArticleType.ball => BALL_KEY,
        ArticleType.face => FACESTYLE_KEY,
        _ => "",
    };
}
