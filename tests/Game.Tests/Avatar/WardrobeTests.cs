/*
 * Opens the catalogues of articles and outfits that ship in "catalogue.gpak" and checks how their
 * IDs, prices, flags and files fit together. The constructor runs before each test: it puts the
 * articles into the static LockerRoomLogic.articleCat and hands them to the outfits, and the tests
 * then only read. Some tests look up articles by kind and ID in the catalogue itself, others by ID
 * alone through CatalogueManager. Models, icons and faces are looked for in the other shipped
 * bundles, which Open finds by file name.
 */
using Ostrelle.Backend.Boards;
using Ostrelle.Backend.World;

namespace Ostrelle.Game.Tests;

/// <summary>What the rest of the game takes for granted about the catalogue that ships.</summary>
public sealed class WardrobeTests : GameTest
{
    /// <summary>
    /// It holds each value of the enum, so a new kind of article enters the loops below by itself
    /// and must meet their rules or be excepted there.
    /// </summary>
    private static readonly ArticleType[] kinds = Enum.GetValues<ArticleType>();

    private readonly ArticleCatalogue catalogue;
    private readonly OutfitCatalogue outfits;

    public WardrobeTests()
    {
        var bundle = Open("catalogue.gpak");
        LockerRoomLogic.articleCat = catalogue = bundle.Get<ArticleCatalogue>(nameof(ArticleCatalogue));
        outfits = bundle.Get<OutfitCatalogue>(nameof(OutfitCatalogue));
        // This comes last because it needs the articles that were loaded above.
        outfits.TakeArticles(catalogue);
    }

    [Fact]
    public void A_shirt_finds_what_belongs_to_it_by_its_name()
    {
        foreach (var shirt in catalogue.shirts)
        {
            // Two pieces mean that "Shirt" stands in the ID exactly once, so Replace below changes
            // one place only: "Event_Shirt_01" leads to "Event_Shorts_01".
            Assert.Equal(2, shirt.ID.Split("Shirt").Length);
            // Each shirt needs shorts, socks and shoes of the same name, and they ship with the
            // app exactly when the shirt does. IsAssignableFrom also fails on null, so a missing
            // piece is reported before its flag is read.
            foreach (var (type, word) in new[] { (ArticleType.shorts, "Shorts"), (ArticleType.socks, "Socks"), (ArticleType.shoes, "Shoes") })
                Assert.Equal(shirt.isShippedWithApp, Assert.IsAssignableFrom<AbstractArticle>(catalogue.GetArticle(type, shirt.ID.Replace("Shirt", word))).isShippedWithApp);
        }
    }

    /// <summary>The player, three opponents and the keeper all look different, and nobody starts in the gala kit.</summary>
    [Fact]
    public void Enough_kits_ship_with_the_game() =>
        Assert.True(catalogue.shirts.Count(shirt => shirt.isShippedWithApp && shirt.ID != "Event_Shirt_01") >= 8);

    /// <summary>Or he would stand there in somebody else's skin.</summary>
    [Fact]
    public void Whomever_the_service_makes_up_wears_what_the_game_has()
    {
        foreach (var player in new Population(LeagueRules.Default).Players)
        {
            // The profile is written and read back, so the names tested are those that the game
            // gets out of it.
            var profile = UserData.Read(player.WriteProfile(DateTime.UtcNow));
            Assert.All(kinds.Except([ArticleType.ball]), kind => Assert.NotNull(catalogue.GetArticle(kind, profile.GetCustomizationName(UserData.SlotKey(kind)))));
        }
    }

    /// <summary>
    /// GetArticleByID is given no kind, so an ID that two kinds shared could not tell them apart.
    /// </summary>
    [Fact]
    public void Ids_are_unique_over_all_kinds() =>
        Assert.Empty(catalogue.GetAllItemsInCatalogue().GroupBy(a => a.ID).Where(same => same.Count() > 1).Select(same => same.Key));

    [Fact]
    public void Every_article_can_be_listed_and_paid()
    {
        foreach (var article in catalogue.GetAllItemsInCatalogue())
        {
            Assert.Contains(article._RarityType, new[] { "Common", "Rare", "Premium" });
            Assert.True(article.name.Length > 0 && article.cost > 0, article.ID);
        }
    }

    [Fact]
    public void Each_kind_has_one_default_and_something_for_coins()
    {
        foreach (var kind in kinds)
        {
            // Single fails on two defaults as well as on none.
            Assert.Single(catalogue[kind], a => a.defaultItem);
            Assert.Contains(catalogue[kind], a => a is { purchaseable: true, _CurrencyType: CurrencyType.SoftCurrency });
        }
    }

    [Fact]
    public void Every_player_owns_faces_three_skins_and_a_ball()
    {
        Assert.All(catalogue.facialStyles, face => Assert.True(face.storeLockOverride));
        Assert.All(new[] { "skinLight", "skinMedium", "skinDark" }, id => Assert.True(catalogue.GetArticle(ArticleType.skin, id).storeLockOverride));
        // Find returns the first default ball, and
        // Each_kind_has_one_default_and_something_for_coins checks that there is no second.
        Assert.True(catalogue.balls.Find(ball => ball.defaultItem).storeLockOverride);
    }

    /// <summary>A change to a face of another family is shown and saved; a family is what stands before the first "_".</summary>
    [Fact]
    public void Faces_are_families_of_their_own_with_skins_to_them()
    {
        var families = catalogue.facialStyles.ConvertAll(face => face.ID.Split('_')[0]);
        // Contains is stricter than equality: a family "man" beside "woman" would fail, because
        // "woman" contains it. ConvertAll keeps duplicates, so two faces of one family fail too.
        Assert.All(families, family => Assert.Single(families, other => other.Contains(family)));
        var head = Open(Footballer.Bundle).Get<Mesh>(Footballer.Skin);
        var men = Open(Footballer.Bundle).Get<SceneObject>("SkinLoader").Get<SkinLoader>()._PlayerTypes;
        foreach (var face in catalogue.facialStyles)
        {
            // Names and weights are two lists side by side, so they must be equally long, and the
            // head mesh must have a shape for each name.
            Assert.Equal(face._BlendNames.Count, face._BlendWeights.Count);
            Assert.All(face._BlendNames, name => Assert.Contains(head.Shapes, shape => shape.Name == name));
            // The skins are found by the whole ID of the face, not by its family, and exactly one
            // entry may carry it.
            Assert.NotEmpty(Assert.Single(men, man => man._ID == face.ID)._SkinMaterialsSet);
        }
    }

    [Fact]
    public void Balls_and_shoes_can_be_kicked_with()
    {
        // The type is given because balls and shoes are different types and a collection
        // expression has none of its own to infer.
        Assert.All<AbstractArticle>([.. catalogue.balls, .. catalogue.shoes], a => Assert.True(a._SpeedFactor > 0 && a._CurlAmount > 0, a.ID));
        Assert.All(catalogue.shoes, shoes => Assert.InRange(shoes._SpeedFactor, 16, 18));
    }

    [Fact]
    public void Outfits_are_told_apart_by_more_than_their_shirts()
    {
        // An outfit that costs nothing may lack a currency. The brackets in the pattern for its
        // parts matter: "not null or BallStyle" would let a ball through.
        foreach (var outfit in outfits.outfits)
        {
            Assert.True(outfit._Cost == 0 || outfit.pCurrencyType != CurrencyType.None, outfit.ID);
            // A ball for 300 gold came with an outfit for 30.
            Assert.All(outfit.Parts, static part => Assert.True(CatalogueManager.GetArticleByID(part.ID) is not (null or BallStyle), part.ID));
        }
        // Skip(1) leaves the first ID out of the key, so two outfits that differ in that one alone
        // count as the same.
        Assert.Distinct(outfits.outfits.Select(o => string.Join(' ', o.GetOutfitIds().Skip(1))));
        Assert.Distinct(outfits.outfits.Select(o => o.ID));
    }

    [Theory]
    [InlineData("hairDapper hairSombrero hairCowboy hairClownWig hairWooly hairViking")]
    [InlineData("Fire_01_Shirt Ice_01_Shorts Magnet_01_Socks Multi_01_Shoes Clown_01_Shoes CowBoy_Shoes Event_Shorts_01")]
    [InlineData("skinLight skinMedium skinDark skinDark_02 skinAlien skinAlien_02 skinAlien_03 skinAlien_04 skinAlien_05")]
    public void What_the_code_asks_for_by_name_is_there(string ids)
    {
        // A missing article gives null here, so the failure names the ID that was asked for
        // instead of ending in an exception.
        foreach (var id in ids.Split(' ')) Assert.Equal(id, CatalogueManager.GetArticleByID(id)?.ID);
    }

    [Fact]
    public void Tutorial_and_powerups_find_their_outfits() =>
        Assert.All(new[] { "Brazil", "Powerup_Fireball" }, id => Assert.Single(outfits.outfits, outfit => outfit.ID == id));

    [Fact]
    public void Everything_that_can_be_worn_has_a_model()
    {
        // Faces have no model of their own to find: they are blended from shapes of the head,
        // which is checked further up.
        foreach (var kind in kinds.Except([ArticleType.skin, ArticleType.face]))
            foreach (var article in catalogue[kind])
            {
                // The slash at the end goes and the name becomes lower case before it serves as a
                // file name, which matters where the file system tells cases apart.
                var bundle = ArticleCatalogue.GetBundleNameByArticleType(kind, article.ID).TrimEnd('/');
                Assert.True(Open(bundle.ToLowerInvariant()).Get<EngineObject>(article.ID), $"{bundle}/{article.ID}");
            }
    }

    /// <summary>A run of the scene "icons" draws those that are missing.</summary>
    [Fact]
    public void Every_article_and_outfit_has_an_icon()
    {
        var icons = catalogue.GetAllItemsInCatalogue().Select(a => CatalogueManager.GetBundleNameByType(a.type, a.ID)).Concat(outfits.outfits.Select(o => "lockerroomflags.gpak/" + o.ID));
        // An icon is written as bundle and texture: "lockerroomflags.gpak/Brazil" opens the first
        // piece and looks for "Brazil" in it.
        Assert.All(icons, icon => Assert.True(Open(icon.Split('/')[0]).Get<Texture>(icon.Split('/')[1]), icon));
    }

    private static Bundle Open(string name) => Bundle.Open(Path.Combine(ShippedData.Files, name), out _);
}
