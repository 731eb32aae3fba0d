namespace Ostrelle.Game;

/// <summary>Invites the player to connect his account: after he has challenged somebody, else now and then.</summary>
public sealed class UserNotifyFacebookConnect : UserNotify
{
    internal const string AfterChallengeKey = "FBPopupShownAfterHostChallenge";
    private const int Wanted = 1;
    private const int Used = 2;

    /// <summary>The first time that the player is in the menu is left alone.</summary>
    private bool mNotFromHome;
    private int mPreviousSessionCount = -1;

    /// <summary>A challenge has been played, and the next visit to the menu brings the popup.</summary>
    internal static bool IsWanted => Preferences.GetInt(AfterChallengeKey) == Wanted;

    private static UserData User => UserData.pInstance;

    /// <summary>The wish of a challenge comes first.</summary>
    public override bool CanShow()
    {
        if (IsWanted) return true;
        var canShow = mNotFromHome && !FacebookConnectPanel.pIsShown && !FacebookManager.pIsLoggedIn
            && ConnectivityMonitor.pIsInternetAvailable && IsScreenFree && IsTime();
        mNotFromHome |= !canShow;
        return canShow;
    }

    public override void Show()
    {
        if (!CanShow()) return;
        if (IsWanted) UseUpWish();
        FacebookConnectPanel.Show(null, null);
        mPreviousSessionCount = User.SessionCount;
    }

    public override bool IsDone() => !FacebookConnectPanel.pIsShown;

    private static void UseUpWish()
    {
        Preferences.Set(AfterChallengeKey, Used);
        Preferences.Save();
    }

    /// <summary>Once a session at most, and so many times within a day.</summary>
    private bool IsTime()
    {
        if (User.SessionCount <= 2 || User.SessionCount == mPreviousSessionCount) return false;
        if (!UserNotifyManager.HasModeChanged() || RewardPopupPanel.pIsPopupShown) return false;
        var hours = (ServerTime.pCurrentTime - ServerTime.Parse(UserData.GetString("FBConnectTimeStamp"))).TotalHours;
        return hours >= 24 || User.FBConnectShown < GameDataConfig.GetInt("FBConnectPopUpLimit", 2);
    }
}
