namespace Ostrelle.Game;

/// <summary>Stops the match and leads on, back or out of it.</summary>
public sealed class PauseMenu : GuiPanel
{
    public static readonly Signal OnRestarting = new();
    public static readonly Signal OnGivingUp = new();
}
