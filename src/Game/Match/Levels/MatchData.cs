namespace Ostrelle.Game;

/// <summary>
/// The definition of a match. Career levels keep theirs in the bundles of the cities; all other matches are put together
/// when they are played.
/// </summary>
public sealed class MatchData : DataAsset
{
    public enum Type
    {
        Career, Blitz, Challenge, RealTimeMultiplayer, TurnBasedMultiplayer, FREEKICK, FTUE,
    }

    public Type type;

    /// <summary>Puts the levels of a city in order; -1 for matches put together at run time.</summary>
    public int id;

    public int stageId;
    public string _StageName = "";

    /// <summary>How good the keeper is in every shot of a career level; 0 leaves the goal empty.</summary>
    public int goalieDifficulty = 1;

    /// <summary>The shots of a match that has no rounds, in their order.</summary>
    public List<ScenarioData> scenarios;

    /// <summary>The rounds of a career level.</summary>
    public ZVQuestData _QuestData;

    /// <summary>The city in whose stadium it is played.</summary>
    public Stage stage = Stage.Indoor;

    /// <summary>What the wall wears; none or empty picks something that suits the city.</summary>
    public string defenderUniformBundleName;

    /// <summary>What a goal adds to the score of a blitz.</summary>
    public int scoreBonus = 10;

    public string[] rewardPackageNames = ["", "", ""];

    /// <summary>The path of the stadium.</summary>
    public string stageModel;

    /// <summary>What the player may use for free in this match.</summary>
    public FreePowerup[] powerupList;

    /// <summary>Charges of a powerup that the player gets for free.</summary>
    public struct FreePowerup
    {
        public PowerupType powerupType;
        public int count;
    }
}
