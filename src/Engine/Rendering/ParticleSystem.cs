namespace Ostrelle.Engine;

/// <summary>Sparks, smoke and the like, in game time.</summary>
public sealed class ParticleSystem : Component
{
    public bool IsPlaying { get; private set; }

    /// <summary>Plays this system and, if wished, all below it.</summary>
    public void Play(bool withChildren = true) => Switch(true, withChildren);

    /// <summary>Gives out no more particles; those that fly live out their time.</summary>
    public void Stop(bool withChildren = true) => Switch(false, withChildren);

    private void Switch(bool plays, bool withChildren)
    {
        IsPlaying = plays;
        if (!withChildren) return;
        foreach (var system in GetAllInChildren<ParticleSystem>()) system.IsPlaying = plays;
    }
}
