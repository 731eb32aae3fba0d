namespace Ostrelle.Game;

/// <summary>What the player has saved, and what he only tries on.</summary>
public sealed partial class Mannequin
{
    /// <summary>What is only being tried on, until <see cref="RestoreOldParts"/>.</summary>
    [Runtime] public bool pShirtDirty, pShortsDirty, pSocksDirty, pShoesDirty, pHairDirty, pSkinDirty, pBallDirty;

    /// <summary>The player's choice, with the defaults for the rest.</summary>
    public OutfitData GetOutfitData() => new()
    {
        hair = Saved(ArticleType.hair, UserData.HAIR_KEY) as Hair,
        skin = Saved(ArticleType.skin, UserData.SKIN_KEY) as Skin,
        shirt = Saved(ArticleType.shirt, UserData.SHIRT_KEY) as Shirt,
        shorts = Saved(ArticleType.shorts, UserData.SHORTS_KEY) as Shorts,
        socks = Saved(ArticleType.socks, UserData.SOCKS_KEY) as Socks,
        shoes = Saved(ArticleType.shoes, UserData.SHOES_KEY) as Shoes,
        Ball = Saved(ArticleType.ball, UserData.BALL_KEY) as BallStyle,
        Face = Saved(ArticleType.face, UserData.FACESTYLE_KEY) as Face,
    };

    /// <summary>Puts on what the player has chosen to wear.</summary>
    public void LoadOutfitDataFromDatabase()
    {
        var outfit = GetOutfitData();
        outfit.WearOutfit(this, "", "", CustomJerseyColor.BLACK);
        if (outfit.shirt && UserData.IsReady)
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
        var saved = GetOutfitData();
        var old = new OutfitData
        {
            hair = pHairDirty ? saved.hair : null,
            skin = pSkinDirty ? saved.skin : null,
            shirt = pShirtDirty ? saved.shirt : null,
            shorts = pShortsDirty ? saved.shorts : null,
            socks = pSocksDirty ? saved.socks : null,
            shoes = pShoesDirty ? saved.shoes : null,
            Ball = pBallDirty ? saved.Ball : null,
        };
        old.WearOutfit(this, updateJerseyText: false);
        pShirtDirty = pShortsDirty = pSocksDirty = pShoesDirty = pHairDirty = pSkinDirty = pBallDirty = false;
    }

    private static AbstractArticle Saved(ArticleType type, string key) =>
        CatalogueManager.GetArticleByID(type, UserData.IsReady ? PlayerIOManager.UserData.GetCustomizationName(key) : "");
}
