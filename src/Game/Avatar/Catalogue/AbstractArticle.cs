using System.Text.Json.Serialization;

namespace Ostrelle.Game;

/// <summary>Something that an avatar can wear, or the ball that he kicks.</summary>
public abstract class AbstractArticle
{
    /// <summary>The ends of the bars that the ball shop draws.</summary>
    public const float _MaxSpeedFactor = 28;
    public const float _MinSpeedFactor = 8;
    public const float _MaxCurlValue = 1.8f;
    public const float _MinCurlFactor = 0.3f;
    public const float _MaxAccValue = 10;

    /// <summary>A locked article gets no badge when it is new.</summary>
    public bool locked;

    /// <summary>Every player gets it.</summary>
    public bool storeLockOverride;

    /// <summary>Comes with an outfit only.</summary>
    public bool outfitItem;

    /// <summary>What is worn as long as the player has chosen nothing of this kind.</summary>
    public bool defaultItem;

    public bool purchaseable = true;
    public bool isSale;

    /// <summary>The model comes with the program instead of the bundle of its kind.</summary>
    public bool isShippedWithApp;

    /// <summary>What the player reads, in English; it is its own key for other languages.</summary>
    public string name = "";

    /// <summary>The key of a line about it.</summary>
    public string info = "";

    /// <summary>Also the name of its model and of its icon.</summary>
    public string ID = "";

    public int cost;
    public CurrencyType _CurrencyType = Money.Cash;

    /// <summary>"Common", "Rare" or "Premium".</summary>
    public string _RarityType = "Common";

    /// <summary>How many cards make this ball the player's.</summary>
    public int _RequiredCards;

    /// <summary>A face: the shapes that make its head, and how much of each, from 0 to 100.</summary>
    public List<string> _BlendNames = [];
    public List<float> _BlendWeights = [];

    /// <summary>How balls and shoes change a kick; the last one put on counts.</summary>
    public float _SpeedFactor = 20;
    public float _CurlAmount = 1.33f;

    /// <summary>Shown in the ball shop, and no more than that.</summary>
    public float _Accuracy;

    /// <summary>Kept with the record for whoever reads the catalogue; the game itself asks for none of these.</summary>
    [JsonIgnore] public AssetInfo asset;
    public bool _EnableAttributes;
    public bool _EnableAttributesForCatergory;
    public PowerupType associatedPowerup = PowerupType.Undefined;
    public float powerupChance;
    public float maxKickScreenAngle = 45;

    public abstract ArticleType type { get; }

    public static implicit operator bool(AbstractArticle article) => article is not null;

    public static T Create<T>(string itemName) where T : AbstractArticle, new() => new() { name = itemName };

    public override string ToString() => $"{type} : {name} : {ID}";
}
