/*
 * Checks how the quality level is first chosen from the device and then moved by the measured
 * frame rate, depending on the state of the game. Each test sets the device values first and calls
 * Manage afterwards, because the manager picks its level as it starts. Long runs of steps then
 * give the measurement time to act. The last test feeds FrameRate by hand, without a manager.
 */
namespace Ostrelle.Game.Tests;

public sealed class QualityTests : GameTest
{
    private readonly GraskFSM states;

    public QualityTests()
    {
        ResourceManager.Init();
        Step(3);
        states = new SceneObject("States").Add<GraskFSM>(static machine => machine._states = [new("Home", 0), new("MainMenu", 1), new("OneVsOne", 2)]);
    }

    [Theory]
    [InlineData(512, "", false, 1)]
    [InlineData(4096, "", false, 3)]
    [InlineData(16384, "", false, 5)]
    [InlineData(16384, "", true, 2)]
    public void The_device_decides_what_the_game_begins_with(int memory, string model, bool isDrawnByProcessor, int level)
    {
        (Device.SystemMemory, Device.Model, Quality.IsDrawnByProcessor) = (memory, model, isDrawnByProcessor);
        Manage();
        Assert.Equal(level, Quality.Level);
    }

    [Fact]
    public void The_picture_gets_plainer_with_the_frame_rate_and_recovers_only_in_a_menu()
    {
        Device.SystemMemory = 4096;
        Manage();
        var lights = new SceneObject("Lights");
        lights.Add<QualityController>(static controller => controller._MinRequiredQuality = QualityManager.QualityType.Fantastic);
        Assert.False(lights.Active);
        Step(605);
        Assert.Equal(60, QualityManager.pFrameRate, 0.5);
        Assert.True(lights.Active);
        Step(300, 1 / 26f);
        Assert.Equal("Fast", Quality.Name);
        Assert.False(lights.Active);
        // These 700 steps outlast the 605 that suffice in the menu below, so it is the state that
        // holds the level back and not too short a wait.
        Step(700);
        Assert.Equal("Fast", Quality.Name);
        states.ChangeState("MainMenu");
        Step(605);
        Assert.Equal("Fantastic", Quality.Name);
    }

    [Fact]
    public void Where_the_processor_draws_a_match_begins_plainly_and_follows_the_frame_rate_once_it_is_played()
    {
        (Device.SystemMemory, Quality.IsDrawnByProcessor) = (16384, true);
        Manage();
        states.ChangeState("OneVsOne");
        QualityManager.BeginMatch();
        // More than twice 605 steps pass without a change, so time before the scenario starts does
        // not count towards a new level.
        Step(1300);
        Assert.Equal("Fast", Quality.Name);
        ScenarioLogic.OnScenarioStart.Raise("", true);
        Step(605);
        Assert.Equal("Simple", Quality.Name);
    }

    [Fact]
    public void The_frame_rate_is_the_median_of_what_was_measured()
    {
        var rate = new FrameRate(0);
        var now = 0f;
        Count(30);
        Assert.Equal(30, rate.Median, 0.1);
        // One reading of 30 still outweighs seven later readings of 10, which a plain median of
        // those eight values would not allow. The eighth 10 tips it.
        for (var i = 0; i < 7; i++) Count(10);
        Assert.Equal(30, rate.Median, 0.1);
        Count(10);
        Assert.Equal(10, rate.Median, 0.1);

        void Count(float framesPerSecond)
        {
            // The captured time runs on between calls and never goes back. Five frames at 10 per
            // second add 0.5 seconds.
            for (var frame = 0; frame < 5; frame++) rate.Count(5, now += 1 / framesPerSecond);
        }
    }

    private void Manage()
    {
        new SceneObject("Quality").Add<QualityManager>(manager => manager._FSM = states);
        Step(5);
    }
}
