namespace Ostrelle.Game;

/// <summary>The moments of a shot at which a trail begins or ends.</summary>
public enum TriggerTime
{
    Never, Init, Kick, Goal,
}
