/*
 * Lights the car when the ball touches it under an active fire ball, and puts it out under a
 * freeze ball or when the match ends. OnWake ties it to the collision relays and match signals;
 * ready and triggered then decide what a contact does.
 */
namespace Ostrelle.Game;

/// <summary>A car that a fire ball sets alight and a freeze ball puts out.</summary>
public sealed class CarFire : BaseBehaviour
{
    public List<CollisionAnnouncer> colliders = [];
    public ParticleSystem fireParticles;
    public string triggerTag = "Ball";

    /// <summary>Armed by the first fire ball of the scene, and then for good.</summary>
    private bool ready;

    private bool triggered;

    public bool ParticlesHasChildren => fireParticles && fireParticles.Object.Children.Count > 0;

    public void HandleOnInitialize() => ready = true;

    public void HandleOnMatchEnded() => Reset();

    public void HandleOnCollision(Contact col, SceneObject go)
    {
        // Returns after the first change: with both powerups active, a contact of two points would
        // otherwise light the car and put it out again at once.
        foreach (var point in col.Points)
        {
            if (!ready || point.Other.Tag != triggerTag) continue;
            if (!triggered && PowerupManager.PowerupIsActive(PowerupType.FireBall))
            {
                Ignite();
                return;
            }
            if (triggered && PowerupManager.PowerupIsActive(PowerupType.FreezeBall))
            {
                Reset();
                return;
            }
        }
    }

    public void Reset()
    {
        if (triggered)
        {
            triggered = false;
            if (fireParticles) fireParticles.Stop(ParticlesHasChildren);
        }
        // Outside the check, so the loop is stopped even when this car isn't burning.
        AudioController.Stop(Sounds.CarFireLoop);
    }

    protected override void OnWake()
    {
        foreach (var relay in colliders) relay.OnCollision.Add(HandleOnCollision);
        FireBall.OnInitialize.Add(HandleOnInitialize);
        MatchLogic.OnMatchEnded.Add(HandleOnMatchEnded);
        MatchLogic.OnDeinit.Add(HandleOnMatchEnded);
    }

    /// <summary>
    /// Sets triggered first, which keeps further contacts from repeating the achievement and sounds
    /// until Reset.
    /// </summary>
    private void Ignite()
    {
        triggered = true;
        AchievementManager.Achieve(AchievementType.CarFire);
        if (fireParticles) fireParticles.Play(ParticlesHasChildren);
        AudioController.PlaySFX(Sounds.CarFireLoop, loop: true);
        AudioController.PlaySFX(Sounds.FireBallUsed);
    }
}
