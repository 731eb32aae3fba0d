namespace Ostrelle.Game;

/// <summary>Shows a new player how to shoot, before there is anything to win.</summary>
public sealed class FirstMatchMode : MatchMode
{
    public override bool ShowsPoints => false;

    public override bool ClearsPitch => true;
}
