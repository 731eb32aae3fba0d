/*
 * Handles clicks on one print colour. An unlocked colour is set and saved at once; a locked one is
 * shown unsaved while a popup asks for the price. Okay tries to pay, and on success unlocks and
 * saves the colour; a failed payment or a cancel puts the earlier colour back.
 */
namespace Ostrelle.Game;

/// <summary>One colour for the print on the shirt. The rainbow has to be bought, once for ever.</summary>
public sealed class CustomJerseyColorSlot : Component
{
    private const int RAINBOW_TEXT_PRICE = 99;

    /// <summary>
    /// Static, so that no other slot can be clicked during a preview and take the previewed colour
    /// for the one to go back to.
    /// </summary>
    private static bool purchaseInProgress;

    public SpriteWidget colorSprite;
    public SceneObject lockSprite;

    /// <summary>Seen on the colour that the shirt has now.</summary>
    public SceneObject chosenMark;
    public Label costLabel;
    public CustomJerseyColor jerseyColor;

    [Runtime] public bool isLocked { get; private set; }

    private static int Cost => GameDataConfig.GetInt("RainbowPackCost", RAINBOW_TEXT_PRICE);

    /// <summary>Bound to the slot. A locked colour shows on the shirt while the player decides.</summary>
    public void HandleOnClick()
    {
        if (purchaseInProgress) return;
        if (!isLocked)
        {
            SetColor();
            return;
        }
        purchaseInProgress = true;
        // Read before the preview overwrites it.
        var lastColor = JerseyManager.Instance.jerseyColor;
        JerseyManager.SetJerseyColor(jerseyColor);
        GuiManager.Instance.ShowPurchaseConfirmation(
            Localization.Get("rainbowColors"), Cost, () => HandlePurchasePopupOkay(lastColor), () => HandlePurchasePopupCancel(lastColor));
    }

    protected override void OnBegin()
    {
        // Only the rainbow can be locked, and the mere presence of its key in the user data opens
        // it.
        isLocked = jerseyColor == CustomJerseyColor.RAINBOW && !PlayerIOManager.UserData.HasObjectExist(UserData.RAINBOW_TEXT_KEY);
        UpdateUI();
    }

    protected override void OnFrame() => chosenMark.SetActive(JerseyManager.Instance.jerseyColor == jerseyColor);

    /// <summary>
    /// The static flag outlives the slot, so a popup left unanswered would keep later clicks
    /// ignored.
    /// </summary>
    protected override void OnSwitchedOff() => purchaseInProgress = false;

    private void HandlePurchasePopupOkay(CustomJerseyColor lastColor)
    {
        purchaseInProgress = false;
        var purchase = new Purchase(Money.Cash, Cost, static () => PlayerIOManager.UserData.SetCustomData(UserData.RAINBOW_TEXT_KEY, UserData.RAINBOW_TEXT_KEY));
        var result = purchase.Pay();
        if (result == Purchase.Result.Paid)
        {
            isLocked = false;
            UpdateUI();
            SetColor();
            return;
        }
        // Every result but Paid comes here, so the preview is gone before the player is sent for
        // more money.
        JerseyManager.SetJerseyColor(lastColor);
        if (result == Purchase.Result.TooPoor) UiPurchase.SendForMore(Money.Cash, Cost);
    }

    private static void HandlePurchasePopupCancel(CustomJerseyColor lastColor)
    {
        purchaseInProgress = false;
        JerseyManager.SetJerseyColor(lastColor);
    }

    private void SetColor()
    {
        JerseyManager.SetJerseyColor(jerseyColor);
        JerseyManager.Instance.SaveToDatabase();
    }

    private void UpdateUI()
    {
        var color = Color.Lerp(CustomJerseyColorStrings.ColorOf(jerseyColor), Color.White, 0.1f);
        // A channel of 0 is lifted to 0.1 by the white, and when locked to 0.3, halfway to the
        // grey.
        colorSprite.Color = isLocked ? Color.Lerp(color, new Color(0.5f, 0.5f, 0.5f), 0.5f) : color;
        lockSprite.SetActive(isLocked);
        costLabel.Object.Parent.SetActive(isLocked);
        costLabel.Text = Cost.ToString();
    }
}
