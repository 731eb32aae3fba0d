namespace Ostrelle.Game;

/// <summary>What is in sight only while it is worth a look: a duel after every few levels, new clothes, an offer, the last day of the board's week.</summary>
public sealed partial class CareerMapHUD
{
    private const int LastDay = 24 * 3600;

    /// <summary>So many levels won bring the first invitation to a duel, and then every few more.</summary>
    public int _InitialRepeatLevel = 6;
    public int _RepeaterLevel = 3;

    public Button _MultiplayerBtn;
    public Button _LockerBtn;
    public Label _LockerRoomNotifications;
    public Button _SalePromoButton;
    public Label _SalePromoOffer;

    /// <summary>The object around a time comes and goes with it.</summary>
    public Label _SalePromoTimer;
    public Label _TournamentTimerText;

    /// <summary>Seconds between two looks at the clock.</summary>
    public float _RefreshTimer = 1;

    /// <summary>The number of levels at which the player has last followed the invitation.</summary>
    private int duelFollowed;
    private float mRefreshTimer;

    private bool IsDuelDue =>
        CareerMap.NextLevel is var won && won >= _InitialRepeatLevel && won % _RepeaterLevel == 0 && won != duelFollowed && Doorway.LeadsTo(States.OneVsOne);

    public void OnClickMultiplayer()
    {
        duelFollowed = CareerMap.NextLevel;
        GraskFSM.pInstance.ChangeState(States.OneVsOne);
        UiStageSelection.Enter(States.OneVsOne);
    }

    public void OnClickLockerRoom() => GraskFSM.pInstance.ChangeState(States.LockerRoom);

    public void OnClickSale() => SalePromoPanel.ShowSalePromoPanel(bypassExclusive: false);

    protected override void OnFrame()
    {
        base.OnFrame();
        if ((mRefreshTimer -= Clock.Delta) < 0) ShowTimes();
    }

    private void ShowNews()
    {
        _MultiplayerBtn.Object.SetActive(IsDuelDue);
        var clothes = ZVItemsHistoryManager.GetCountForType(ZVItemsHistoryManager._AvatarItemsID);
        _LockerBtn.Object.SetActive(clothes > 0 && Doorway.LeadsTo(States.LockerRoom));
        _LockerRoomNotifications.Text = Localization.Number(clothes);
        OnPromoSaleEvent(SalePromoManager.IsSalePromoAvailable());
    }

    private void OnPromoSaleEvent(bool isOn)
    {
        _SalePromoButton.Object.SetActive(isOn);
        if (isOn) _SalePromoOffer.Text = $"-{SalePromoManager.pSalePromoItem._Discount:0}%";
        ShowTimes();
    }

    private void ShowTimes()
    {
        mRefreshTimer = _RefreshTimer;
        var isFree = UserData.GetString(NextPlayTime) is not { Length: > 0 } next || ServerTime.Parse(next) <= ServerTime.pCurrentTime;
        _TournamentHighlight.SetActive(isFree);
        _BlitzSubject.SetActive(isFree);
        Show(_TournamentTimerText, ServerTime.pGuestData.weeklyLBReset, LastDay);
        if (_SalePromoButton.Object.ActiveSelf) Show(_SalePromoTimer, SalePromoManager.pInstance.pTimeRemaining, SalePromoPanel.FarAway);
    }

    /// <summary>An end that is far away is no news.</summary>
    private static void Show(Label time, long left, int most)
    {
        time.Object.Parent.SetActive(left <= most);
        if (left <= most) time.Text = TimeUtilities.GetTimerString(left);
    }
}
