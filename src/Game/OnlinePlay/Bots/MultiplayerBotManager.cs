/*
 * Holds the one loaded configuration and picks from it by medals, mode and tournament stage. Init
 * starts the load, and until its callback has stored the asset the getters answer with zero, an
 * empty list or defaults. A bracket of medals is found first, and then the profile for mode and
 * stage within it.
 */
namespace Ostrelle.Game;

/// <summary>Answers how bots are to be, from "MultiplayerBotConfiguration"; without it, bots are plain.</summary>
public sealed class MultiplayerBotManager
{
    private const string ConfigurationPath = "multiplayerbots.gpak/MultiplayerBotConfiguration";

    private static MultiplayerBotManager instance;

    private MultiplayerBotConfiguration mBotConfiguration;

    public static MultiplayerBotManager pInstance => instance ??= new MultiplayerBotManager();

    /// <summary>
    /// Trusts the brackets' rising order, as the maximum does: only the first one is looked at.
    /// </summary>
    public int GetMinMedalOfBot => Levels is [var first, ..] ? first._Medals._Min : 0;

    public int GetMaxMedalOfBot => Levels is [.., var last] ? last._Medals._Max : 0;

    /// <summary>Seconds.</summary>
    public float GetBotRematchDuration => mBotConfiguration ? mBotConfiguration._RematchAcceptingDuration.GetRandomValue() : 0;

    public int GetBotMaxRematchAllowed => mBotConfiguration ? mBotConfiguration._MaxRematchAllowed.GetRandomValue() : 0;

    public string GetBotUUIDPrefix => mBotConfiguration ? mBotConfiguration._BotUUIDPrefix : MultiplayerBotConfiguration.DefaultPrefix;

    private List<MultiplayerXPLevelBotConfiguration> Levels
    {
        get
        {
            // Only reported: callers go on with an empty list, so their answers become 0 or null.
            if (!mBotConfiguration) ZVDebug.LogError("Bot configuration is not found");
            else if (mBotConfiguration._BotConfiguration.Count == 0) ZVDebug.LogError("Bot configuration count is zero");
            return mBotConfiguration ? mBotConfiguration._BotConfiguration : [];
        }
    }

    public void Init()
    {
        // Does nothing once the asset is there; after a failed load another call tries again.
        if (!mBotConfiguration) ResourceManager.Load<MultiplayerBotConfiguration>(ConfigurationPath, OnConfigurationLoadEvent);
    }

    /// <summary>The last level also takes all that no other one covers.</summary>
    public MultiplayerXPLevelBotConfiguration GetBotConfigForMedal(int botMedals)
    {
        var levels = Levels;
        // With brackets of 0 to 99 and 100 to 199, 250 gets the second, and so would a number
        // below 0. Without any bracket the result is null.
        return levels.Find(level => level._Medals.IsInRange(botMedals)) ?? levels.LastOrDefault();
    }

    public MultiplayerBotProfileConfiguration GetBotConfigForMode(StageManager.Mode mode, TournamentStages tournamentStage, int botMedals) =>
        GetBotConfigForMode(mode, tournamentStage, GetBotConfigForMedal(botMedals));

    /// <summary>
    /// Null if the level is null or lacks the mode or the stage, so callers have to check.
    /// </summary>
    public MultiplayerBotProfileConfiguration GetBotConfigForMode(
        StageManager.Mode mode, TournamentStages tournamentStage, MultiplayerXPLevelBotConfiguration level) =>
        level?.FindProfile(mode, tournamentStage);

    /// <summary>
    /// The tier is the number of a Stage. A row with a score of 0 counts as an answer; only a
    /// missing row or configuration leads to the game data's value.
    /// </summary>
    public int GetMinimumAvgScore(int tier) =>
        (mBotConfiguration ? Array.Find(mBotConfiguration._MinScores, row => (int)row._Tier == tier)?._Score : null)
        ?? GameDataConfig.GetInt("BotMinAvgScore", 500);

    private void OnConfigurationLoadEvent(MultiplayerBotConfiguration configuration)
    {
        if (configuration) mBotConfiguration = configuration;
        else Log.Error("Failed to load the setting" + ConfigurationPath);
    }
}
