/*
 * Invents a bot's name, outfit, bracket and career, and keeps them as player properties, which the
 * getters here read back. The game that looks after the bot calls TakeIdentity from OnFrame while
 * UserID is null; it gathers the values in one dictionary and writes them together. DrawLevel
 * picks the bracket, Describe derives the figures from it, and PrepareScoreSequence later gets it
 * through mBotConfig to plan the shots. Until IsFirstMatchOver, medals and clothes are drawn by
 * other rules. ShowResult carries the career on after a match.
 */
namespace Ostrelle.Game;

/// <summary>Who the bot pretends to be, and what his page tells of him.</summary>
public sealed partial class KOTournamentBotPlayer
{
    public const string BotConfigPicked = "BotConfig";
    public const string TotalMedalsKey = "BOT-TMDW";
    public const string TotalMatchesPlayedKey = "BOT-TMP";
    public const string TotalMatchesWonKey = "BOT-TMW";
    public const string WinningStreakKey = "BOT-WS";
    public const string TotalGoalsKey = "BOT-TG";

    /// <summary>
    /// The text by which DrawSet knows an article's id in a set. The comparison is ordinal, so the
    /// small "hair" matters. Skin, face and ball are not looked for in the set but drawn one by
    /// one.
    /// </summary>
    private static readonly (ArticleType Type, string IdPart)[] setParts =
        [(ArticleType.shirt, "Shirt"), (ArticleType.shoes, "Shoes"), (ArticleType.shorts, "Shorts"), (ArticleType.socks, "Socks"), (ArticleType.hair, "hair")];

    public int TotalGoals => GetProperty(TotalGoalsKey, 0);

    public int TotalMatchesPlayed => GetProperty(TotalMatchesPlayedKey, 0);

    public int TotalMatchesWon => GetProperty(TotalMatchesWonKey, 0);

    public int TotalMedalsWon => GetProperty(TotalMedalsKey, 0);

    public int WinningStreak => GetProperty(WinningStreakKey, 0);

    /// <summary>How strong he is: as this game knows it of his bracket, for a master whose game was changed may have written the record.</summary>
    public MultiplayerXPLevelBotConfiguration mBotConfig =>
        RoomValues.ReadRecord<MultiplayerXPLevelBotConfiguration>(GetProperty<string>(BotConfigPicked))?._Medals is { } bracket ? MultiplayerBotManager.pInstance.GetBotConfigForMedal(bracket._Min) : null;

    /// <summary>No service knows him, so he brings all that his page tells.</summary>
    public override partial void ShowProfile();

    public override void ShowResult(bool hasWon, int tier)
    {
        base.ShowResult(hasWon, tier);
        // The base starts from MedalsBefore, but these counts grow from their own last value, so a
        // second call for the same match would count it twice. Goals are missing here because
        // TakeShot has already added them.
        var results = new Dictionary<string, object> { [TotalMatchesPlayedKey] = TotalMatchesPlayed + 1, [WinningStreakKey] = hasWon ? WinningStreak + 1 : 0 };
        if (hasWon)
        {
            results[TotalMatchesWonKey] = TotalMatchesWon + 1;
            // Grows with wins alone: a defeat lowers CurrentMedal, through the base, but not what
            // he has won in total.
            results[TotalMedalsKey] = TotalMedalsWon + MedalSystemManager.GetAmountOnWinForMode(KOTournamentManager.CurrentGameType, tier);
        }
        SetProperty(results);
    }

    private void TakeIdentity()
    {
        var isKnown = BasicsTutorialFlowManager.IsFirstMatchOver && UserData.pInstance.GetPlayersTotalMatches() > 1;
        var news = new Dictionary<string, object>
        {
            [NameKey] = isKnown ? Utilities.GetGuestName(useCached: false) : BasicsTutorialFlowManager.GetRandomBotName(),
            [PROPKEY_BuddyCode] = Utilities.GetUniqueKey(useCached: false),
            [UserIdKey] = MultiplayerBotManager.pInstance.GetBotUUIDPrefix + Guid.NewGuid(),
            [CustomisedAvatarKey] = (BasicsTutorialFlowManager.IsFirstMatchOver ? DrawOutfit() : DrawSet()).ToJson(),
            [PROPKEY_PlayerStatus] = (int)Status.InitCompleted,
        };
        // Without a bracket the career's keys stay unwritten, and the getters fall back to 0.
        if (DrawLevel() is { } level) Describe(level, news);
        SetProperty(news);
    }

    /// <summary>From the bracket in which the room's players are matched.</summary>
    private static MultiplayerXPLevelBotConfiguration DrawLevel()
    {
        var bots = MultiplayerBotManager.pInstance;
        var lowest = Math.Max(ZVMultiplayerManager.GetRoomProperty(ZVMultiplayerRoomProperty.MinSkillLevel, 0), bots.GetMinMedalOfBot);
        // The lower end is held within the bots' medals: if they cover 10 to 500, a room from 700
        // draws from 500 up, and a room from 0 draws from 10 up.
        return bots.GetBotConfigForMedal(Chance.Range(Math.Min(bots.GetMaxMedalOfBot, lowest), ZVMultiplayerManager.GetRoomProperty(ZVMultiplayerRoomProperty.MaxSkillLevel, 0)));
    }

    private static void Describe(MultiplayerXPLevelBotConfiguration level, Dictionary<string, object> news)
    {
        var (page, first) = (level._ProfilePageData, BasicsTutorialFlowManager.IsFirstMatchOver ? null : BasicsTutorialFlowManager.Instance);
        // The last bracket has no end, but nobody has more medals than he has won.
        var won = page._TotalMedalsWonRange.GetRandomValue() / 2 * 2;
        // Capped by the even total above: with 340 won, a bracket from 100 without an end gives
        // 100 to 340. Rounding down to even numbers below, say 233 to 232, can't lift him over
        // that total.
        var medals = first ? Chance.Inclusive(first._MinBotMedals, first._MaxBotMedals) : Chance.Inclusive(level._Medals._Min, Math.Min(level._Medals._Max, won));
        var matches = page._TotalMatchesPlayed.GetRandomValue();
        news[BotConfigPicked] = level.ToJson();
        news[MedalKey] = medals / 2 * 2;
        news[AvgScoreKey] = 0;
        news[PROPKEY_CountryName] = Chance.Pick(GameDataConfig.GetStringArray("MultiplayerBotCountries", ["US", "GB", "AU"]));
        news[TotalMedalsKey] = won;
        news[TotalMatchesPlayedKey] = matches;
        // Taken from the matches just drawn, so that the page adds up: 40 matches at 55 percent
        // are 2200 / 100 = 22 wins. Multiplying first keeps a whole-number division from losing
        // the share.
        news[TotalMatchesWonKey] = matches * page._WinningPercentage.GetRandomValue() / 100;
        news[WinningStreakKey] = page._WinningStreak.GetRandomValue();
        news[TotalGoalsKey] = matches * page._AverageGoalsPerMatch.GetRandomValue();
    }

    /// <summary>Anything that players can buy for cash. Guests are called by codes, so their heads and shirts have to tell them apart.</summary>
    private static KOPlayerAvatarData DrawOutfit()
    {
        var outfit = new KOPlayerAvatarData();
        // Other bots count too. Whoever's outfit has not arrived yet gives null and is passed
        // over.
        var others = PlayerManager.Players.OfType<KOTournamentPlayer>().Select(static player => player.CustomisedAvatarData).Where(static worn => worn is not null).ToArray();
        foreach (var type in Enum.GetValues<ArticleType>())
            outfit[type] = DrawFrom(type, article => type is not (ArticleType.face or ArticleType.hair or ArticleType.shirt) || !others.Any(worn => worn[type] == article.ID));
        return outfit;
    }

    /// <summary>A set that goes together, and not the player's own one.</summary>
    private static KOPlayerAvatarData DrawSet()
    {
        var outfit = new KOPlayerAvatarData();
        var set = CatalogueManager.GetRandomAvatarSet(Mannequin.HasInstance() ? Mannequin.Instance[ArticleType.shirt]?.ID ?? "" : "", "Event_Shirt_01");
        // A part that the set lacks becomes empty text, as in a fresh outfit, and never null.
        foreach (var (type, part) in setParts) outfit[type] = set.Find(id => id.Contains(part, StringComparison.Ordinal)) ?? "";
        outfit[ArticleType.skin] = DrawFrom(ArticleType.skin, static _ => true);
        outfit[ArticleType.face] = DrawFrom(ArticleType.face, static _ => true);
        outfit[ArticleType.ball] = DrawFrom(ArticleType.ball, static ball => ball.isShippedWithApp);
        return outfit;
    }

    /// <summary>
    /// Gives the id of a random article that is sold for cash and suits the caller, or empty text
    /// if there is none; Pick is never given an empty list.
    /// </summary>
    private static string DrawFrom(ArticleType type, Predicate<AbstractArticle> suits)
    {
        var articles = CatalogueManager.GetArticleList(type).FindAll(article => article.purchaseable && article._CurrencyType == Money.Cash && suits(article));
        return articles.Count > 0 ? Chance.Pick(articles).ID : "";
    }
}
