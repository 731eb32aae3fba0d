namespace Ostrelle.Game;

/// <summary>How far the player has come: also asked by who knows no levels.</summary>
public sealed partial class StageManager
{
    /// <summary>One entry for each career level played; none before the profile is read.</summary>
    public static MatchInfo[] CurrentStageMatchInfo { get; set; }
}
