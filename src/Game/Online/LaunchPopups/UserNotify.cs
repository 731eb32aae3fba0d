namespace Ostrelle.Game;

/// <summary>What the sequence of launch popups asks of each kind.</summary>
public interface IUserNotify
{
    bool pShownOnLaunch { get; set; }

    bool IsReady();

    void Show();

    bool CanShow();

    bool IsDone();
}

/// <summary>
/// A kind of popup that greets the player in the main menu. It knows whether it has something to say; when its turn comes
/// is up to <see cref="UserNotifyManager"/>, which waits until it is done.
/// </summary>
public abstract class UserNotify : BaseBehaviour, IUserNotify
{
    public virtual bool pShownOnLaunch { get; set; }

    public virtual bool IsReady() => true;

    /// <summary>Fetches what the answer of <see cref="CanShow"/> depends on.</summary>
    public virtual void Load() { }

    public virtual void Show() { }

    /// <summary>May note down that it was asked: one showing asks when the kind is picked, before it shows, and within that.</summary>
    public virtual bool CanShow() => true;

    public virtual bool IsDone() => false;

    /// <summary>No screen wants the player's whole attention.</summary>
    protected static bool IsScreenFree => GuiPanel._ExclusiveCount == 0;

    protected static bool CanLog() => ZVDebug.CanLog(Mask.UserNotify);

    protected static void Log(string text) => ZVDebug.Log("UserNotify::" + text, Mask.UserNotify);
}
