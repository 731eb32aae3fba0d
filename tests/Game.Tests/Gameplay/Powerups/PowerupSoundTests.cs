/*
 * Plays the powerup sounds through a real AudioController and compares the clips that are playing
 * at activation, kick and goal with the expected names. The constructor starts the audio system,
 * and the test then takes one controller through those moments in order.
 */
namespace Ostrelle.Game.Tests;

/// <summary>What is heard of the powerups, with the sounds that ship.</summary>
public sealed class PowerupSoundTests : GameTest
{
    private readonly PowerupAudioController sounds;

    /// <summary>
    /// The audio system gets a few frames after each stage of its start. The log is cleared last,
    /// so the final check sees only what the powerup sounds cause.
    /// </summary>
    public PowerupSoundTests()
    {
        ResourceManager.Init();
        new SceneObject("Audio").Add<AudioController>();
        Step(5);
        AudioController.Init();
        Step(5);
        sounds = new SceneObject("Powerups").Add<PowerupAudioController>();
        Logged.Clear();
    }

    /// <summary>
    /// Sounds of several powers add up, with exceptions at the goal: beside a fire ball the magnet
    /// loses its explosion, and all five together give one sound of their own.
    /// </summary>
    [Theory]
    [InlineData("Fireball", "Booster_Fire FireballBurningLoop", "FireballFlying", "FireballAsplode")]
    [InlineData("Iceball", "Booster_Freezeball", "IceballFlying", "IceballShatter")]
    [InlineData("Multiball", "Booster_Multiball", "MultiballFlying", "MultiballAsplode")]
    [InlineData("Goldenball", "GoldenballIgnite", "", "GoldenballAsplode")]
    [InlineData("Magnetball", "MagnetballCharge MagnetballHumLoop", "", "MagnetballExplode MagnetballDissipate")]
    [InlineData("Fireball Magnetball", "Booster_Fire FireballBurningLoop MagnetballCharge MagnetballHumLoop", "FireballFlying", "FireballAsplode MagnetballDissipate")]
    [InlineData(
        "Fireball Iceball Multiball Goldenball Magnetball",
        "Booster_Fire FireballBurningLoop Booster_Freezeball Booster_Multiball GoldenballIgnite MagnetballCharge MagnetballHumLoop",
        "FireballFlying IceballFlying MultiballFlying", "NukeItFromOrbit")]
    public void Each_moment_has_its_sounds(string powers, string atActivation, string atKick, string atGoal)
    {
        foreach (var power in powers.Split(' ')) sounds.AddPower(power);
        AssertHeard(atActivation);
        // Short sounds run out during the pause. Loops do not, so the kick itself has to silence
        // them.
        StepSeconds(2);
        sounds.PlayKickSFX();
        AssertHeard(atKick);
        StepSeconds(2);
        sounds.PlayGoalSFX();
        AssertHeard(atGoal);
        StepSeconds(3);
        // After DeInit the powers are forgotten, and another goal stays silent.
        sounds.DeInit();
        sounds.PlayGoalSFX();
        AssertHeard("");
        Assert.Empty(Logged);
    }

    /// <summary>
    /// Both lists are sorted, so order is ignored but a clip playing twice fails. An empty text
    /// means silence.
    /// </summary>
    private static void AssertHeard(string names) => Assert.Equal(
        names.Split(' ', StringSplitOptions.RemoveEmptyEntries).Order(),
        Scenes.FindAll<SoundSource>().Where(static s => s.IsPlaying).Select(static s => s.Clip.Name).Order());
}
