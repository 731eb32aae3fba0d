namespace Ostrelle.Game;

/// <summary>Wipes away effects that would go on for a while. Their trails stay off.</summary>
public sealed class FxLoopTrailKiller : Component
{
    public ParticleSystem[] particleSystems = [];

    private Trail[] mTrailRenderers = [];

    public void KillFx()
    {
        foreach (var particles in particleSystems)
        {
            particles.Clear();
            particles.Time = 0;
        }
        foreach (var trail in mTrailRenderers)
        {
            trail.Clear();
            trail.Seconds = 0;
        }
    }

    protected override void OnWake() => mTrailRenderers = [.. Object.GetAllInChildren<Trail>()];
}
