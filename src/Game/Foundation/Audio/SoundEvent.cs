namespace Ostrelle.Game;

/// <summary>What happened to a music clip. Only its end is ever announced.</summary>
public enum SoundEvent
{
    Start = 0,
    End = 1,
    None = 2,
}
