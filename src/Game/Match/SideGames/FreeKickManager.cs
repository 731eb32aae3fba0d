using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// The free-kick games, both played on the pitch of the matches: a single shot at what floats before the goal, and a run
/// of shots at cards with ever higher prizes. A visit leads back to the main menu.
/// </summary>
public sealed partial class FreeKickManager : WaitList
{
    private const string SetPath = "freekick.gpak/FreeKickSet";

    /// <summary>Raised for the state that a visit is in whenever it is set, also when it stays the same.</summary>
    public static readonly Signal<FreeKickState> OnFreeKickStateChange = new();

    private static readonly DataFile<FreeKickMiniGameData> cards = new(
        "FreeKickMiniGameData.xml", "Failed to load the FreeKickMiniGameData xml{0}", "Failed to deserialize FreeKickMiniGameData xml : {1}");

    /// <summary>A shot has been handed to the match.</summary>
    public readonly Signal OnInitializingFreeKick = new();

    /// <summary>The visit is over.</summary>
    public readonly Signal OnDeinitializingFreeKick = new();

    [Optional] public MatchLogic _MatchLogic;

    private FreeKickSet set;
    private Game game;
    private FreeKickState mFreeKickState;
    private bool isLoading;
    private bool isVisiting;

    /// <summary>What comes next by itself. There is never more than one such step, and the player's choices end it.</summary>
    private Routine nextStep;

    /// <summary>The next visit is for the card game.</summary>
    public static bool pIsMiniGame { get; set; }

    public static FreeKickManager Instance { get; private set; }

    [Runtime] public FreeKickPanel _FreeKickPanel { get; private set; }

    [Runtime] public FreeKickMiniGamePanel _MiniGamePanel { get; private set; }

    /// <summary>Offers a run while none is free.</summary>
    [Runtime] public MiniGamePanel _GamePanel { get; private set; }

    [Runtime]
    public FreeKickState pFreeKickState
    {
        get => mFreeKickState;
        private set
        {
            mFreeKickState = value;
            OnFreeKickStateChange.Raise(value);
        }
    }

    private static FreeKickMiniGameData Deck => cards.Record;

    private ScenarioLogic Shots => _MatchLogic.scenarioLogic;

    /// <summary>Without cards the rest of the game goes on.</summary>
    public override bool IsReady() => cards.IsSettled;

    protected override void OnWake()
    {
        Instance = this;
        ScenarioLogic.OnProcessCollectible.Add(HandleOnCollectibleReady);
        ScenarioLogic.OnKick.Add(HandleOnKick);
        Goal.OnStarsCollected.Add(HandleOnStarsCollected);
        MatchLogic.OnMatchEnded.Add(HandleOnMatchEnded);
        MatchLogic.StageLoaded.Add(HandleOnStageLoaded);
        RecoverTimer();
        cards.Load();
    }

    protected override void OnBegin()
    {
        if (GraskFSM.pInstance) GraskFSM.pInstance.OnStateChange.Add(HandleOnStateChange);
    }

    protected override void OnFocusChanged(bool focused) => RecoverTimer();

    /// <summary>Whoever leaves for another state, as a match does that can't be played, ends the visit.</summary>
    private void HandleOnStateChange()
    {
        EndVisit();
        if (GraskFSM.pInstance.current.name != States.MainMenu) return;
        RecoverTimer();
        StartRoutine(BringWinnings());
    }

    private void Follow(Action step, float seconds)
    {
        StopRoutine(nextStep);
        nextStep = StartRoutine(TakeStep(step, seconds));
    }

    private static IEnumerator TakeStep(Action step, float seconds)
    {
        yield return Wait.Seconds(seconds);
        step();
    }

    /// <summary>What one of the two games does in its own way.</summary>
    /// <param name="HasDeck">First one sees the cards come.</param>
    private sealed record Game(
        bool HasDeck, Action BeginMatch, Action Open, Action<List<CollectibleRewards>, CollectibleType, Vector3, SceneObject> Hit, Action UseUp, Action Judge);
}
