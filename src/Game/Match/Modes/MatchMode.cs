namespace Ostrelle.Game;

/// <summary>
/// What a kind of match answers to those who play, show and count it. The usual answers stand here: a new kind is one class
/// that says where it differs, and its line in the list.
/// </summary>
public abstract class MatchMode
{
    private static readonly Dictionary<MatchData.Type, MatchMode> modes = new()
    {
        [MatchData.Type.Career] = new LevelMode(),
        [MatchData.Type.Blitz] = new BlitzMode(),
        [MatchData.Type.Challenge] = new ChallengeMode(),
        [MatchData.Type.RealTimeMultiplayer] = new LiveMode(),
        [MatchData.Type.TurnBasedMultiplayer] = new TurnMode(),
        [MatchData.Type.FREEKICK] = new CardMode(),
        [MatchData.Type.FTUE] = new FirstMatchMode(),
    };

    /// <summary>That of the match being played.</summary>
    public static MatchMode Current => Of(StageManager.CurrentMatchType);

    /// <summary>Its rounds ask for something, and can be lost. It keeps its stadium from one to the next.</summary>
    public virtual bool HasRounds => false;

    /// <summary>The player learns in it what he can do.</summary>
    public virtual bool HasLessons => false;

    /// <summary>A shot can be taken once more.</summary>
    public virtual bool HasRetakes => false;

    /// <summary>What helps the player is bought during the shot.</summary>
    public virtual bool SellsPowerups => false;

    /// <summary>What helps the player was picked and paid for before the match.</summary>
    public virtual bool HasPickedBoosters => false;

    /// <summary>It ends with its time.</summary>
    public virtual bool HasClock => false;

    /// <summary>Who is faster gets more shots: nobody waits for cheers.</summary>
    public virtual bool IsRace => false;

    /// <summary>The ball is shot at cards. The camera stays with them.</summary>
    public virtual bool HasCards => false;

    /// <summary>Goals are what it is about: they are cheered and counted.</summary>
    public virtual bool CountsGoals => !HasCards;

    /// <summary>Whether a shot is to be cheered isn't known when the ball is in.</summary>
    public virtual bool KeepsSuspense => false;

    /// <summary>The points of a goal fly up where the ball went in.</summary>
    public virtual bool ShowsPoints => CountsGoals;

    /// <summary>The player is told in words how his shot was.</summary>
    public virtual bool HasWords => false;

    /// <summary>Others see each shot in step with the player: nothing is left to chance, and the next one comes when they are ready.</summary>
    public virtual bool IsWatched => false;

    /// <summary>The mode has something to show first, and then begins the first shot itself.</summary>
    public virtual bool HasOwnOpening => false;

    /// <summary>Whoever has set its shots begins each of them.</summary>
    public virtual bool IsLed => false;

    /// <summary>The pitch is cleared for whoever is shown on it.</summary>
    public virtual bool ClearsPitch => false;

    /// <summary>Seconds in which one sees how the last shot has ended; none leaves it to who ends the match.</summary>
    public virtual float? LastLook => null;

    public static MatchMode Of(MatchData.Type type) => modes[type];

    /// <param name="index">The place of a level in the career. Other matches are put together when they are played, one at a time.</param>
    public virtual MatchData FindMatch(int index) => StageManager.GetCustomMatchData();

    /// <summary>The shots being played; none if there is no such match.</summary>
    public virtual List<ScenarioData> ListShots(MatchData match) => match ? match.scenarios : null;

    public virtual int CountShots(MatchData match) => ListShots(match)?.Count ?? 0;

    public virtual int CountScore(MatchScoreRecord record) => 0;

    /// <summary>Takes the price of the match when the ball is kicked.</summary>
    /// <returns>Whether it is settled: it isn't asked for again then.</returns>
    public virtual bool Charge() => true;

    /// <summary>The energy that one more try costs now.</summary>
    /// <param name="hasKicked">The present shot has been taken.</param>
    public virtual int GetRestartPrice(bool hasKicked) => 0;

    /// <summary>The player wants to begin again.</summary>
    /// <param name="hasKicked">The present shot has been taken.</param>
    /// <returns>False if he lacks the energy.</returns>
    public virtual bool PayRestart(bool hasKicked) => true;

    /// <summary>Hands the result in.</summary>
    /// <param name="onKept">What follows the end; none while a bonus shot may still come.</param>
    public virtual void Submit(MatchScoreRecord record, Action onKept) => onKept?.Invoke();

    protected static void Spend(int energy)
    {
        if (PlayerIOManager.Energy is { } store && store) store.LostEnergy(energy);
    }
}
