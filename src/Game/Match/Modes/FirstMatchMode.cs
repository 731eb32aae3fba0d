namespace Ostrelle.Game;

/// <summary>Shows a new player how to shoot, before there is anything to win; then comes his first duel.</summary>
public sealed class FirstMatchMode : MatchMode
{
    public override bool ShowsPoints => false;

    public override bool ClearsPitch => true;

    /// <summary>In the duel the clock runs while others are cheered.</summary>
    public override bool IsRace => ZVMatch.pCurrentMatch is not null;

    /// <summary>The last goal of the lessons is cheered like those before it.</summary>
    public override float? LastLook => IsRace ? null : BasicsTutorialFlowManager.Pause;
}
