namespace Ostrelle.Game;

/// <summary>
/// Says what is being played, and knows all levels of the career: the city, the match, its round, the kind of match, how
/// it stands.
/// </summary>
public sealed partial class StageManager : WaitList
{
    public enum Mode
    {
        None, Saga, PvP, Tournament,
    }

    private static int mCurrentRound;
    private static Mode mCurrentMode;

    public static StageManager Instance { get; private set; }

    public static Stage currentStage { get; set; }

    /// <summary>In the career the level's place among those of all cities, counted from 0.</summary>
    public static int currentMatch { get; set; }

    /// <summary>The round of the level.</summary>
    public static int pCurrentRound
    {
        get => mCurrentRound;
        set => (mCurrentRound, pCurrentScenarioCount) = (value, 0);
    }

    /// <summary>How often the career has been played through; other targets hold then.</summary>
    public static int pCurrentSagaRound { get; set; }

    public static int pCurrentScenarioCount { get; set; }

    public static MatchData.Type CurrentMatchType { get; set; }

    public static Mode pCurrentMode
    {
        get => mCurrentMode;
        private set
        {
            mCurrentMode = value;
            ZVDebug.Log(Mask.Gameplay, $"Mode set to {value}");
        }
    }

    /// <summary>The next shot opens with the camera's flight into the stadium.</summary>
    public static bool shouldIntroduceStage { get; set; }

    /// <summary>The next start of a round costs energy.</summary>
    public static bool pReduceEnergyForRound { get; set; }

    /// <summary>The newest city that the career map has found open.</summary>
    public static Stage pCurrentUnlockedStage { get; set; }

    /// <summary>None outside a match.</summary>
    public static MatchStateData matchStateData { get; set; }

    public static void SetMode(Mode inMode) => pCurrentMode = inMode;

    protected override void OnWake()
    {
        Instance = this;
        Load();
    }
}
