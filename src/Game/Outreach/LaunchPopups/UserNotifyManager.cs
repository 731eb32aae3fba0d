namespace Ostrelle.Game;

/// <summary>
/// Greets the player who comes to the main menu, or back to the game there, with a few popups: one after the other, in the
/// order of the list, and none in the first session.
/// </summary>
public sealed partial class UserNotifyManager : BaseBehaviour
{
    private static UserNotifyManager mInstance;
    private static int mFocusCount;
    private static int mTotalPopupsShown;

    /// <summary>Raised when the last popup has gone, or when there was none to show.</summary>
    public static readonly Signal OnUserNotifyCompleted = new();

    /// <summary>Raised after those popups that lessons wait for, before all others.</summary>
    public static readonly Signal OnNewsTold = new();

    public List<UserNotify> _UserNotifyList = [];

    /// <summary>Seconds before the first popup.</summary>
    public float _UserNotifyDelay = 1;

    private float mUserNotifyDelay;
    private int mCurrentIndex;
    private bool mShowingPopupsInProgress;

    /// <summary>How often the player has come back to the game, its start included.</summary>
    public static int pFocusCount => mFocusCount;

    /// <summary>The player stands in the main menu, and nothing else wants his attention.</summary>
    public static bool pCanShowPopups =>
        UserData.IsReady && UserData.pInstance.SessionCount >= 2
        && GuiPanel._ExclusiveCount == 0 && !ProductVersionController.IsComing
        && GraskFSM.pInstance && GraskFSM.pInstance.current?.name == States.MainMenu
        && !TutorialManager.IsTutorialActive
        && IsMainMenuOpen();

    /// <summary>Lessons wait for <see cref="OnNewsTold"/>.</summary>
    public static bool HasNews => mInstance && pCanShowPopups && mInstance._UserNotifyList.Exists(static popup => popup.IsNews && popup.CanShow());

    /// <summary>Starts the popups, unless they are running or have nothing to say.</summary>
    public static void CheckForPopUps()
    {
        if (mInstance && pCanShowPopups && !mInstance.mShowingPopupsInProgress) mInstance.Begin();
    }

    /// <summary>For a kind that has got something to say: now, also if the others have been waiting for it, or when the popups that are running have gone.</summary>
    internal static void CheckSoon(UserNotify kind)
    {
        if (!mInstance || !mInstance.mShowingPopupsInProgress) CheckForPopUps();
        else if (mInstance.IsAwaiting(kind)) mInstance.ShowNext();
        else OnUserNotifyCompleted.AddForNext(CheckForPopUps);
    }

    /// <summary>The player has chosen something to play since the main menu came up.</summary>
    internal static partial bool HasModeChanged();

    protected override void OnWake() => mInstance = this;

    protected override void OnFocusChanged(bool focused)
    {
        if (!focused) return;
        mFocusCount++;
        CheckForPopUps();
    }

    protected override void OnFrame()
    {
        if (!mShowingPopupsInProgress) return;
        if (mUserNotifyDelay > 0)
        {
            mUserNotifyDelay -= Clock.Delta;
            if (mUserNotifyDelay > 0) return;
            UiLoadingCursor.Show(false);
            ShowNext();
        }
        else if (mCurrentIndex >= _UserNotifyList.Count) End();
        else if (_UserNotifyList[mCurrentIndex].IsDone())
        {
            mCurrentIndex++;
            ShowNext();
        }
    }

    private static partial bool IsMainMenuOpen();

    private bool IsAwaiting(UserNotify kind) => mUserNotifyDelay <= 0 && _UserNotifyList.IndexOf(kind) == mCurrentIndex;

    private void Begin()
    {
        mCurrentIndex = _UserNotifyList.FindIndex(static popup =>
        {
            popup.Load();
            var isNext = popup.CanShow();
            ZVDebug.Log(Mask.UserNotify, $"{(isNext ? "Showing" : "Not Showing")} {popup.Name}");
            return isNext;
        });
        if (mCurrentIndex < 0)
        {
            mTotalPopupsShown = 0;
            End();
            return;
        }
        UiLoadingCursor.Show(true);
        // Even without a delay the first popup waits for the next frame.
        (mUserNotifyDelay, mShowingPopupsInProgress) = (Math.Max(_UserNotifyDelay, float.Epsilon), true);
    }

    /// <summary>What may not be shown now is passed over as soon as it says that it is done.</summary>
    private void ShowNext()
    {
        if (mCurrentIndex >= _UserNotifyList.Count || !_UserNotifyList[mCurrentIndex].IsNews) OnNewsTold.Raise();
        if (!pCanShowPopups) return;
        if (mCurrentIndex >= _UserNotifyList.Count || mTotalPopupsShown > GameDataConfig.GetInt("MaxPopupsToShow", 2))
        {
            mTotalPopupsShown = 0;
            End();
            return;
        }
        var popup = _UserNotifyList[mCurrentIndex];
        if (!popup.CanShow()) return;
        popup.Show();
        mTotalPopupsShown++;
    }

    private void End()
    {
        mShowingPopupsInProgress = false;
        OnNewsTold.Raise();
        OnUserNotifyCompleted.Raise();
    }
}
