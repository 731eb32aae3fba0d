/*
 * Checks what CrowdVoice adds to the stadium: a song from one stand after repeated goals, and a
 * drum while the player may swipe. The tests raise the game's static events themselves and then
 * look for sources or playing clips.
 */
namespace Ostrelle.Game.Tests;

public sealed class CrowdVoiceTests : AudioTest
{
    [Fact]
    public void One_stand_sings_from_its_place_after_two_goals_in_a_row()
    {
        new SceneObject("Stadium").Add<CrowdVoice>();
        Step();
        Goal.OnCheer.Raise();
        StepSeconds(1);
        // A blend above 0 marks a sound with a place in the stadium, which sets the song apart
        // from flat sounds. One goal is not enough for it.
        Assert.DoesNotContain(Scenes.FindAll<SoundSource>(), static s => s.SpatialBlend > 0);
        Goal.OnCheer.Raise();
        StepSeconds(1);
        Goal.OnCheer.Raise();
        // A further goal does not add a second song to the one under way.
        var song = Assert.Single(Scenes.FindAll<SoundSource>(), static s => s.SpatialBlend > 0);
        Assert.True(song.Transform.Position.Length() > 15);
        StepSeconds(5);
        Assert.False(song.IsPlaying);
    }

    [Fact]
    public void The_drum_rests_while_the_game_is_paused()
    {
        new SceneObject("Pause").Add<PauseManager>();
        new SceneObject("Stadium").Add<CrowdVoice>();
        Step();
        ScenarioLogic.OnAcceptingSwipes.Raise(true);
        StepSeconds(1);
        Assert.True(AudioController.IsPlayingSound("Crowd_Drum"));
        PauseManager.Pause();
        // Pause and return reach the drum with the next step.
        Step();
        Assert.False(AudioController.IsPlayingSound("Crowd_Drum"));
        PauseManager.Unpause();
        Step();
        Assert.True(AudioController.IsPlayingSound("Crowd_Drum"));
    }
}
