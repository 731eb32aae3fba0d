namespace Ostrelle.Game;

/// <summary>The layers of everything that takes part in a shot, and who of them meets whom.</summary>
public static class PitchLayers
{
    public const string Ball = "Ball";
    public const string GoalFrame = "GoalFrame";

    /// <summary>Volumes that only ask for the ball: the goal, its surroundings, the net.</summary>
    public const string BallTrigger = "BallTrigger";

    public const string Keeper = "Keeper";
    public const string Defender = "Defender";
    public const string Collectible = "Collectible";
    public const string TargetBoard = "TargetBoard";

    private static readonly string[] all = ["Default", Ball, GoalFrame, BallTrigger, Keeper, Defender, Collectible, TargetBoard];

    /// <summary>Only the ball scores, misses and hits players: neither a diving keeper nor a passing prop does.</summary>
    public static void Apply()
    {
        foreach (var layer in (string[])[BallTrigger, Keeper, Defender])
            foreach (var other in all)
                Physics.Ignore(Layers.Number(layer), Layers.Number(other), other != Ball);
        // The balls of a multi ball start from one spot.
        Physics.Ignore(Layers.Number(Ball), Layers.Number(Ball));
    }
}
