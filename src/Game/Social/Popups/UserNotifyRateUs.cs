/*
 * CanShow joins settings, stored preferences and the player's progress into one answer. Show asks
 * it once more and opens the dialog, and IsDone then holds back until either of the dialog's
 * signals calls OnClosed.
 */
namespace Ostrelle.Game;

/// <summary>Asks players who know the game for a rating: at every fifth level, or after some matches.</summary>
public sealed class UserNotifyRateUs : UserNotify
{
    private const string MatchesKey = "TotalMatchesTracker";
    private const string RatedKey = "USER_RATING_DONE";
    /// <summary>
    /// Holds the moment after which the question may come again, not that of the last showing:
    /// UiRateUs adds RateUsAppearTime hours, by default 24, before it stores it.
    /// </summary>
    private const string NextTimeKey = "RateUsShownAt";
    private const string LevelKey = "RateUsLevelKey";

    [Optional] public UiRateUs _RateUs;

    private bool mRateUsOpened;

    private static int Matches => UserData.pInstance.GetPlayersTotalMatches();

    public override bool CanShow() =>
        _RateUs && GameDataConfig.GetBool("RateUsEnabled", false) && VersionUpdateInfo.Published is { HasStore: true } && KnowsTheGame() && MayRateThisVersion() && IsDay() && (IsLevel() || IsMatch());

    public override void Show()
    {
        mRateUsOpened = CanShow();
        if (!mRateUsOpened) return;
        _RateUs.Show(true);
        _RateUs.OnClose.AddOnce(OnClosed);
        _RateUs.OnRateUs.AddOnce(OnClosed);
    }

    public override bool IsDone() => !mRateUsOpened && IsScreenFree;

    /// <summary>Matches of the first launches don't count for <see cref="IsMatch"/>.</summary>
    private static bool KnowsTheGame()
    {
        // Up to the limit, the present total is stored as a baseline. With a limit of 3, the
        // fourth launch passes here, the baseline stays as it was, and IsMatch counts from it.
        if (Preferences.GetInt(ZVAnalyticsManager.LaunchCount) > GameDataConfig.GetInt("SessionsToShowRateUs", 3)) return true;
        if (Preferences.GetInt(MatchesKey, -1) == Matches) return false;
        Preferences.Set(MatchesKey, Matches);
        Preferences.Save();
        return false;
    }

    private static bool MayRateThisVersion()
    {
        if (!Preferences.Has(RatedKey)) return true;
        var version = Preferences.GetText(RatedKey);
        // Whoever has rated is asked again only under another version, and only if the setting
        // allows it.
        return version.Length > 0 && version != ProductSettings.GetProductVersion() && GameDataConfig.GetBool("RateUsOnNewVersion", false);
    }

    private static bool IsDay() => !Preferences.Has(NextTimeKey) || ServerTime.pCurrentTime > ServerTime.Parse(Preferences.GetText(NextTimeKey));

    private static bool IsLevel()
    {
        var levels = StageManager.CurrentStageMatchInfo?.Length ?? 0;
        var interval = GameDataConfig.GetInt("RateUsAppearsInLevel", 5);
        // At 10 levels and an interval of 5 the question is due, but UiRateUs stores the 10 when
        // it is shown, so this next holds at 15.
        return interval > 0 && levels >= interval && levels % interval == 0 && Preferences.GetInt(LevelKey, -1) < levels;
    }

    private static bool IsMatch()
    {
        // With a baseline of 12 and a total of 22, 10 matches count, a multiple of 5.
        var matches = Matches - Preferences.GetInt(MatchesKey);
        var interval = GameDataConfig.GetInt("TotalMatchesToShowRateUs", 5);
        return interval > 0 && matches > 0 && matches % interval == 0;
    }

    private void OnClosed() => mRateUsOpened = false;
}
