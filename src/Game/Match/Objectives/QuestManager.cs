namespace Ostrelle.Game;

/// <summary>Knows what each level asks for, and counts it while a round is played.</summary>
public sealed partial class QuestManager : WaitList
{
    /// <summary>Whether the round in force ends with its time, not with its kicks.</summary>
    public static readonly Signal<bool> OnLifeStatus = new();

    /// <summary>The ball has hit a coin, worth so much.</summary>
    public static readonly Signal<int> OnGoldCollected = new();

    /// <summary>An item that a level may ask for has been hit.</summary>
    public readonly Signal<CollectibleType> OnItemCollect = new();

    [Optional] public UiTargetObjective _UiTargetObjective;
    public List<QuestItemBundlePath> _BundlePaths = [];

    private ZVQuestData mCurrentQuestData;
    private MatchStateData watchedMatch;
    private bool mAcceptingSwipes;

    public static QuestManager Instance { get; private set; }

    /// <summary>The round being played; none outside the career.</summary>
    public static RoundData CurrentRound => Instance ? Instance.GetRoundData() : null;

    /// <summary>What counts the present round; after a level it stays for the screens that tell of it.</summary>
    [Runtime] public Quest pCurrentQuest { get; set; }

    /// <summary>Sets up the round that the match begins with, or none: what the last match has left would run on in it.</summary>
    public void UpdateCurrentQuestList()
    {
        WatchMatch(StageManager.matchStateData);
        if (QuickPlay.pInstance) ResetRoundScenarios();
        BeginRewards();
        ForgetItem();
        pCurrentQuest?.Clear();
        pCurrentQuest = null;
        mCurrentQuestData = FindQuestData();
        if (FindRound() is not { } round) return;
        if (watchedMatch is not null) round.Played = watchedMatch.matchScoreRecord;
        pCurrentQuest = round.Type switch
        {
            Quest_Type.TIMER => new QuestTimer(),
            Quest_Type.SHOOT => new QuestShoot(),
            _ => null,
        };
        pCurrentQuest?.OnAccepted(round);
        TellLifeStatus();
        if (!_UiTargetObjective) return;
        _UiTargetObjective.Hide(false);
        _UiTargetObjective.SetObjectives(round);
        _UiTargetObjective.Show(true);
    }

    public void ResetRoundScenarios()
    {
        if (mCurrentQuestData) mCurrentQuestData.ClearRoundScenarios();
    }

    protected override void OnWake()
    {
        Instance = this;
        MatchLogic.OnDeinit.Add(OnMatchDeinit);
        ScenarioLogic.OnAcceptingSwipes.Add(OnAcceptingSwipes);
        ScenarioLogic.OnKick.Add(OnKick);
        Goal.OnStarsCollected.Add(StarCollected);
        PauseMenu.OnGivingUp.Add(OnGivingUp);
        LevelInit.OnLevelReady.Add(OnLevelReady);
        Load();
    }

    protected override void OnFrame()
    {
        if (mAcceptingSwipes && !TutorialManager.IsBlockingInput) pCurrentQuest?.OnUpdate();
    }

    private static ZVQuestData FindQuestData()
    {
        if (!MatchMode.Current.HasRounds) return null;
        var levels = StageManager.GetMatches();
        var index = StageManager.currentMatch;
        if (levels is null || index < 0 || index >= levels.Length) return null;
        var level = QuickPlay.pInstance ? QuickPlay.pInstance._MatchData : levels[index];
        return level ? level._QuestData : null;
    }

    private RoundData FindRound()
    {
        var round = StageManager.pCurrentRound;
        return mCurrentQuestData && round >= 0 && round < mCurrentQuestData.GetNumberOfRounds() ? mCurrentQuestData._RoundData[round] : null;
    }

    private void OnMatchDeinit() => WatchMatch(null);

    private void OnAcceptingSwipes(bool inAccepting)
    {
        mAcceptingSwipes = inAccepting;
        TellLifeStatus();
    }

    /// <summary>Until the next kick a retake takes back what the last shot has brought.</summary>
    private void OnKick()
    {
        ForgetItem();
        if (GetRoundData() is { } round) round.pCurrentCollectedStarsCount = 0;
    }

    private void OnGivingUp() => mAcceptingSwipes = false;

    private void TellLifeStatus() => OnLifeStatus.Raise(pCurrentQuest is QuestTimer);

    private void WatchMatch(MatchStateData match)
    {
        watchedMatch?.OnChange.Remove(OnMulliganDone);
        watchedMatch = match;
        watchedMatch?.OnChange.Add(OnMulliganDone);
    }
}
