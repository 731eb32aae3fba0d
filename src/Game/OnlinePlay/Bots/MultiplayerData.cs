/*
 * Describes the file's content as plain fields, which the attributes tie to its element names;
 * those often differ from the field names, so a field can be renamed but its string can't without
 * changing the file. The root holds the tiers, and each tier holds the profiles that its bots are
 * drawn from. BotDuel takes a tier and a profile, and MultiplayerBot turns the profile's ranges
 * into a player page and a plan of shots.
 */
using System.Xml.Serialization;

namespace Ostrelle.Game;

/// <summary>"MultiplayerData.xml": what challenges of invented players are drawn from.</summary>
public sealed class MultiplayerData
{
    /// <summary>Loaded by whoever needs it first.</summary>
    public static readonly DataFile<MultiplayerData> File = new("MultiplayerData.xml", "Failed to load the multiplayerdata  xml : {0}", "Failed to load the multiplayerdata  xml : {0}, {1}");

    /// <summary>
    /// The order in the file matters: BotDuel plays the first.
    /// </summary>
    [XmlElement("MultiplayerTier")] public MultiplayerTier[] _Tier = [];
    [XmlElement("OpponentSearchDuration")] public float _OpponentSearchDuration;
    [XmlElement("PreMatchUiDuration")] public float _PreMatchTime;

    /// <summary>So many of the latest scores make a player's average.</summary>
    [XmlElement("AverageScoreRounds")] public int _MinRoundsForAvgScore;
    [XmlElement("RematchAvailablityDuration")] public float _RematchAvailablityDuration;
    [XmlElement("BotRematchWaitDurationMin")] public float _BotRematchWaitDurationMin;
    [XmlElement("BotRematchWaitDurationMax")] public float _BotRematchWaitDurationMax;
    [XmlElement("BotsCoinsRange")] public IntRange _BotsCoinsRange;
    [XmlElement("AcceptRematchTimer")] public float _AcceptRematchTimer;
    [XmlElement("OpponentWaiTimer")] public float _OpponentWaitTimer;
    [XmlElement("BotRematchAcceptCount")] public float _BotRematchAcceptCount;
}

public sealed class MultiplayerTier
{
    [XmlElement("Name")] public string _Name;
    [XmlElement("Id")] public int _Id;
    [XmlElement("BetAmount")] public int _BetAmount;
    /// <summary>
    /// In seconds; it ends a BotDuel even if the bot has shots left.
    /// </summary>
    [XmlElement("Duration")] public float _Duration;
    [XmlElement("Reward")] public int _Reward;
    [XmlElement("Icon")] public string _Icon;
    [XmlElement("BKGTexture")] public string _Background;
    /// <summary>
    /// BotDuel picks one of them by chance, without comparing the player's average.
    /// </summary>
    [XmlElement("BotProfileData")] public MultiplayerBotProfileData[] _BotProfileData = [];
    [XmlElement("AvailableRoomsCount")] public IntRange _AvailableRoomsCount;
}

/// <summary>An opponent for players of a certain strength.</summary>
public sealed class MultiplayerBotProfileData
{
    [XmlElement("BotType")] public MultiplayerBotDifficulty _BotType;

    /// <summary>The averages of the players whom he meets.</summary>
    [XmlElement("PlayerScoreRange")] public IntRange _PlayerScoreRange;
    [XmlElement("LevelRange")] public IntRange _LevelPlayedRange;
    [XmlElement("WinningStreakRange")] public IntRange _WinningStreakRange;
    [XmlElement("MatchesPlayedRange")] public IntRange _MatchesPlayedRange;
    /// <summary>
    /// From 0 to 100; the number of wins is worked out from it and the matches played.
    /// </summary>
    [XmlElement("WinPercentageRange")] public IntRange _WinPercentageRange;

    /// <summary>What he scores himself.</summary>
    [XmlElement("BotScoreRange")] public IntRange _ScoreRange;
    /// <summary>
    /// Shots planned for one match, among which the score aimed at is divided.
    /// </summary>
    [XmlElement("ShotsRange")] public IntRange _ShotsRange;
    /// <summary>
    /// Seconds from one shot to the next, not from the start: at 4 seconds each, a tier of 30
    /// seconds leaves time for 7 shots of 10.
    /// </summary>
    [XmlElement("KickTimeRange")] public FloatRange _KickTimeRange;
}

public enum MultiplayerBotDifficulty
{
    /// <summary>
    /// XML serialization matches these by name, not by number, so the spelling has to agree with
    /// the file.
    /// </summary>
    InititalRounds = 0, SemiPro = 1, Pro = 2, Expert = 3, Legend = 4, Godlike = 5,
}
