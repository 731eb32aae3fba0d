using System.Text.Json.Serialization;

namespace Ostrelle.Game;

/// <summary>A set of clothes, at most one article of a kind. Where it has none, what is worn stays.</summary>
public sealed class OutfitData
{
    public string name = "";

    /// <summary>Also the name of its flag.</summary>
    public string ID = "";
    public bool locked = true;
    public int _Cost;
    public CurrencyType pCurrencyType;
    public Shirt shirt;
    public Shorts shorts;
    public Socks socks;
    public Shoes shoes;
    public Hair hair;
    public Skin skin;
    public BallStyle Ball;
    public Face Face;
    public bool isSale;

    /// <summary>Shown in the locker room.</summary>
    public bool isActive = true;
    [JsonIgnore] public int _purchaseCount;
    [JsonIgnore] public bool _isOwned;

    public string Info => shirt ? Localization.Get(shirt.info) : "";

    /// <summary>As of the last <see cref="Initialise"/>.</summary>
    public bool isOwned => _isOwned;

    /// <summary>What can be owned of it: the face is nobody's property.</summary>
    [JsonIgnore] public IEnumerable<AbstractArticle> Parts => Present(shirt, shorts, socks, shoes, hair, skin, Ball);

    /// <summary>What somebody wears.</summary>
    /// <param name="worn">Tells the id of the article of each kind; none of what isn't known.</param>
    public static OutfitData Of(string player, Func<ArticleType, string> worn)
    {
        return new OutfitData
        {
            ID = player, shirt = Find<Shirt>(ArticleType.shirt), shorts = Find<Shorts>(ArticleType.shorts), socks = Find<Socks>(ArticleType.socks), shoes = Find<Shoes>(ArticleType.shoes),
            hair = Find<Hair>(ArticleType.hair), skin = Find<Skin>(ArticleType.skin), Ball = Find<BallStyle>(ArticleType.ball), Face = Find<Face>(ArticleType.face),
        };

        T Find<T>(ArticleType type) where T : AbstractArticle => CatalogueManager.GetArticleByID(type, worn(type)) as T;
    }

    /// <summary>Two players in the same shirt can't be told apart: this one then comes in another kit, always in the same one.</summary>
    public OutfitData DifferFrom(string otherShirt)
    {
        if (!shirt || shirt.ID != otherShirt) return this;
        shirt = (Shirt)CatalogueManager.GetArticleList(ArticleType.shirt).Find(other => other.isShippedWithApp && other.ID != otherShirt) ?? shirt;
        shorts = CatalogueManager.GetArticleByID(ArticleType.shorts, shirt.ID.Replace("Shirt", "Shorts")) as Shorts;
        socks = CatalogueManager.GetArticleByID(ArticleType.socks, shirt.ID.Replace("Shirt", "Socks")) as Socks;
        return this;
    }

    /// <summary>Finds out whether the player owns all of it. The price stays: another one may play next, who doesn't.</summary>
    public void Initialise() => _isOwned = Parts.All(static part => PlayerIOManager.UserData.IsItemOwned(part.ID));

    /// <param name="updateJerseyText">Prints the player's name and number onto the new shirt.</param>
    public void WearOutfit(Mannequin mannequin, bool updateJerseyText)
    {
        foreach (var part in Present(shirt, shorts, socks, shoes, hair, skin, Ball, Face)) mannequin[part.type] = part;
        if (updateJerseyText && shirt) JerseyManager.SetJerseyTexture(shirt);
    }

    /// <summary>Leaves the print on the jersey as it is.</summary>
    public void WearOutfit(Mannequin mannequin, string jerseyName, string jerseyNumber, CustomJerseyColor color) => WearOutfit(mannequin, updateJerseyText: false);

    /// <summary>Shirts and faces may differ.</summary>
    public bool IsWearingOutfit(Mannequin mannequin) =>
        Present(shorts, socks, shoes, hair, skin, Ball).All(part => mannequin[part.type]?.ID == part.ID);

    public bool HasEquiptedOutfit(Mannequin mannequin) => IsWearingOutfit(mannequin) && isOwned;

    public string[] GetOutfitIds() => [.. Parts.Select(static part => part.ID)];

    public override string ToString() =>
        $"ID: {ID}, Name: {name}, IsLocked: {locked}, IsActive {isActive}, IsSale: {isSale} IsOwned: {_isOwned}, Cost: {_Cost}, Currency: {pCurrencyType}";

    private static IEnumerable<AbstractArticle> Present(params AbstractArticle[] parts) => parts.Where(static part => part && part.ID.Length > 0);
}
