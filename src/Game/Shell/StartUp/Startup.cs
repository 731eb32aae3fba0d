namespace Ostrelle.Game;

/// <summary>Where the game begins.</summary>
public static class Startup
{
    /// <summary>What is read on the way to the main menu, in this order; those without a file lie in the program or come from the service.</summary>
    private static readonly (Type Record, string File)[] startRecords =
    [
        (typeof(ProductConfig), ""), (typeof(ShippedAssets), ""), (typeof(EnergyData), "EnergyData.xml"), (typeof(GameDataConfig), "GameDataConfig.xml"), (typeof(ZVAnalyticsData), ""),
        (typeof(WebServiceConfig), "WebServiceConfig.xml"), (typeof(ZVAdsData), "AdsData.xml"), (typeof(ZVStoreData), "PurchaseItems.xml"),
        (typeof(XMLBagRules), "BagRuleSet.xml"), (typeof(XMLBagRewards), "BagRewards.xml"), (typeof(XMLBagDrop), "BagDrops.xml"),
        (typeof(MedalSystemRuleSet), "MedalSystemRuleSet.xml"), (typeof(BoosterDetails), "BoosterData.xml"), (typeof(SaleBagData), "SaleBagData.xml"),
        (typeof(QuestData), "QuestData.xml"), (typeof(StageDatabase), "StageUnlockData.xml"), (typeof(SalePromoData), "SalePromoItems.xml"),
        (typeof(ZVQualityConfigs), "QualitySettings.xml"), (typeof(HostSettings), "HostSystem.xml"), (typeof(MultiplayerData), "MultiplayerData.xml"),
        (typeof(ServerDown), ""), (typeof(MultiplayerScenarioData), "MultiplayerScenarioData.xml"), (typeof(FreeKickMiniGameData), "FreeKickMiniGameData.xml"),
        (typeof(MoreGamesData), ""),
    ];

    /// <summary>Makes the game's classes known to the engine, as everything that reads templates needs it.</summary>
    public static void Prepare() => ComponentTypes.Register(typeof(Startup).Assembly);

    /// <summary>The scene after start-up; none is the main one.</summary>
    public static string FirstScene { get; private set; }

    /// <summary>Gets ready beside the window's opening what the way to the main menu takes.</summary>
    public static void ReadAhead()
    {
        Task.Run(static () =>
        {
            BuiltIn.ReadAhead(ResourceManager.pCurrentLevel);
            foreach (var sheet in Game.ReadAhead.SharedSheets)
                BuiltIn.ReadAhead($"{Bundle.SharedName}/{AtlasFormat.TextureName(sheet.Name, 1)}");
        });
        Task.Run(static () => Utilities.PrepareToRead(startRecords));
        Task.Run(static () => Json.Prepare(typeof(UserData), typeof(ArticleCatalogue), typeof(OutfitCatalogue), typeof(ZVChallengeData), typeof(GiftsData)));
    }

    /// <param name="service">The address of the web service; empty for a game without one.</param>
    public static void Begin(string service, string firstScene = null)
    {
        Log.ThrowsOnAssert = true;
        FirstScene = firstScene;
        ProductConfig.ServiceAddress = service.TrimEnd('/');
        Device.Service = Uri.TryCreate(service, UriKind.Absolute, out var address) && !address.IsLoopback ? address.IdnHost : "";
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
