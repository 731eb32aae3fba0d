namespace Ostrelle.Game;

/// <summary>What is told of an online player on his page.</summary>
public sealed class MultiplayerStats
{
    public string _PlayerId;
    public string _PlayerName;
    public string _IconUrl;
    public string _Country;
    public int _TotalMatchesPlayed;
    public int _TotalMatchesWon;
    public int _TotalMatchesTied;
    public int _WinningStreak;
    public int _CurrentLevel;
    public int _Crowns;
    public MultiplayerUserData _UserCustomization = new();

    /// <summary>The latest scores in each arena, the oldest first.</summary>
    public Dictionary<string, int[]> _PrevMatchesScores = [];

    private Texture mProfileIcon;

    public Texture GetProfileIcon => mProfileIcon;

    public static MultiplayerStats Read(string json, Texture defaultIcon)
    {
        var stats = json.FromJson<MultiplayerStats>();
        stats.SetProfileIcon(stats._IconUrl, defaultIcon);
        return stats;
    }

    /// <summary>The default stays where there is no picture, or none that can be loaded.</summary>
    public void SetProfileIcon(string url, Texture defaultIcon)
    {
        _IconUrl = url;
        if (string.IsNullOrEmpty(url)) mProfileIcon = defaultIcon;
        else ResourceManager.LoadRaw<Texture>(url, icon =>
        {
            if (!icon) Log.Error("Error loading Texture :" + url);
            mProfileIcon = icon ? icon : defaultIcon;
        });
    }
}

/// <summary>The articles that an online player wears, by their ids.</summary>
public sealed class MultiplayerUserData
{
    public string _SkinId = "";
    public string _HairId = "";
    public string _ShirtId = "";
    public string _ShortsId = "";
    public string _SocksId = "";
    public string _ShoesId = "";
}
