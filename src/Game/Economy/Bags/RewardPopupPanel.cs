namespace Ostrelle.Game;

/// <summary>
/// Thanks the player with a bag, for connecting an account or for rating the game. His profile notes for what until he has
/// collected it: if the popup is lost, the main menu brings it again.
/// </summary>
public sealed class RewardPopupPanel : GuiPanel
{
    private const string Rating = "RateUsCollectBagType";
    private const string Connection = "FBCollectBagType";

    public Label _SuccessMessage;
    public TextureWidget _BagTexture;

    /// <summary>Set before the popup is shown for a rating.</summary>
    public static bool pRateUsReward { get; set; }

    public static bool pIsPopupShown { get; private set; }

    /// <summary>A bag has been earned and not been collected.</summary>
    public static bool IsDue => !pIsPopupShown && (UserData.HasKey(Rating) || UserData.HasKey(Connection));

    /// <summary>The setting that names the bag, and the mark in the profile.</summary>
    private static string Occasion => pRateUsReward ? Rating : Connection;

    /// <summary>Says that the account is ready, and how friends find the player.</summary>
    internal static string AccountMessage => string.Format(Localization.Get("fb_conn_success"), UserData.pBudyCode);

    private static string BagType => GameDataConfig.GetString(Occasion, pRateUsReward ? BagManager.BagID_Common : BagManager.BagID_Premium);

    public static void ShowAgain()
    {
        pRateUsReward = UserData.HasKey(Rating);
        Show();
    }

    public static void Show()
    {
        UserData.pInstance.SaveObject(Occasion, 1);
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

    protected override void OnRemoved()
    {
        base.OnRemoved();
        pIsPopupShown = false;
    }

    /// <summary>Waits its turn behind a bag that is on the screen.</summary>
    private static void GiveBag()
    {
        UserData.RemoveKey(Occasion);
        UIBagController.ShowBags([new(BagManager.Prob_RuleKey_Default, BagType)]);
        UserData.Save();
        pIsPopupShown = pRateUsReward = false;
    }

    private void Fill()
    {
        _SuccessMessage.Object.SetActive(!pRateUsReward);
        _SuccessMessage.Text = AccountMessage;
        _BagTexture.Texture = UIBagController.GetBagTextureFor(BagType);
    }
}
