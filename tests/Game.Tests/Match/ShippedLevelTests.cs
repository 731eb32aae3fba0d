/*
 * Checks the shipped levels after loading: their targets, shots, walls, online pools and the gates
 * between cities. The constructor has ShippedCareer load everything, and the tests then read it
 * from StageManager, QuestManager and ScenarioManager. Levels are counted from 0 in the array of
 * matches but from 1 in QuestManager, so the two are matched with i + 1.
 */
namespace Ostrelle.Game.Tests;

/// <summary>What the recipes of the levels become, as the game reads it.</summary>
public sealed class ShippedLevelTests : GameTest
{
    /// <summary>
    /// xUnit makes an instance for each test, so the career is loaded anew each time, also after a
    /// test that has emptied a pool.
    /// </summary>
    public ShippedLevelTests() => ShippedCareer.Load();

    [Fact]
    public void Every_level_has_its_targets_and_its_shots()
    {
        var levels = StageManager.GetMatches(Stage.Career);
        Assert.Equal(20 * ShippedCareer.Cities, levels.Length);
        Assert.Equal(levels.Length, QuestManager.Instance.GetTotalQuestMatches());
        for (var i = 0; i < levels.Length; i++)
        {
            // Twenty levels to a city: indices 0 to 19 belong to stage 0, 20 to 39 to stage 1.
            Assert.Equal(i / 20, (int)levels[i].stage);
            Assert.Equal(3, QuestManager.Instance.GetBallRange(i + 1).Count);
            var rounds = levels[i]._QuestData._RoundData;
            Assert.Equal(rounds.Count, QuestManager.Instance.GetXMLQuestData(i + 1)._QuestRoundData.Count);
            Assert.All(rounds, static round => Assert.NotEqual(Quest_Type.NONE, round.Type));
            Assert.All(rounds.SelectMany(static round => round.CollectData), static item => Assert.True(item._Type.IsTarget(), $"{item._Type}"));
            // The goal is at Z = 0 and shots start at negative Z, so each is taken from more than
            // 17 metres in front of the goal line.
            Assert.All(rounds.SelectMany(static round => round._Scenarios), static shot => Assert.True(shot && shot.playerPosition.Z < -17));
            // A later round that cost nothing could be played again without end.
            Assert.All(rounds, static round => Assert.True(round.EnergyData._LivesDeduction > 0));
        }
        // A recipe can load and still have something logged about it, so the log is checked as
        // well.
        Assert.DoesNotContain(Logged, static l => l.Text.StartsWith("content/levels"));
    }

    [Fact]
    public void Shots_keep_what_their_recipe_says()
    {
        var first = StageManager.GetMatches(Stage.Street)[0]._QuestData._RoundData[0]._Scenarios;
        Assert.Equal(["Scenario_1_Flick", "Scenario_2_Curl"], first.Take(2).Select(static shot => shot.Name));
        Assert.Equal(2, first[1].obstacles.Count);
        // Men beside the middle of a wall stand a little further off than 9 metres. Up to 9.3
        // leaves room for about 2.3 metres to the side.
        Assert.All(first[1].obstacles, static man => Assert.InRange(Vector3.Distance(man.position, new Vector3(0, 0, -18)), 9, 9.3f));
    }

    [Fact]
    public void Online_matches_draw_whole_rounds_from_the_pools()
    {
        var shots = ScenarioManager.pInstance.GetRandomScenarios(Stage.Indoor);
        // MatchID tells the pool a shot comes from, with 0 for the easy one and 1 for the medium
        // one. A draw has 60 shots in all.
        Assert.Equal([36, 18, 6], shots.CountBy(static shot => shot.MatchID).OrderBy(static pool => pool.Key).Select(static pool => pool.Value));
        Assert.All(shots, static shot => Assert.True(ScenarioManager.pInstance.GetScenarioData(shot)));
        Assert.All(ScenarioManager.pInstance.GetRandomEasyScenarios(Stage.Street), static shot => Assert.Equal(0, shot.MatchID));
        Assert.Null(ScenarioManager.pInstance.GetRandomScenarios(Stage.FTUE));
        // The count is one past the last index, and must give null instead of an exception.
        Assert.Null(ScenarioManager.pInstance.GetScenarioData(new() { MatchID = 1, ScenarioID = ScenarioManager.pInstance._MediumList.Count }));
        ScenarioManager.pInstance._HardList = [];
        // With one pool empty there is no draw at all, not a shorter one.
        Assert.Null(ScenarioManager.pInstance.GetRandomScenarios(Stage.Indoor));
    }

    [Fact]
    public void Each_city_ends_with_a_wall_in_clothes_of_its_own()
    {
        var outfits = Bundle.Open(Path.Combine(ShippedData.Files, "defenderoutfits.gpak"), out _);
        var dressed = StageManager.GetMatches(Stage.Career).Index().Where(static level => !string.IsNullOrEmpty(level.Item.defenderUniformBundleName)).ToList();
        // Index counts from 0, so 1 is added to get the level's number: the last of each twenty.
        Assert.Equal([20, 40, 60, 80], dressed.Select(static level => level.Index + 1));
        // The name in the level must lead to an object in the pack that carries an outfit.
        Assert.All(dressed, level => Assert.True(outfits.Get<SceneObject>(level.Item.defenderUniformBundleName).Get<DefenderOutfit>()));
    }

    /// <summary>It hung in the last shot, which nobody sees who wins the round before.</summary>
    [Fact]
    public void Whoever_plays_a_citys_last_level_meets_its_gold_coin() =>
        Assert.All(StageManager.GetMatches(Stage.Career).Chunk(20).Select(static city => city[^1]), static level =>
            Assert.Contains(CollectibleType.CASH_CURRENCY, level._QuestData._RoundData[0]._Scenarios[0]._CollectibleData.Select(static item => item._Type)));

    [Fact]
    public void All_cities_but_the_first_have_a_gate()
    {
        var gates = StageManager.Instance.Database;
        // In the order of the cities. A level has at most three balls and a city twenty levels, so
        // the second city asks for 25 of 60, the third for 55 of 120 and the fourth for 85 of 180.
        Assert.Equal([0, 25, 55, 85], gates.StageDataList.Select(static city => city.RequiredBalls));
        Assert.Equal(("The Old Hall", ""), (gates.GetDisaplayName(Stage.Indoor), gates.GetDisaplayName(Stage.SnowCliff)));
        Assert.Null(gates.GetStageDataFromID("indoor"));
    }
}
