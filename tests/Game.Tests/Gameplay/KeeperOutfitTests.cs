/*
 * Takes the keeper through new matches and checks his kit against the stage, the player's own
 * shirt and the shirts of kicker and wall. The constructor loads resources and prepares a shot
 * anew for each test, as xUnit builds an instance per test. Most tests change kits through
 * ShirtOfNextMatch, which ends one match and begins another; the last one calls DressBehind
 * directly. Stage, tutorial flag and mannequin are static state, so a test sets them before he
 * dresses.
 */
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
        // Begin alone leaves his kit as it is, as Within_a_match_he_keeps_what_he_wears demands.
        // Ending the match first is what makes him choose again.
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
            // Twelve matches leave little to luck: if just two kits were drawn evenly, all twelve
            // would be alike once in 2048 runs.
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

    [Fact]
    public void Whatever_kicker_and_wall_wear_he_looks_different()
    {
        var avatar = Mannequin.Instance.shirtRenderer = new SceneObject("Avatar").Add<SkinnedRenderer>();
        Material[] shirts = [.. Bundle.Open(Path.Combine(ShippedData.Files, "defaultavataritems.gpak"), out _).GetAll<Material>().Where(cloth => cloth.Name.Contains("_Shirt"))];
        foreach (var city in Keeper._GoalieOutfitsForStages.Where(city => city._Stage != Stage.FTUE))
            foreach (var kicker in shirts)
                foreach (var wall in shirts)
                {
                    StageManager.currentStage = city._Stage;
                    avatar.Materials = [kicker];
                    Keeper.DressBehind(wall);
                    // Null if he wears a shirt that is not in this bundle; Differ then throws,
                    // which fails the test as well.
                    var worn = Array.Find(shirts, shirt => shirt.Name == Keeper.GetOutfitData().shirt.ID);
                    Assert.True(Differ(worn, kicker) && Differ(worn, wall), $"{city._Stage}: {worn.Name} between {kicker.Name} and {wall.Name}");
                }

        static bool Differ(Material one, Material other)
        {
            // Adds up the differences of the three channels: 0.3 in red alone is too alike, 0.3 in
            // red and 0.2 in green make 0.5 and pass.
            var (a, b) = (one.GetColor("_FanColor1"), other.GetColor("_FanColor1"));
            return MathF.Abs(a.R - b.R) + MathF.Abs(a.G - b.G) + MathF.Abs(a.B - b.B) > 0.4f;
        }
    }
}
