namespace Ostrelle.Game;

/// <summary>Asks before something is bought with the game's own money.</summary>
public sealed class PurchaseConfirmationPanel : GuiPanel
{
    private Action mOnCancel;

    public void ShowPanel(string itemName, int cost, Action okCallback, Action cancelCallback, float yOffset)
    {
        mOnCancel = cancelCallback;
        Show(true);
    }

    public void Cancel()
    {
        mOnCancel?.Invoke();
        Hide(true);
    }
}
