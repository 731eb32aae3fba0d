/*
 * Gives the profile a random outfit and the default ball, adds the catalogue's force-unlocked
 * articles, and requests the avatar's portrait, which arrives later through OnPlayerPicDone.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>What the profile needs of the avatar: first clothes and a picture.</summary>
public sealed partial class UserData
{
    public static partial void CreateDefaultAvatarSet()
    {
        foreach (var id in CatalogueManager.GetRandomAvatarSet("Event_Shirt_01"))
        {
            // Owned even when the catalogue doesn't know the id; only wearing it needs the
            // article's type.
            instance.PlayerOwnedItems[id] = "1";
            if (CatalogueManager.GetArticleByID(id) is { } article) instance.SavePlayerCustomizationByType(article.type, id, save: false);
        }
        if (CatalogueManager.GetDefaultArticleByType(ArticleType.ball) is { } ball)
            instance.SavePlayerCustomizationByType(ArticleType.ball, ball.ID, save: false);
        else ZVDebug.LogError("userData::Could not find default ball");
    }

    public partial IEnumerator TakePlayerPic(bool force)
    {
        if (!mIsDirty && !force)
        {
            yield return null;
            yield break;
        }
        // Set before the wait, so it also covers the frames until a photographer exists.
        pIsTakingPicture = true;
        while (!AvPhotoManager.HasInstance()) yield return null;
        // Only starts the photographer's routine: this one ends before the picture is taken, and
        // the callback gets null without a camera or model.
        AvPhotoManager.Instance.TakeAvatarPic(PlayerModelAligner.Instance, OnPlayerPicDone);
    }

    private partial void TakeFreeArticles()
    {
        // Skipping what he owns keeps a repeated call from adding it again.
        foreach (var article in CatalogueManager.GetForceUnlockedItems())
            if (!IsItemOwned(article.ID)) AddToOwnedItems(article.ID, 1, inSave: true);
    }
}
