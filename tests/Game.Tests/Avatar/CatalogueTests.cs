/*
 * Checks how articles are looked up, chosen and mapped to bundles, using a small catalogue made by
 * hand. The constructor puts it into the static LockerRoomLogic.articleCat, from which the
 * CatalogueManager calls read, and xUnit makes a new instance for every test case. The catalogue's
 * order and its repeated ids are deliberate inputs: several expectations depend on which entry
 * comes first.
 */
using System.Globalization;

namespace Ostrelle.Game.Tests;

public class CatalogueTests : GameTest
{
    /// <summary>
    /// Comet is both hair and ball, and Club_Shirt stands twice among the shirts, shipped only in
    /// its first entry. Reordering the shirts changes the results, since tests also reach them by
    /// index.
    /// </summary>
    private readonly ArticleCatalogue catalogue = new()
    {
        skins = [new() { ID = "skinLight", defaultItem = true }],
        hair = [new() { ID = "Comet" }],
        balls = [new() { ID = "Comet" }],
        shirts =
        [
            new() { ID = "Event_Shirt_01", isShippedWithApp = true },
            new() { ID = "Club_Shirt", name = "Club", isShippedWithApp = true },
            new() { ID = "Sold_Shirt", defaultItem = true },
            new() { ID = "Club_Shirt", defaultItem = true },
        ],
        shorts = [new() { ID = "Club_Shorts", storeLockOverride = true }],
    };

    public CatalogueTests() => LockerRoomLogic.articleCat = catalogue;

    [Fact]
    public void Articles_are_found_by_kind_and_id()
    {
        // The first of two equal ids wins, and case matters. Without a kind, hair is found before
        // balls.
        Assert.Same(catalogue.shirts[1], CatalogueManager.GetArticleByID(ArticleType.shirt, "Club_Shirt"));
        Assert.Null(CatalogueManager.GetArticleByID(ArticleType.shirt, "club_shirt"));
        Assert.Same(catalogue.hair[0], CatalogueManager.GetArticleByID("Comet"));
        Assert.Null(CatalogueManager.GetArticleByID("Unknown"));
    }

    [Fact]
    public void An_empty_id_gives_a_copy_of_the_first_default()
    {
        var article = CatalogueManager.GetArticleByID(ArticleType.shirt, "");
        Assert.Equal("Sold_Shirt", article.ID);
        Assert.NotSame(catalogue.shirts[2], article);
        Assert.Equal("skinLight", CatalogueManager.GetArticleByID("").ID);
        // No ball is marked as default, so the first in the list serves. A kind without articles
        // gives null and logs one error.
        Assert.Equal("Comet", CatalogueManager.GetDefaultArticleByType(ArticleType.ball).ID);
        Assert.Null(CatalogueManager.GetDefaultArticleByType(ArticleType.face));
        Assert.Equal((LogKind.Error, "Article typeface is empty."), Assert.Single(Logged));
    }

    [Fact]
    public void Random_sets_belong_together_and_ship_with_the_game()
    {
        // The arguments are shirts to leave out. Club_Shirt is then the only shipped one, and its
        // prefix names the other pieces, though socks and shoes are not in this catalogue.
        Assert.Equal(["Club_Shirt", "Club_Shorts", "Club_Socks", "Club_Shoes", "hairDapper"], CatalogueManager.GetRandomAvatarSet("Event_Shirt_01"));
        // Sold_Shirt is not shipped, so nothing remains to build a set from.
        Assert.Empty(CatalogueManager.GetRandomAvatarSet("Event_Shirt_01", "Club_Shirt"));
    }

    /// <summary>
    /// He wears Club_Shirt. Only an opponent in the same shirt makes him change, and then to the
    /// other shipped one.
    /// </summary>
    [Theory]
    [InlineData("Club_Shirt", "Event_Shirt_01")]
    [InlineData("Sold_Shirt", "Club_Shirt")]
    public void Who_meets_his_own_shirt_comes_in_another(string other, string worn) =>
        Assert.Equal(worn, new OutfitData { shirt = catalogue.shirts[1] }.DifferFrom(other).shirt.ID);

    /// <summary>
    /// A ball's icon is named by the middle part of its id, so WC_Brazil_Home gives Brazil. Kind 9
    /// gets the bare id with no bundle in front.
    /// </summary>
    [Theory]
    [InlineData(ArticleType.skin, "skinLight", "skinicons.gpak/skinLight")]
    [InlineData(ArticleType.face, "faceAda", "faceicons.gpak/faceAda")]
    [InlineData(ArticleType.ball, "WC_Brazil_Home", "lockerroomflags.gpak/Brazil")]
    [InlineData((ArticleType)9, "Thing", "Thing")]
    public void Icons_lie_in_the_bundle_of_their_kind(ArticleType type, string id, string path) =>
        Assert.Equal(path, CatalogueManager.GetBundleNameByType(type, id));

    [Fact]
    public void Models_that_ship_with_the_game_lie_together()
    {
        Assert.Equal("DefaultAvatarItems.gpak/", ArticleCatalogue.GetBundleNameByArticleType(ArticleType.shirt, "Club_Shirt"));
        Assert.Equal("shirt.gpak/", ArticleCatalogue.GetBundleNameByArticleType(ArticleType.shirt, "Sold_Shirt"));
        // An id the catalogue does not know falls back to the bundle of its kind.
        Assert.Equal("balls.gpak/", ArticleCatalogue.GetBundleNameByArticleType(ArticleType.ball, "Unknown"));
    }

    [Fact]
    public void Free_articles_are_listed_by_kind()
    {
        Assert.Equal(["Club_Shorts"], CatalogueManager.GetForceUnlockedItems(ArticleType.shorts).Select(a => a.ID));
        Assert.Equal(["Club_Shorts"], CatalogueManager.GetForceUnlockedItems().Select(a => a.ID));
        LockerRoomLogic.articleCat = null;
        // Without a catalogue the list is empty, not null.
        Assert.Empty(CatalogueManager.GetForceUnlockedItems());
    }

    [Fact]
    public void The_time_of_the_last_edit_is_read_in_every_language()
    {
        CultureInfo.CurrentCulture = new CultureInfo("de-DE");
        var edited = new DateTime(2026, 5, 31, 18, 30, 0);
        catalogue.SetUpdatedTime(edited);
        CultureInfo.CurrentCulture = new CultureInfo("en-US");
        Assert.Equal(edited, catalogue.pLastUpdated);
        // A stamp written day first must still be read under the American culture, where 31 cannot
        // be a month.
        Preferences.Set("ArticleCatalogueUpdateTimeStamp", "31.05.2026 18:30:00");
        Assert.Equal(edited, catalogue.pInternallyCachedLastUpdatedTimeStamp);
    }
}
