namespace Ostrelle.Game;

/// <summary>What the kicker does. The names begin those of his clips.</summary>
public enum PlayerState
{
    Idle, Run, Bicycle_Kick, Volley, Header, Low_Volley, High_Volley, Scissor_Kick,
}
