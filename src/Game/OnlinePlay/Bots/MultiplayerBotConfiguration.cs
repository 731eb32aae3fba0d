namespace Ostrelle.Game;

/// <summary>How strong bots are, by the medals of those they meet, and how they behave.</summary>
public sealed class MultiplayerBotConfiguration : DataAsset
{
    public const string DefaultPrefix = UIProfilePictureBase.BotUUIDPrefix;

    /// <summary>By rising medals.</summary>
    public List<MultiplayerXPLevelBotConfiguration> _BotConfiguration = [];

    /// <summary>Every bot's user id begins with it.</summary>
    public string _BotUUIDPrefix = DefaultPrefix;

    /// <summary>Seconds that a bot thinks about a rematch.</summary>
    public FloatRange _RematchAcceptingDuration;
    public IntRange _MaxRematchAllowed;

    /// <summary>What a bot aims at in an arena whose players have no average yet.</summary>
    public MultiplayerBotMinAverageScore[] _MinScores = [];
}

/// <summary>The bots for one bracket of medals; each bot takes a copy along for its room.</summary>
public sealed class MultiplayerXPLevelBotConfiguration
{
    /// <summary>Both ends belong to it.</summary>
    public IntRange _Medals;
    public List<MultiplayerTierBotConfiguration> _Modes = [];
    public MultiplayerBotProfilePageData _ProfilePageData = new();

    public MultiplayerBotProfileConfiguration FindProfile(StageManager.Mode mode, TournamentStages stage) =>
        _Modes.Find(known => known._Mode == mode)?._BotProfiles.Find(profile => profile._Stage == stage);
}

public sealed class MultiplayerTierBotConfiguration
{
    public StageManager.Mode _Mode;
    public List<MultiplayerBotProfileConfiguration> _BotProfiles = [];
}

/// <summary>How a bot plays one stage of a tournament.</summary>
public sealed class MultiplayerBotProfileConfiguration
{
    public TournamentStages _Stage = TournamentStages.Final;

    /// <summary>How far above the best human average it aims, in percent.</summary>
    public IntRange _ScoreMargin;
    public IntRange _ShotsRange;

    /// <summary>How late each shot may come, in seconds.</summary>
    public FloatRange _KickTimeRange;
}

/// <summary>What a bot's profile page tells.</summary>
public sealed class MultiplayerBotProfilePageData
{
    public IntRange _TotalMedalsWonRange = new();
    public IntRange _TotalMatchesPlayed = new();
    public IntRange _WinningPercentage = new();
    public IntRange _WinningStreak = new();
    public IntRange _AverageGoalsPerMatch = new();
}

public sealed class MultiplayerBotMinAverageScore
{
    public Stage _Tier;
    public int _Score;
}
