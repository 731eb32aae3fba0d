namespace Ostrelle.Game;

/// <summary>Burns through the first player in its way.</summary>
public sealed class FireBall : PowerupEffect
{
    public static readonly Signal OnInitialize = new();
}
