/*
 * Takes each powerup through activation, kick, goal and scenario end and checks which particles
 * play at each moment. The service is cloned from the shipped bundle, so the test calls Pitch and
 * Bind rather than PitchWithPowerups, which would add one with hand-made templates.
 */
namespace Ostrelle.Game.Tests;

/// <summary>The effects as they ship, each through a whole shot.</summary>
public sealed class ShippedEffectTests : PowerupTest
{
    [Theory]
    [InlineData(PowerupType.FireBall)]
    [InlineData(PowerupType.MagnetBall)]
    [InlineData(PowerupType.GoldenBall)]
    [InlineData(PowerupType.FreezeBall)]
    [InlineData(PowerupType.MultiBall)]
    [InlineData(PowerupType.BonusShot)]
    public void An_effect_shows_at_each_moment_and_leaves_nothing_behind(PowerupType type)
    {
        var shot = Pitch();
        Bundle.Open(Path.Combine(ShippedData.Files, "powerups.gpak"), out _).Get<SceneObject>("Powerups").Clone();
        Bind(shot);
        // Counted after the clone, so that the service's own objects are in both counts and only
        // what the effect makes can tell them apart.
        var before = Scenes.FindAll<Transform>(includeInactive: true).Count;
        PowerupManager.ActivatePowerup(type, 0, forceFree: true);
        var effect = PowerupManager.ActivePowerups.Single();
        Assert.True(IsPlaying(effect.initializationParticles) && !IsPlaying(effect.kickParticles));
        PowerupManager.HandleOnKick();
        Assert.True(IsPlaying(effect.kickParticles) && !IsPlaying(effect.initializationParticles));
        Assert.Contains(effect.powerupTrails, trail => trail.renderer.Enabled);
        PowerupManager.HandleOnGoal();
        Assert.True(IsPlaying(effect.goalParticles));
        PowerupManager.HandleScenarioEnd();
        StepSeconds(3);
        Assert.Equal(before, Scenes.FindAll<Transform>(includeInactive: true).Count);
        Assert.DoesNotContain(Logged, static l => l.Kind == LogKind.Exception);

        // TrueForAll is true for an empty list, so without the count an effect that has no
        // particles would pass as playing.
        static bool IsPlaying(List<ParticleSystem> systems) => systems.Count > 0 && systems.TrueForAll(static s => s.IsPlaying);
    }
}
