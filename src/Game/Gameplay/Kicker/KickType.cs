namespace Ostrelle.Game;

/// <summary>How a shot is struck.</summary>
public enum KickType
{
    FreeKick, Volley, Header, BicycleKick, ScissorKick, HighVolley, LowVolley,
}
