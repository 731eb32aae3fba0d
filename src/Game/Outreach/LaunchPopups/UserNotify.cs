namespace Ostrelle.Game;

/// <summary>
/// A kind of popup that greets the player in the main menu. It knows whether it has something to say; when its turn comes
/// is up to <see cref="UserNotifyManager"/>, which waits until it is done.
/// </summary>
public abstract class UserNotify : BaseBehaviour
{
    /// <summary>No screen wants the player's whole attention.</summary>
    protected static bool IsScreenFree => GuiPanel._ExclusiveCount == 0;

    /// <summary>It is about the player's money or his place, and comes before what he can learn.</summary>
    public virtual bool IsNews => false;

    public virtual bool IsReady() => true;

    /// <summary>Fetches what the answer of <see cref="CanShow"/> depends on.</summary>
    public virtual void Load() { }

    /// <summary>May note down that it was asked: one showing asks when the kind is picked, before it shows, and within that.</summary>
    public abstract bool CanShow();

    public abstract void Show();

    /// <summary>Nothing of this kind is on the screen or on its way there. Until then all others wait.</summary>
    public abstract bool IsDone();
}
