namespace Ostrelle.Game.Tests;

public sealed class KeeperOutfitTests : PlayersTest
{
    public KeeperOutfitTests()
    {
        ResourceManager.Init();
        Step(3);
        _ = new UserData();
        Prepare(difficulty: 5);
    }

    /// <summary>A new match in a city: the keeper dresses anew.</summary>
    private string ShirtOfNextMatch(Stage city)
    {
        StageManager.currentStage = city;
        Keeper.DeInit("OnFinalScenarioOver");
        Begin();
        Step(20);
        return Keeper.GetOutfitData().shirt?.ID;
    }

    [Fact]
    public void Every_city_has_kits_of_its_own_that_he_puts_on()
    {
        TutorialManager._TutorialsComplete = true;
        foreach (var city in Enum.GetValues<Stage>().Where(city => city != Stage.Career))
        {
            var worn = new HashSet<string>();
            for (var match = 0; match < 12; match++)
            {
                var shirt = ShirtOfNextMatch(city);
                Assert.Equal(shirt, Keeper.shirt.Materials[0].Name);
                worn.Add(shirt);
            }
            Assert.True(worn.Count >= 2, $"{city}: {string.Join(' ', worn)}");
        }
        Assert.DoesNotContain(Logged, entry => entry.Kind == LogKind.Error);
    }

    [Fact]
    public void New_players_see_only_what_ships_and_nobody_in_their_own_shirt()
    {
        Mannequin.Instance.shirt = new Shirt { ID = "Ember_Shirt_01" };
        for (var match = 0; match < 12; match++) Assert.Equal("Royal_Shirt_01", ShirtOfNextMatch(Stage.FTUE));
        Mannequin.Instance.shirt = new Shirt { ID = "Royal_Shirt_01" };
        Assert.Equal("Ember_Shirt_01", ShirtOfNextMatch(Stage.FTUE));
    }

    [Fact]
    public void Within_a_match_he_keeps_what_he_wears()
    {
        TutorialManager._TutorialsComplete = true;
        var shirt = ShirtOfNextMatch(Stage.National);
        for (var shot = 0; shot < 8; shot++)
        {
            Begin();
            Assert.Equal(shirt, Keeper.GetOutfitData().shirt.ID);
        }
    }
}
