namespace Ostrelle.Game;

/// <summary>Shown until the opponent is there: what the network does.</summary>
public sealed class UITurnbased : ZVUI
{
    public Label _ConnectionState;
}
