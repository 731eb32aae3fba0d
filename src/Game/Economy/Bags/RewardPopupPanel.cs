namespace Ostrelle.Game;

/// <summary>Thanks the player with a bag, for connecting an account or for rating the game.</summary>
public sealed class RewardPopupPanel : GuiPanel
{
    public Label _SuccessMessage;
    public TextureWidget _BagTexture;

    /// <summary>Set before the popup is shown for a rating.</summary>
    public static bool pRateUsReward { get; set; }

    public static bool pIsPopupShown { get; private set; }

    private static string BagType =>
        pRateUsReward ? GameDataConfig.GetString("RateUsCollectBagType", BagManager.BagID_Common) : GameDataConfig.GetString("FBCollectBagType", BagManager.BagID_Premium);

    public static void Show()
    {
        pIsPopupShown = true;
        var parent = GuiManager.HasInstance() ? GuiManager.Instance._OverlayPanels.Object : null;
        GuiManager.Open<RewardPopupPanel>("Panel - RewardPopUp", static popup => popup.Fill(), parent, onFailed: GiveBag);
    }

    public void OnCollect()
    {
        if (!isShown) return;
        Hide(true);
        GiveBag();
    }

    /// <summary>Waits its turn behind a bag that is on the screen.</summary>
    private static void GiveBag()
    {
        UIBagController.ShowBags([new(BagManager.Prob_RuleKey_Default, BagType)]);
        pIsPopupShown = pRateUsReward = false;
    }

    private void Fill()
    {
        _SuccessMessage.Object.SetActive(!pRateUsReward);
        _BagTexture.Texture = UIBagController.GetBagTextureFor(BagType);
    }
}
