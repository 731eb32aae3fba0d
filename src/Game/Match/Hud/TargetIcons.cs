namespace Ostrelle.Game;

/// <summary>The pictures that a screen has for goals, points and stars.</summary>
public sealed class TargetIcons
{
    public string _GoalSpriteName = "PrizeSignedBallSmall";
    public string _ScoreSpriteName = "Tizo";
    public string _StartsSpriteName = "star";
}
