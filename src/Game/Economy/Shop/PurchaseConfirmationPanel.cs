namespace Ostrelle.Game;

/// <summary>Asks before something is bought with the game's own money.</summary>
public sealed class PurchaseConfirmationPanel : GuiPanel
{
    public Label lblItemName;
    public Label lblOkayText;

    private Action _okCallback;
    private Action _cancelCallback;

    /// <param name="yOffset">How much higher than usual it stands.</param>
    public void ShowPanel(string itemName, int cost, Action okCallback, Action cancelCallback, float yOffset)
    {
        (_okCallback, _cancelCallback) = (okCallback, cancelCallback);
        (lblItemName.Text, lblOkayText.Text) = (itemName, cost.ToString());
        showPosition = new Vector3(0, yOffset, 0);
        Show(true);
    }

    /// <summary>Bound to the button that pays.</summary>
    public void Okay() => Answer(_okCallback);

    /// <summary>Bound to the button that doesn't, which the back key presses too.</summary>
    public void Cancel() => Answer(_cancelCallback);

    /// <summary>
    /// There is one answer, however often a button is pressed while the panel goes. It goes first, or the shop that an
    /// answer may open would bring it back.
    /// </summary>
    private void Answer(Action callback)
    {
        if (!isShown) return;
        (_okCallback, _cancelCallback) = (null, null);
        Hide(true);
        callback?.Invoke();
    }
}
