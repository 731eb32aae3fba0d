namespace Ostrelle.Game;

/// <summary>What the player has saved, and what he only tries on.</summary>
public sealed partial class Mannequin
{
    /// <summary>By kind: what he has on isn't saved. A face has no such mark.</summary>
    private readonly bool[] tried = new bool[(int)ArticleType.face];

    [Runtime] public bool pSkinDirty { get => IsDirty(ArticleType.skin); set => SetDirty(value, ArticleType.skin); }
    [Runtime] public bool pHairDirty { get => IsDirty(ArticleType.hair); set => SetDirty(value, ArticleType.hair); }
    [Runtime] public bool pShirtDirty { get => IsDirty(ArticleType.shirt); set => SetDirty(value, ArticleType.shirt); }
    [Runtime] public bool pShortsDirty { get => IsDirty(ArticleType.shorts); set => SetDirty(value, ArticleType.shorts); }
    [Runtime] public bool pSocksDirty { get => IsDirty(ArticleType.socks); set => SetDirty(value, ArticleType.socks); }
    [Runtime] public bool pShoesDirty { get => IsDirty(ArticleType.shoes); set => SetDirty(value, ArticleType.shoes); }
    [Runtime] public bool pBallDirty { get => IsDirty(ArticleType.ball); set => SetDirty(value, ArticleType.ball); }

    /// <summary>Whether an article of this kind is only being tried on, until <see cref="RestoreOldParts"/>.</summary>
    public bool IsDirty(ArticleType kind) => (int)kind < tried.Length && tried[(int)kind];

    public void SetDirty(bool status, ArticleType kind)
    {
        if ((int)kind < tried.Length) tried[(int)kind] = status;
    }

    public void SetDirty(bool status) => Array.Fill(tried, status);

    /// <summary>The player's choice, with the defaults for the rest.</summary>
    public OutfitData GetOutfitData() => new()
    {
        hair = Saved(ArticleType.hair) as Hair,
        skin = Saved(ArticleType.skin) as Skin,
        shirt = Saved(ArticleType.shirt) as Shirt,
        shorts = Saved(ArticleType.shorts) as Shorts,
        socks = Saved(ArticleType.socks) as Socks,
        shoes = Saved(ArticleType.shoes) as Shoes,
        Ball = Saved(ArticleType.ball) as BallStyle,
        Face = Saved(ArticleType.face) as Face,
    };

    /// <summary>Puts on what the player has chosen to wear.</summary>
    public void LoadOutfitDataFromDatabase()
    {
        var outfit = GetOutfitData();
        outfit.WearOutfit(this, "", "", CustomJerseyColor.BLACK);
        if (UserData.IsReady)
        {
            var saved = new PlayerIODatabase();
            JerseyManager.SetJerseyTextureWithData(
                outfit.shirt, saved.GetJersyName(), saved.GetJersyNumber(), (CustomJerseyColor)saved.GetJersyColor(), JerseyDelay);
        }
        OnLoadingPlayerOutfitFromDatabase.Raise();
    }

    /// <summary>Puts back what the player has saved wherever something was only tried on.</summary>
    public void RestoreOldParts()
    {
        for (var kind = (ArticleType)0; (int)kind < tried.Length; kind++)
            if (IsDirty(kind)) this[kind] = Saved(kind);
        SetDirty(false);
    }

    /// <summary>The usual one where the catalogue doesn't know what was saved: he must not keep on what he only tried.</summary>
    private static AbstractArticle Saved(ArticleType type) =>
        CatalogueManager.GetArticleByID(type, UserData.IsReady ? PlayerIOManager.UserData.GetCustomizationName(UserData.SlotKey(type)) : "")
        ?? CatalogueManager.GetDefaultArticleByType(type);
}
