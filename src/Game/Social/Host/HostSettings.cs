namespace Ostrelle.Game;

/// <summary>"HostSystem.xml": who the host is, and how often he is heard of. Times are in minutes.</summary>
public sealed class HostSettings
{
    public List<string> HostNames = [];
    public string HostUserID = "";
    public string HostCountry = "";

    /// <summary>The bundle with his pictures, which are named like him.</summary>
    public string HostIcon = "";
    public HostChallengeSetup Challenge;
    public List<HostGiftingSetUp> GiftingSetups = [];
}

public sealed class HostChallengeSetup
{
    /// <summary>How long a challenge stands, if the game's settings don't say.</summary>
    public int ChallengesFrequency;

    /// <summary>From leaving the game to the reminder; 0 for none.</summary>
    public int ChallengeNotificationTime;
    public int ChallengeNotificationID;

    /// <summary>The cities he plays in, the easiest first.</summary>
    public List<int> AllowedStages = [];
}

public sealed class HostGiftingSetUp
{
    public int FirstTimeDelay;
    public int GiftingFrequency;
    public int GiftingQuantity;

    /// <summary>From leaving the game to the reminder; 0 for none.</summary>
    public int NotificationTimer;
    public int NotificationID;
    public CurrencyType GiftingType;
}
