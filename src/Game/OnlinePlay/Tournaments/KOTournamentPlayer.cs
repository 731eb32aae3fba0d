namespace Ostrelle.Game;

/// <summary>A player of the game's matches: his score, his combo and what he looks like.</summary>
public partial class KOTournamentPlayer : ZVKOTournamentPlayer
{
    public const string CurrentShotScoreKey = "CSS";
    public const string CurrentMultiplierKey = "CMS";
    public const string MultiplierProgressKey = "MPK";
    public const string GoalsScoredKey = "GLSR";
    public const string MedalKey = "MK";
    public const string AvgScoreKey = "ASK";
    public const string CustomisedAvatarKey = "CusAv";

    /// <summary>Raised in all games after each shot, with its points.</summary>
    public readonly Signal<KOTournamentPlayer, int> OnShotCompleted = new();

    /// <summary>None until it is loaded.</summary>
    public Texture mAvatarPicture;

    private KOPlayerAvatarData mAvatarData;
    private Texture mCountryTexture;

    /// <summary>How far this game lets a player go whom it looks after: the screens let its own one on, the clocks the bots.</summary>
    public Status MayReach { get; private set; } = Status.WaitingGamePlaySetup;

    public int CurrentShotScore => GetProperty(CurrentShotScoreKey, 0);

    public int CurrentMultiplier => GetProperty(CurrentMultiplierKey, 0);

    public float MultiplierProgressValue => GetProperty(MultiplierProgressKey, 0f);

    public int GoalsScored => GetProperty(GoalsScoredKey, 0);

    public int ToldGoals => GetTold(GoalsScoredKey, 0);

    /// <summary>As the screens show them.</summary>
    public int CurrentMedal
    {
        get => GetProperty(MedalKey, 0);
        set => SetProperty(MedalKey, value);
    }

    /// <summary>What he had when the match began.</summary>
    public int MedalsBefore { get; private set; }

    /// <summary>What the player scores on average in this arena: bots aim at it.</summary>
    public int AvgScore
    {
        get => GetProperty(AvgScoreKey, 0);
        set => SetProperty(AvgScoreKey, value);
    }

    /// <summary>None until it has arrived. Who can't be read wears what everybody begins with.</summary>
    public KOPlayerAvatarData CustomisedAvatarData
    {
        get => mAvatarData ??= GetProperty<object>(CustomisedAvatarKey) is { } worn ? RoomValues.ReadRecord<KOPlayerAvatarData>(worn) ?? new() : null;
        set => SetProperty(CustomisedAvatarKey, value.ToJson());
    }

    public Texture pAvatarPicture
    {
        get => mAvatarPicture;
        set => mAvatarPicture = value;
    }

    public Texture GetCountry()
    {
        if (!mCountryTexture) mCountryTexture = UserData.FindCountryFlag(CountryID);
        return mCountryTexture;
    }

    public override void Init()
    {
        base.Init();
        if (!IsLocal) return;
        CustomisedAvatarData = KOPlayerAvatarData.OfLocalPlayer();
        mAvatarPicture = UserData.pPicture;
    }

    /// <summary>His place among the players of a match, himself included. Who has as many points shares the better one.</summary>
    public int RankAmong(KOTournamentPlayer[] players) => 1 + players.Count(other => other.Score > Score);

    public void RememberMedals() => MedalsBefore = CurrentMedal;

    public void Release(Status status) => MayReach = status > MayReach ? status : MayReach;

    /// <summary>From here on the player has to be let on again.</summary>
    public void Hold(Status status) => MayReach = status;

    /// <summary>Takes his seat in a match, and leaves nothing of the last one.</summary>
    public void TakeSeat()
    {
        var fresh = FreshValues();
        fresh[PROPKEY_PlayerStatus] = (int)Status.WaitingGamePlaySetup;
        SetProperty(fresh);
    }

    public override void Reset()
    {
        if (IsMine) SetProperty(FreshValues());
    }

    /// <summary>After each shot; one write, so that nobody sees the points without the shot.</summary>
    public void OnShotEnd(int shotScore, int multiplier, float multiplierProgressValue)
    {
        var shot = new Dictionary<string, object>
        {
            [GMPY_PROPKEY_Score] = Score + shotScore, [MultiplierProgressKey] = multiplierProgressValue, [CurrentShotScoreKey] = shotScore,
        };
        if (multiplier != CurrentMultiplier) shot[CurrentMultiplierKey] = multiplier;
        if (shotScore > 0) shot[GoalsScoredKey] = GoalsScored + 1;
        SetProperty(shot);
    }

    /// <summary>The last shot of the period has been taken.</summary>
    public virtual void End() => pStatus = Status.Ended;

    /// <summary>What the match gives or costs him. Nobody loses more medals than he had.</summary>
    public int GetMedalsFor(bool hasWon, int tier) => hasWon
        ? MedalSystemManager.GetAmountOnWinForMode(KOTournamentManager.CurrentGameType, tier)
        : -Math.Min(MedalsBefore, MedalSystemManager.GetAmountOnLoseForMode(KOTournamentManager.CurrentGameType, tier));

    /// <summary>Puts on show what the match has given or cost.</summary>
    public virtual void ShowResult(bool hasWon, int tier) => CurrentMedal = MedalsBefore + GetMedalsFor(hasWon, tier);

    public virtual partial void ShowProfile();

    /// <summary>Whoever's it is.</summary>
    public static partial void HideProfile();

    /// <summary>What a player's values are before his first shot.</summary>
    protected virtual Dictionary<string, object> FreshValues() => new()
    {
        [GMPY_PROPKEY_Score] = 0, [CurrentShotScoreKey] = 0, [CurrentMultiplierKey] = 1, [MultiplierProgressKey] = 1f, [GoalsScoredKey] = 0,
    };

    protected override void OnPropertiesUpdated(Dictionary<string, object> properties)
    {
        base.OnPropertiesUpdated(properties);
        if (properties.ContainsKey(CurrentShotScoreKey)) OnShotCompleted.Raise(this, CurrentShotScore);
    }
}

/// <summary>What an online player wears and kicks, by the ids of the articles.</summary>
public sealed class KOPlayerAvatarData
{
    public string _SkinId = "";
    public string _HairId = "";
    public string _ShirtId = "";
    public string _ShortsId = "";
    public string _SocksId = "";
    public string _ShoesId = "";
    public string _BallId = "";
    public string _FaceId = "";

    public static KOPlayerAvatarData OfLocalPlayer()
    {
        var data = new KOPlayerAvatarData();
        if (!Mannequin.HasInstance()) return data;
        foreach (var article in Mannequin.Instance.GetArticleList())
            if (article) data[article.type] = article.ID;
        return data;
    }

    public string this[ArticleType type]
    {
        get => type switch
        {
            ArticleType.skin => _SkinId,
            ArticleType.hair => _HairId,
            ArticleType.shirt => _ShirtId,
            ArticleType.shorts => _ShortsId,
            ArticleType.socks => _SocksId,
            ArticleType.shoes => _ShoesId,
            ArticleType.ball => _BallId,
            ArticleType.face => _FaceId,
            _ => "",
        };
        set
        {
            switch (type)
            {
                case ArticleType.skin: _SkinId = value; break;
                case ArticleType.hair: _HairId = value; break;
                case ArticleType.shirt: _ShirtId = value; break;
                case ArticleType.shorts: _ShortsId = value; break;
                case ArticleType.socks: _SocksId = value; break;
                case ArticleType.shoes: _ShoesId = value; break;
                case ArticleType.ball: _BallId = value; break;
                case ArticleType.face: _FaceId = value; break;
            }
        }
    }
}
