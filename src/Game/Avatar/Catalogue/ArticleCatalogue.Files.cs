using System.Globalization;

namespace Ostrelle.Game;

/// <summary>Where the catalogue comes from, and where the models of its articles lie.</summary>
public sealed partial class ArticleCatalogue
{
    public const string ShippedBundle = "DefaultAvatarItems.gpak/";
    private const string FileName = "catalogue.gpak";
    private const string PPREF_KEY_PREV_TIMESTAMP = "ArticleCatalogueUpdateTimeStamp";

    /// <summary>When the catalogue was edited last.</summary>
    public string mDateTimeLastUpdated = "";
    private bool mHasUpdates;

    /// <summary>Both catalogues, of articles and of outfits, have been read.</summary>
    public static bool pIsReady => LockerRoomLogic.articleCat && LockerRoomLogic.outfitCat;

    public DateTime pLastUpdated => ReadTime(mDateTimeLastUpdated) ?? DateTime.MinValue;

    public DateTime pInternallyCachedLastUpdatedTimeStamp => ReadTime(Preferences.GetText(PPREF_KEY_PREV_TIMESTAMP)) ?? pLastUpdated;

    public static void LoadCatalogues(string assetName) => ResourceManager.Load<Bundle>(assetName, bundle => OnCatalogueLoaded(assetName, bundle));

    public static bool IsShippedWithApp(string id, ArticleType type) =>
        LockerRoomLogic.articleCat && LockerRoomLogic.articleCat.GetArticle(type, id) is { isShippedWithApp: true };

    /// <summary>What stands before an article's id in the path of its model.</summary>
    public static string GetBundleNameByArticleType(ArticleType type, string id)
    {
        if (IsShippedWithApp(id, type)) return ShippedBundle;
        switch (type)
        {
            case ArticleType.ball: return "balls.gpak/";
            case ArticleType.face: return "AreWeUsingIt";
            case >= ArticleType.skin and <= ArticleType.shoes: return type + ".gpak/";
            default:
                ZVDebug.LogError("No mapping available for ArticleType : " + type);
                return null;
        }
    }

    public void SetUpdatedTime(DateTime time) => mDateTimeLastUpdated = time.ToString(CultureInfo.InvariantCulture);

    protected override void OnLoaded()
    {
        mHasUpdates = pInternallyCachedLastUpdatedTimeStamp < pLastUpdated;
        if (mHasUpdates) Preferences.Set(PPREF_KEY_PREV_TIMESTAMP, pLastUpdated.ToString(CultureInfo.InvariantCulture));
    }

    private static void OnCatalogueLoaded(string assetName, Bundle bundle)
    {
        if (bundle)
        {
            LockerRoomLogic.outfitCat = bundle.Get<OutfitCatalogue>(nameof(OutfitCatalogue));
            LockerRoomLogic.articleCat = bundle.Get<ArticleCatalogue>(nameof(ArticleCatalogue));
        }
        else ZVDebug.LogError("Failed to load : " + assetName);
        if (pIsReady) LockerRoomLogic.outfitCat.TakeArticles(LockerRoomLogic.articleCat);
        else DamagedData.Report(assetName);
    }

    /// <summary>Times are written alike in every language, so that a change of language doesn't make them unreadable.</summary>
    private static DateTime? ReadTime(string text) =>
        DateTime.TryParse(text, CultureInfo.InvariantCulture, out var time) ? time : null;
}
