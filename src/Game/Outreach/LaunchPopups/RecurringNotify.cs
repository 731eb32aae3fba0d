namespace Ostrelle.Game;

/// <summary>A kind that comes again and again: at every n-th launch, and whenever the player has come back so often.</summary>
public abstract class RecurringNotify : UserNotify
{
    private bool mShownOnLaunch;
    private int mPreviousFocusCount = -1;

    /// <summary>The launches between two popups; 0 for none.</summary>
    protected abstract int LaunchInterval { get; }

    /// <summary>The returns to the game between two popups; 0 for none.</summary>
    protected abstract int FocusInterval { get; }

    protected bool IsDue => IsDueAtLaunch || IsDueAtFocus;

    private bool IsDueAtLaunch =>
        LaunchInterval > 0 && !mShownOnLaunch && Preferences.GetInt(ZVAnalyticsManager.LaunchCount, -1) % LaunchInterval == 0;

    private bool IsDueAtFocus
    {
        get
        {
            var count = UserNotifyManager.pFocusCount;
            return FocusInterval > 0 && count != mPreviousFocusCount && count > 0 && count % FocusInterval == 0;
        }
    }

    /// <summary>Notes that this turn is taken; false when there is none.</summary>
    protected bool TakeTurn()
    {
        if (IsDueAtLaunch) return mShownOnLaunch = true;
        if (!IsDueAtFocus) return false;
        mPreviousFocusCount = UserNotifyManager.pFocusCount;
        return true;
    }
}
