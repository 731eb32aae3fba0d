using System.Collections;

namespace Ostrelle.Game;

/// <summary>The way to the people who help players; each edition of the game has its own.</summary>
public class SupportManager
{
    private const float TimeOut = 30;

    private static SupportManager mInstance;
    private static bool mTryingToShowHelp;

    /// <summary>Support by mail is always there.</summary>
    public static bool IsReady => true;

    public static void Init<T>() where T : SupportManager, new() => mInstance = new T();

    public static SupportManager GetInstance()
    {
        if (mInstance is null) ZVDebug.LogError("Support Manager not initialised, please initialise it first");
        return mInstance;
    }

    /// <summary>Asking again while help is on its way does nothing.</summary>
    public static void ShowHelp()
    {
        if (!mTryingToShowHelp) UtBehaviour.RunRoutine(TryToShowHelp());
    }

    protected virtual void OnShowHelp() => OnShowHelp([], []);

    /// <summary>What is known about the player is for a help service; a mail doesn't carry it.</summary>
    protected virtual void OnShowHelp(Dictionary<string, string> metadata, string[] tags) => Utilities.SendEmail();

    private static IEnumerator TryToShowHelp()
    {
        mTryingToShowHelp = true;
        UiLoadingCursor.Show(true);
        var start = Clock.UtcNow;
        while (!IsReady && !HasTimedOut(start, TimeOut)) yield return null;
        // Until the next frame a second press belongs to the first one.
        yield return null;
        UiLoadingCursor.Show(false);
        mTryingToShowHelp = false;
        if (IsReady) GetInstance()?.OnShowHelp();
        else
        {
            if (GuiManager.HasInstance()) GuiManager.Instance.Popup.ShowPanel("hs_support_timeout", "ok", null, "", null, showCancel: false, inTitle: "hs_error_title");
            ZVDebug.LogError("Support Manager Timed Out");
        }
    }

    private static bool HasTimedOut(DateTime start, float seconds) => (Clock.UtcNow - start).TotalSeconds > seconds;
}
