/*
 * Plays a match from a plan that is made beforehand. The constructor draws the profile, and Init
 * then fills a list of shots, each with its zone and its time. After StartMatch, OnUpdate compares
 * the timer with the next shot's time, counts the shot on the score card and raises
 * OnBotScoreUpdate, until the shots run out or EndMatch stops him. The plan is reckoned with a
 * score card of its own, so streaks count in it as they will in play.
 */
namespace Ostrelle.Game;

/// <summary>
/// A rival who needs no network: drawn from "MultiplayerData.xml", he takes his shots by himself. Whoever plays against him moves him on
/// in each frame.
/// </summary>
public sealed class MultiplayerBot
{
    /// <summary>
    /// Crowns are rounded down to a multiple of this: 238 becomes 235.
    /// </summary>
    private const int CoinStep = 5;

    /// <summary>He has taken a shot.</summary>
    public readonly Signal<MultiplayerScoreCard> OnBotScoreUpdate = new();

    /// <summary>What a shot brings, by the goal's zones, from the miss on.</summary>
    public readonly int[] mScoringValues =
        [0, ScenarioScoreRecord._InnerGoalScore, ScenarioScoreRecord._MidGoalScore, ScenarioScoreRecord._OuterGoalScore];

    private MultiplayerBotProfileData mProfileData;
    private BotScoringShot[] mShots = [];
    private MultiplayerScoreCard mScoreCard;
    private bool mIsInProgress;
    /// <summary>
    /// Seconds since StartMatch; the planned times are counted from there, too.
    /// </summary>
    private float mTimer;
    private int mShotIndex;

    public MultiplayerBot(MultiplayerBotProfileData profile, string[] countries, IntRange coins)
    {
        mProfileData = profile;
        // Has to come before Init, which takes the name for the score card from it.
        pBotProfile = GenerateBotProfile(countries, coins);
        Init();
    }

    /// <summary>What his page would tell.</summary>
    public MultiplayerStats pBotProfile { get; }

    public MultiplayerScoreCard pScoreCard => mScoreCard;

    /// <summary>Another match: he thinks of new shots.</summary>
    public void Init()
    {
        mShotIndex = 0;
        mScoreCard = new MultiplayerScoreCard { _Name = pBotProfile._PlayerName };
        mShots = PrepareScoreSequence();
    }

    /// <summary>
    /// Rewinds the time and the shots but not the score card, so another match needs Init first, or
    /// its points are added to the old ones.
    /// </summary>
    public void StartMatch() => (mTimer, mIsInProgress, mShotIndex) = (0, true, 0);

    public void EndMatch(MultiplayerMatchResult result, int reward)
    {
        (mScoreCard._MatchStatus, mScoreCard._Reward) = (result, reward);
        (mTimer, mIsInProgress, mShotIndex) = (0, false, 0);
    }

    public void OnUpdate()
    {
        if (!mIsInProgress || mShotIndex >= mShots.Length) return;
        mTimer += Clock.Delta;
        // One shot a frame at most: if a long frame passes the times of two, the second follows in
        // the next frame.
        if (mTimer <= mShots[mShotIndex]._ScoreTime) return;
        mScoreCard.Count(mScoringValues[mShots[mShotIndex++]._ScoringIndex]);
        OnBotScoreUpdate.Raise(mScoreCard);
    }

    private MultiplayerStats GenerateBotProfile(string[] countries, IntRange coins)
    {
        // Drawn once, since the wins are derived from it: 45 percent of 33 matches gives 14, the
        // fraction dropped.
        var matches = mProfileData._MatchesPlayedRange.GetRandomValue();
        return new MultiplayerStats
        {
            _PlayerName = Utilities.GetGuestName(useCached: false),
            _Country = countries is { Length: > 0 } ? Chance.Pick(countries) : null,
            _CurrentLevel = mProfileData._LevelPlayedRange.GetRandomValue(),
            _TotalMatchesPlayed = matches,
            _TotalMatchesWon = mProfileData._WinPercentageRange.GetRandomValue() * matches / 100,
            _WinningStreak = mProfileData._WinningStreakRange.GetRandomValue(),
            _Crowns = coins.GetRandomValue() / CoinStep * CoinStep,
        };
    }

    /// <summary>After each shot only those zones are in question that bring his average nearer to his aim.</summary>
    private BotScoringShot[] PrepareScoreSequence()
    {
        var shots = new BotScoringShot[mProfileData._ShotsRange.GetRandomValue()];
        // What an average shot has to bring: 1000 points over 8 shots make 125. The lower bound of
        // 1 avoids a division by zero when no shots are drawn; the plan is then empty and he never
        // shoots.
        var perShot = BotPlan.ToTens(mProfileData._ScoreRange.GetRandomValue()) / Math.Max(1, shots.Length);
        var (plan, time, candidates) = (new MultiplayerScoreCard(), 0f, Enumerable.Range(0, mScoringValues.Length).ToArray());
        for (var i = 0; i < shots.Length; i++)
        {
            var zone = Chance.Pick(candidates);
            plan.Count(mScoringValues[zone]);
            // Times add up: pauses of 3 and 4 seconds put the shots at 3 and 7.
            time += mProfileData._KickTimeRange.GetRandomValue();
            shots[i] = new BotScoringShot { _ScoringIndex = zone, _ScoreTime = time };
            candidates = FindCandidates(plan._Score / (i + 1), perShot, plan.Multiplier);
        }
        return shots;
    }

    private int[] FindCandidates(int average, int perShot, int multiplier)
    {
        var isBehind = average < perShot;
        // With an average of 120 and a multiplier of 2, a bot who is behind needs a zone worth
        // more than 60. One who is exactly on his aim counts as ahead and looks for less.
        int[] better = [.. Enumerable.Range(0, mScoringValues.Length).Where(zone => isBehind ? multiplier * mScoringValues[zone] > average : multiplier * mScoringValues[zone] < average)];
        // No zone may qualify, as when the average is above the best one's value; then the best
        // zone is taken if he is behind, otherwise the miss.
        return better.Length > 0 ? better : [Array.IndexOf(mScoringValues, isBehind ? mScoringValues.Max() : mScoringValues.Min())];
    }
}
