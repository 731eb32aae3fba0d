namespace Ostrelle.Game;

/// <summary>What waits beside the footballer: the free bag and the league.</summary>
public sealed partial class UiMainMenu
{
    /// <summary>Says that the bag is free.</summary>
    public SceneObject _FreeBag;
    public TextureWidget _BagTexture;
    public Button _BagButton;
    public Label _BonusBagTimer;
    [Clips("Appear", "Disappear")] public Anim3D _BagAnim3D;

    /// <summary>A video for some cash, while no bag is free.</summary>
    public Button _FreeCashVideoAdBtn;

    /// <summary>Seconds between two looks at the bag.</summary>
    public float _BonusBagIntervalCheck = 5;

    /// <summary>The shield of the player's league.</summary>
    public SpriteWidget _Trophy;
    public Label _LBTimerWidget;
    [Clips("RankUp", "RankDown")] public Anim3D _LBRankVariationAnim;

    /// <summary>Seconds between two looks at the clock.</summary>
    public float _RefreshTime = 1;

    private float mBonusBagIntervalCheck;
    private float mRefreshTIme;
    private bool mShowBagForCurrentVisit = true;
    private string mLastAnimPlayedOnBagIcon = "";

    public void OnProfileClick()
    {
        if (isShown) UiProfile.ShowUi(UserData.pInstance.UUID);
    }

    /// <summary>The first win has been looked at.</summary>
    public void OnClickingLB()
    {
        if (!isShown) return;
        if (Preferences.Has(UserData.PLAYERS_FIRST_WIN)) Preferences.Set(UserData.PLAYERS_FIRST_WIN, 0);
        UiLeaderboard.ShowUI();
    }

    public void OnBagBtnClick()
    {
        if (BagManager.CanShowBonus()) HandleOnFreeBagClick();
        else if (!UIBagController.pIsBagShowing) HandleOnUnavailBagClick();
    }

    public void HandleOnFreeBagClick()
    {
        if (UIBagController.pIsBagShowing) return;
        mBonusBagIntervalCheck = 0;
        UiRewardsBagScreen.OnOpenBagPanelClosed.AddOnce(HandleOnBagClosed);
        MenuLessons.Learn(MenuLessons.FreeBag);
        UIBagController.ShowBonusOpenBag();
        _FreeBag.SetActive(false);
    }

    /// <summary>Other bags are for sale.</summary>
    public void HandleOnUnavailBagClick()
    {
        if (Doorway.Ships("purchaseui.gpak")) UiShop.ShowUi("Bags", "");
        else NotificationPanel.ShowUI(string.Format(Localization.Get("next_free_bag"), TimeUtilities.GetTimerStringShort((long)BagManager.GetBonusRemainingTime())));
    }

    public void OnFreeCashClicked()
    {
        if (isShown) StoreVideo.Watch(StorePurchaseCurrencyType.SoftCurrency, nameof(UiMainMenu));
    }

    /// <summary>A free bag stays in sight; one that has to be waited for comes and goes.</summary>
    public void CheckBagStatus()
    {
        var isFree = BagManager.CanShowBonus();
        _FreeBag.SetActive(isFree);
        _BonusBagTimer.Object.Parent.SetActive(!isFree);
        _FreeCashVideoAdBtn.Object.SetActive(!isFree && TizoAdManager.HasVideos);
        var isWanted = isFree || mShowBagForCurrentVisit;
        if (isFree && mLastAnimPlayedOnBagIcon == "Appear") return;
        mLastAnimPlayedOnBagIcon = isWanted || mLastAnimPlayedOnBagIcon == "Disappear" ? "Appear" : "Disappear";
        _BagAnim3D.Play(mLastAnimPlayedOnBagIcon);
    }

    public void UpdateLBRankAnim(int current)
    {
        var last = WeeklyLeague.pRank;
        var isFirstWin = Preferences.GetInt(UserData.PLAYERS_FIRST_WIN, 0) == 1;
        var hasMoved = isFirstWin || (last != WeeklyLeague.NoRank && last != current);
        _LBRankVariationAnim.Object.SetActive(hasMoved);
        if (hasMoved) _LBRankVariationAnim.Play(isFirstWin || current < last ? "RankUp" : "RankDown");
        WeeklyLeague.pRank = current;
    }

    private void ShowBag()
    {
        _BagTexture.Texture = UIBagController.GetBagTextureFor(BagManager.GetBonusDropBagID());
        mBonusBagIntervalCheck = _BonusBagIntervalCheck;
        CheckBagStatus();
    }

    private void HandleOnBagClosed(string bag)
    {
        UiRewardsBagScreen.OnOpenBagPanelClosed.Remove(HandleOnBagClosed);
        mShowBagForCurrentVisit = true;
        mBonusBagIntervalCheck = _BonusBagIntervalCheck;
        if (!Object.Active) return;
        CheckBagStatus();
        // He has just been given something: the offer comes with the next look at the bag.
        _FreeCashVideoAdBtn.Object.SetActive(false);
    }

    private void FollowBag()
    {
        if (mBonusBagIntervalCheck <= 0 || (mBonusBagIntervalCheck -= Clock.Delta) > 0) return;
        mShowBagForCurrentVisit = false;
        mBonusBagIntervalCheck = _BonusBagIntervalCheck;
        CheckBagStatus();
    }

    private void ShowLeague()
    {
        if (Leagues.GetNumber(UserData.pInstance.Zone) is > 0 and var league) _Trophy.SpriteName = Leagues.GetShield(league);
        _LBRankVariationAnim.Object.SetActive(false);
        if (ConnectivityMonitor.pIsInternetAvailable) WeeklyLeague.AskRank(OnRankKnown);
    }

    private void OnRankKnown(int? rank)
    {
        if (rank == WeeklyLeague.NoRank)
        {
            WeeklyLeague.Begin();

            // A new player stands on the world's board from the first day on.
            if (UserData.pInstance.CurrentMedals == 0) UserData.UpdateCurrentMedalCount(0, add: true);
        }
        else if (rank is { } known && this && Object.Active) UpdateLBRankAnim(known);
    }

    private void RefreshCountdowns()
    {
        mRefreshTIme = _RefreshTime;
        _LBTimerWidget.Text = TimeUtilities.GetTimerString(ServerTime.pGuestData.weeklyLBReset);
        ShowSaleTime();
        if (_FreeBag.ActiveSelf) return;
        var left = BagManager.GetBonusRemainingTime();
        _BonusBagTimer.Text = TimeUtilities.GetTimerString((long)left);
        if (left <= 0 && !UIBagController.pIsBagShowing) CheckBagStatus();
    }
}
