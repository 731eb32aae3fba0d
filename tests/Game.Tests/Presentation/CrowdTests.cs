/*
 * Checks how CrowdManager turns the state of a match into shader values on the stands: how full
 * they are, how fast they move, their colours and their cheering. The constructor builds a
 * ten-shot career match and a stand with two materials, of which only the one with the crowd
 * shader is watched. A test changes the match state first and then calls ScenarioInitialized,
 * which works out loyalty and excitement from it.
 */
namespace Ostrelle.Game.Tests;

public sealed class CrowdTests : GameTest
{
    private readonly Material fans;
    private readonly Material shirt = new("Cloth");
    private readonly MatchStateData match = new(MatchData.Type.Career);

    public CrowdTests()
    {
        fans = new Material(CrowdManagerAdder.CrowdShader);
        StageManager.matchStateData = match;
        StageManager.SetBlitzMatchData(new MatchData { scenarios = [.. Enumerable.Repeat(new ScenarioData(), 10)] });
        // The fans take their colours from the shirt of the mannequin, so it needs a renderer with
        // a material that the test can change.
        Mannequin.Instance.shirtRenderer = new SceneObject("Shirt").Add<SkinnedRenderer>(r => r.SharedMaterial = shirt);
        var stadium = new SceneObject("Stadium");
        stadium.Add<CrowdManagerAdder>();
        new SceneObject("Stand", stadium).Add<MeshRenderer>(r => r.Materials = [new Material("Lit"), fans]);
        Step();
        CrowdManager.Instance.MatchInitialized(MatchData.Type.Career);
    }

    /// <summary>
    /// The speeds fit 10 + 15 × (shot - misses + streak) / 10, with the fraction held at 1: 5 - 2 +
    /// 3 gives 0.6 and a speed of 19, while 8 - 1 + 9 gives 1.6, cut to 1, and 25. The amount
    /// leaves the streak out: 7 - 0 and 8 - 1 both give 0.8.
    /// </summary>
    [Theory]
    [InlineData(5, 2, 3, 0.4f, 19)]
    [InlineData(7, 0, 0, 0.8f, 20.5f)]
    [InlineData(8, 1, 9, 0.8f, 25)]
    [InlineData(1, 0, 0, 0, 11.5f)]
    public void Stands_fill_and_move_as_the_level_goes(int shot, int misses, int streak, float amount, float speed)
    {
        match.currentScenario = shot;
        Play(misses, streak);
        CrowdManager.Instance.ScenarioInitialized();
        Assert.Equal(amount, fans.GetFloat("_Amount"), 4);
        Assert.Equal(speed, fans.GetFloat("_Speed"), 3);
    }

    [Fact]
    public void More_misses_than_shots_and_a_match_without_shots_leave_nobody_loyal()
    {
        match.currentScenario = 1;
        Play(misses: 3, goals: 0);
        // Starts from another value, so that the 0 below must come from the calculation: 1 - 3 is
        // negative and is held at 0.
        CrowdManager.Instance.Loyalty = 0.5f;
        CrowdManager.Instance.ScenarioInitialized();
        Assert.Equal(0, CrowdManager.Instance.Loyalty);
        // Without match data there is no number of shots to divide by, and the excitement must
        // still come out as 0.
        StageManager.ClearBlitzMatchData();
        CrowdManager.Instance.ScenarioInitialized();
        Assert.Equal(0, CrowdManager.Instance.Excitement);
    }

    [Fact]
    public void Only_changes_are_announced_and_only_career_shots_make_them()
    {
        var heard = new List<float>();
        CrowdManager.Instance.OnLoyaltyUpdate.Add(heard.Add);
        match.currentScenario = 5;
        CrowdManager.Instance.ScenarioInitialized();
        CrowdManager.Instance.ScenarioInitialized();
        CrowdManager.Instance.MatchInitialized(MatchData.Type.Blitz);
        match.currentScenario = 8;
        CrowdManager.Instance.ScenarioInitialized();
        // 5 of 10 shots make 0.5, announced once although calculated twice. Shot 8 would change
        // it, but the match is a Blitz by then.
        Assert.Equal([0.5f], heard);
    }

    [Fact]
    public void Fans_wear_the_shirts_colours_as_far_as_it_has_them()
    {
        var (first, before) = (Color.Parse("#112233"), fans.GetColor("_Color2"));
        shirt.Set("_FanColor1", first).Set("_FanColor2", Color.Black);
        CrowdManager.Instance.UpdateCrowdColors();
        // The shirt's first two colours go to _HeroColor and _Color1. It has no third, so _Color2
        // keeps what it had.
        Assert.Equal((first, Color.Black, before), (fans.GetColor("_HeroColor"), fans.GetColor("_Color1"), fans.GetColor("_Color2")));
    }

    [Fact]
    public void Everybody_jumps_at_a_goal_and_calms_down()
    {
        Scenes.FindFirst<CrowdManagerAdder>()!.Object.Add<CrowdMood>();
        Step();
        Goal.OnCheer.Raise();
        StepSeconds(1);
        Assert.Equal(1, fans.GetFloat("_Cheer"));
        StepSeconds(10);
        Assert.Equal(0, fans.GetFloat("_Cheer"));
    }

    private void Play(int misses, int goals)
    {
        // Misses come first, so that the goals after them form an unbroken streak.
        for (var i = 0; i < misses; i++) match.MissedKickResult();
        for (var i = 0; i < goals; i++) match.GoalKickResult(1);
    }
}
