namespace Ostrelle.Game;

/// <summary>
/// An opponent without a person. The master gives him a name, plans his shots and speaks for him; all games replay the same
/// plan, so any of them can take over as master.
/// </summary>
public sealed partial class KOTournamentBotPlayer : KOTournamentPlayer
{
    public const string ScoringSequenceKey = "ScoringSequence";
    public const string CurrentShotIndexKey = "BOT-ShotIdx";

    private const int MostShots = 200;

    /// <summary>Of plans, until one doesn't end level.</summary>
    private const int MostDraws = 20;

    private readonly int[] mScoringValues =
        [0, ScenarioScoreRecord._InnerGoalScore, ScenarioScoreRecord._MidGoalScore, ScenarioScoreRecord._OuterGoalScore];

    private readonly ScoringSystem mScoringSystem = new();

    private KOTournamentStageMatch match;

    /// <summary>None until the plan of this period has arrived.</summary>
    private BotScoringShot[] mScoringSequence;
    private bool isPlanUnderWay;
    private int mCurrentShotIndex;
    private int predictedScore;

    public override bool IsBot => true;

    /// <summary>An extra time goes on from the score of the tie.</summary>
    public void BeginPeriod(KOTournamentStageMatch inMatch)
    {
        match = inMatch;
        (mScoringSequence, isPlanUnderWay, mCurrentShotIndex) = (null, false, 0);
        if (!match.IsPlayingUnderExtraTime) predictedScore = 0;
        mScoringSystem.ResetToDefault();
    }

    /// <param name="time">Seconds since the period began.</param>
    public void PlayUntil(double time)
    {
        while (mCurrentShotIndex < mScoringSequence?.Length && mScoringSequence[mCurrentShotIndex]._ScoreTime < time) TakeShot(mScoringSequence[mCurrentShotIndex]._ScoringIndex);
    }

    public override void End() => SetProperty(new Dictionary<string, object> { [GMPY_PROPKEY_Score] = predictedScore, [PROPKEY_PlayerStatus] = (int)Status.Ended });

    protected override void OnPropertiesUpdated(Dictionary<string, object> properties)
    {
        if (properties.TryGetValue(ScoringSequenceKey, out var plan)) mScoringSequence = ReadPlan(plan);
        base.OnPropertiesUpdated(properties);
    }

    protected override void OnFrame()
    {
        if (!IsMine || !CanReachRoom) return;
        if (UserID is null) TakeIdentity();
        if (match is not null && mScoringSequence is null && !isPlanUnderWay && pStatus is >= Status.EnteringGamePlay and <= Status.StartedPlaying) PrepareScoreSequence();
        AnswerWhenDue();
    }

    /// <summary>A master whose game was changed may have written it.</summary>
    private BotScoringShot[] ReadPlan(object plan) => RoomValues.ReadRecord<BotScoringShot[]>(plan) is not { } shots ? null
        : [.. shots.Where(shot => shot is not null && shot._ScoringIndex >= 0 && shot._ScoringIndex < mScoringValues.Length).Take(MostShots)];

    private void TakeShot(int zone)
    {
        mCurrentShotIndex++;
        var points = BotPlan.Shoot(mScoringSystem, zone, mScoringValues);
        predictedScore += points;
        if (!IsMine || !CanReachRoom) return;
        SetProperty(new Dictionary<string, object>
        {
            [CurrentShotIndexKey] = mCurrentShotIndex, [GMPY_PROPKEY_Score] = predictedScore, [CurrentShotScoreKey] = points,
            [CurrentMultiplierKey] = mScoringSystem.pCurrentMultiplier, [MultiplierProgressKey] = mScoringSystem.pMultiplierInProgress,
            [GoalsScoredKey] = GoalsScored + Math.Sign(zone), [TotalGoalsKey] = TotalGoals + Math.Sign(zone),
        });
    }

    private void PrepareScoreSequence()
    {
        isPlanUnderWay = true;
        if (mBotConfig?.FindProfile(KOTournamentManager.Mode, ToldStage) is not { } profile) return;
        var players = match.GetPlayersInMatch<KOTournamentPlayer>();
        var best = players.Where(static player => !player.IsBot).Select(static player => player.AvgScore).DefaultIfEmpty().Max();
        best = Math.Max(best, MultiplayerBotManager.pInstance.GetMinimumAvgScore(match.GetStage));
        BotScoringShot[] shots;
        var draws = 0;
        do shots = BotPlan.Draw(profile, best, match.GetDuration, mScoringValues);
        while (++draws < MostDraws && WouldEndLevel(shots, players));
        SetProperty(ScoringSequenceKey, shots.ToJson());
    }

    /// <summary>Bots among themselves play no extra time, so the tree would name a winner for no reason that can be seen.</summary>
    private bool WouldEndLevel(BotScoringShot[] shots, List<KOTournamentPlayer> players) => players.TrueForAll(static player => player.IsBot)
        && players.Exists(player => player != this && ReadPlan(player.GetProperty<object>(ScoringSequenceKey)) is { } others && Count(others) == Count(shots));

    private int Count(BotScoringShot[] shots) => BotPlan.Count(shots, match.GetDuration, mScoringValues);
}
