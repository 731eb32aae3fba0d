/*
 * Holds one video at a time: Open stores it and shows the object, the yes button raises OnUnlock
 * with it, and either button then hides the object.
 */
namespace Ostrelle.Game;

/// <summary>Asks the player whether a video is to be unlocked.</summary>
public sealed class UnlockPopup : BaseBehaviour
{
    /// <summary>He wants it.</summary>
    public readonly Signal<VaultData> OnUnlock = new();

    public Button yesButton;
    public Button noButton;

    [Runtime] public VaultData focused { get; private set; }

    public void Open(VaultData vaultData)
    {
        focused = vaultData;
        Object.SetActive(true);
    }

    protected override void OnWake()
    {
        EventListener.Of(yesButton).Clicked.Add(_ =>
        {
            // The signal goes out before the popup is hidden.
            OnUnlock.Raise(focused);
            Object.SetActive(false);
        });
        EventListener.Of(noButton).Clicked.Add(_ => Object.SetActive(false));
    }
}
