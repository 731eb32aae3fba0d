namespace Ostrelle.Bench;

/// <summary>To a main menu that takes the player's touch: services up, logged in, loading screen gone.</summary>
internal sealed class MenuMs() : LaunchFigure("Main menu after ", seconds: 4)
{
    public override string Name => "menu-ms";

    public override double Aim => 1500;
}
