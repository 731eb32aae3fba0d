/*
 * Collects the text keys that the shop, boosters, bags, arenas, leagues, configuration and
 * articles refer to, and demands that Localization has each of them. Further tests look at the
 * data files' encoding, at the words of the sales and at the gaps in the translations. The
 * constructor connects the text source and loads the configuration before a test runs, because the
 * keys and their lookups draw on them. In Localization.csv the first column is the key and each
 * further one a language.
 */
namespace Ostrelle.Game.Tests;

/// <summary>The texts of what the game's data names. Many of their keys are put together from an id.</summary>
public sealed class ShippedTextTests : EconomyTest
{
    public ShippedTextTests()
    {
        Localization.Source = Startup.ReadTexts;
        GameDataConfig.Init();
        StartServices();
    }

    /// <summary>An editor that saves in another encoding ruins umlauts, and only those.</summary>
    [Fact]
    public void Data_files_are_written_in_one_encoding()
    {
        // Without a search option GetFiles stays in the top folder: files in subfolders aren't
        // checked.
        string[] files = [.. Directory.GetFiles(ShippedData.Files).Where(static file => Path.GetExtension(file) is ".xml" or ".csv" or ".json" or ".txt")];
        Assert.NotEmpty(files);
        Assert.Empty(files.Where(static file => !new Utf8Checker().Check(file)).Select(Path.GetFileName));
    }

    [Fact]
    public void Everything_that_the_player_can_have_or_meet_has_a_name()
    {
        // The prefixes have to be spelt as in the table: an arena named X needs the key "arena_X".
        // League numbers start at 1, not 0.
        string[] keys =
        [
            .. ZVStoreData.pCatalogue._MarketItems.Select(static item => item._Name),
            .. ZVStoreData.pCatalogue._VirtualCurrencyTypes.Select(static currency => currency.ToString().ToLowerInvariant()),
            .. BoosterManager.GetRulesList().SelectMany(static rule => (string[])[rule._Type.ToString(), rule._BoosterDescriptionKey]),
            .. BagManager.GetAllBagIDs("Normal").Select(static bag => "bag_" + bag),
            .. SimulatedPlayer.Arenas("onevsonedata.gpak", "OneVsOne").Select(static arena => "arena_" + arena._Name),
            .. Enumerable.Range(1, Leagues.Names.Length).SelectMany(static number => (string[])[Leagues.GetNameKey(number), Leagues.GetDescriptionKey(number)]),
            .. GameDataConfig.GetStringArray("CutSceneTickers", []),
            GameDataConfig.GetString("ReturningUserTitle", ""), GameDataConfig.GetString("ReturningUserKey", ""),
            .. Articles.SelectMany(static article => (string[])[article.name, article.info, article._RarityType, "rarity_" + article._RarityType.ToLowerInvariant()]),
        ];
        Assert.All(keys, static key => Assert.True(Localization.Has(key), key));
    }

    /// <summary>A sale brings its own words along: a new language wouldn't have them.</summary>
    [Fact]
    public void Sales_speak_every_language()
    {
        new SceneObject("Sales").Add<SalePromoManager>();
        Step(3);
        var sales = SalePromoManager.pSalePromoItems.Items;
        Assert.NotEmpty(sales);
        foreach (var language in Localization.Languages)
        {
            // The sale items stay the same ones, so their texts have to follow the language at the
            // time of the call.
            Localization.Language = language;
            Assert.All(sales, sale => Assert.True(sale.GetTitle() != "" && sale.GetBannerText() != "", $"{sale._SaleId} in {language}"));
        }
    }

    /// <summary>One that can't be filled in would end the screen that it stands on.</summary>
    [Fact]
    public void All_languages_of_a_text_leave_the_same_gaps()
    {
        // Gap numbers are sorted because languages may order them differently: "{1} of {0}" gives
        // 1 and 0, sorted "01", just like "{0}: {1}". Only one digit is read after a brace, so
        // gaps have to stay below 10.
        foreach (var row in Csv.Read(File.ReadAllText(Path.Combine(ShippedData.Files, "Localization.csv"))))
            Assert.Single(row.Skip(1).Select(static text => string.Concat(text.Split('{').Skip(1).Select(static gap => int.Parse(gap[..1])).Order())).Distinct());
    }

    private static IEnumerable<AbstractArticle> Articles =>
        LockerRoomLogic.articleCat is var all ? [.. all.shirts, .. all.shorts, .. all.socks, .. all.shoes, .. all.hair, .. all.skins, .. all.balls, .. all.facialStyles] : [];
}
