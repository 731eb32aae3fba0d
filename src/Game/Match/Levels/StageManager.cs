namespace Ostrelle.Game;

/// <summary>Says what is being played: the city, the kind of match, the player's career so far.</summary>
public sealed class StageManager : WaitList
{
    public static StageManager Instance { get; private set; }

    public static Stage currentStage { get; set; }

    public static MatchData.Type CurrentMatchType { get; set; }

    /// <summary>The next shot opens with the camera's flight into the stadium.</summary>
    public static bool shouldIntroduceStage { get; set; }

    /// <summary>None outside a match.</summary>
    public static MatchStateData matchStateData { get; set; }

    /// <summary>One entry for each career level played; none before the profile is read.</summary>
    public static MatchInfo[] CurrentStageMatchInfo { get; set; }

    /// <summary>Takes over what the player has unlocked.</summary>
    public void OnUserLoggedIn() { }

    protected override void OnWake() => Instance = this;
}
