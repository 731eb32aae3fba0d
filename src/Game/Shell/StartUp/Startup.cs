namespace Ostrelle.Game;

/// <summary>Where the game begins.</summary>
public static class Startup
{
    /// <summary>What is read on the way to the main menu, in this order.</summary>
    private static readonly Type[] startRecords =
    [
        typeof(ProductConfig), typeof(EnergyData), typeof(GameDataConfig), typeof(ZVAnalyticsData), typeof(WebServiceConfig), typeof(ZVAdsData),
        typeof(ZVStoreData), typeof(XMLBagRules), typeof(XMLBagRewards), typeof(XMLBagDrop), typeof(MedalSystemRuleSet), typeof(BoosterDetails),
        typeof(SaleBagData), typeof(QuestData), typeof(StageDatabase), typeof(SalePromoData), typeof(ZVQualityConfigs),
    ];

    /// <summary>Makes the game's classes known to the engine, as everything that reads templates needs it.</summary>
    public static void Prepare() => ComponentTypes.Register(typeof(Startup).Assembly);

    /// <summary>The scene after start-up; none is the main one.</summary>
    public static string FirstScene { get; private set; }

    /// <param name="service">The address of the web service; empty for a game without one.</param>
    public static void Begin(string service, string firstScene = null)
    {
        Utilities.PrepareToRead(startRecords);
        Log.ThrowsOnAssert = true;
        FirstScene = firstScene;
        ProductConfig.ServiceAddress = service.TrimEnd('/');
        Localization.Source = ReadTexts;
        DamagedData.Found.AddOnce(DamageNotice.Show);
        Preferences.TrySaving();
        ResourceManager.ReloadLevel();
    }

    /// <summary>For the first screen; the table that start-up loads takes the place of this one.</summary>
    public static byte[] ReadTexts(string table)
    {
        var file = Path.Combine(ShippedData.Files, table + ".csv");
        return File.Exists(file) ? File.ReadAllBytes(file) : null;
    }
}
