namespace Ostrelle.Game.Tests;

/// <summary>A player with 10 gold and 100 in cash, at noon, and a catalogue of three balls.</summary>
public abstract class EconomyTest : GameTest
{
    private readonly SetClock clock = new();

    protected EconomyTest()
    {
        Clock.Device = clock;
        clock.Now = new DateTimeOffset(2030, 6, 1, 12, 0, 0, TimeSpan.Zero);
        ServerTime.mStartTime = Clock.UtcNow;
        LockerRoomLogic.articleCat = new ArticleCatalogue
        {
            balls = [new() { ID = "street", _RequiredCards = 3 }, new() { ID = "comet", _RequiredCards = 10 }, new() { ID = "orbit", _RequiredCards = 10 }],
        };
        Player = new UserData { HardCurrency = 10, SoftCurrency = 100 };
    }

    protected UserData Player { get; }

    protected void Wait(double seconds) => clock.Now = clock.Now.AddSeconds(seconds);

    /// <summary>Brings up the energy, by the shipped rules.</summary>
    protected static EnergyManager StartEnergy()
    {
        ResourceManager.Init();
        new SceneObject("Energy").Add<EnergyManager>();
        Step(3);
        return EnergyManager.GetInstance();
    }

    /// <summary>Brings up all services of the economy with the shipped values and articles.</summary>
    protected static void StartServices()
    {
        BagManager.Init();
        BoosterManager.Init();
        SaleBagManager.Init();
        ZVStoreData.Init();
        StartEnergy();
        ArticleCatalogue.LoadCatalogues("catalogue.gpak");
        Step(3);
    }
}
