namespace Ostrelle.Game;

/// <summary>Something that the service gives or tells a player: a grant, a result, a message.</summary>
public sealed record ServerAwards
{
    /// <summary>The service hands an award out until the player has collected it. Its id tells it apart.</summary>
    public string id;
    public string rewardName;
    public string rewardsType;
    public string Zone;

    /// <summary>Negative amounts take away.</summary>
    public int rewardsValue;
    public int score;
    public int rank;
}

public static class ServerAwardType
{
    public const string Coins = "Coins";
    public const string Cash = "Cash";
    public const string Heart = "Heart";
    public const string UnlimitedHeart = "Unlimited Hearts";
    public const string Level = "Level";
    public const string Kick = "Kick";
    public const string Ban = "Ban";
    public const string Unban = "Unban";
    public const string Bag = "Bag";
}
