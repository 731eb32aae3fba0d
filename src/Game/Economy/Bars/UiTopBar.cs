namespace Ostrelle.Game;

/// <summary>The strip across the top of the menus: what the player has, and the way to the settings.</summary>
public sealed partial class UiTopBar : GuiSingleton<UiTopBar>
{
    /// <summary>Other screens cover the bar; in the shop the player sees what he has. Lessons lie over it.</summary>
    private const int DepthInShop = 29;

    public Label _Gold;
    public Label _Cash;
    public Label _Energy;
    public Button _Settings;

    /// <summary>The room for a button of the bar, or of the screen below.</summary>
    public SceneObject _Corner;

    /// <summary>Counts down to the next energy, or to the end of a time without limits.</summary>
    public Label _EnergyRefillTimer;
    public SceneObject _UnlimitedEnergyIcon;

    private EnergyManager mEnergyManager;
    private (bool IsUnlimited, int Seconds)? written;

    public void OnGoldClick() => UiShop.LoadStoreWithType(Money.Gold, spring: false);

    public void OnCashClick() => UiShop.LoadStoreWithType(Money.Cash, spring: false);

    public void OnEnergyBtnClick() => UiShop.LoadStoreWithType(CurrencyType.Energy, spring: false);

    /// <summary>The player's money would tell what is in a bag before he has opened it.</summary>
    public void OnUserDataUpdated(UserData profile)
    {
        if (profile is null || UIBagController.pQueueOfBagsLength > 0) return;
        _Gold.Text = Write(profile.HardCurrency);
        _Cash.Text = Write(profile.SoftCurrency);
        if (mEnergyManager && profile.energyData is { } energy) _Energy.Text = $"{energy.energyCount}/{mEnergyManager.MaxEnergy}";
    }

    /// <summary>What there is of it makes room for the time below.</summary>
    public void OnEnergyUpdate(int current, int max)
    {
        var isCounting = current < max || mEnergyManager.pIsUnlimitedEnergyOn;
        _EnergyRefillTimer.Object.SetActive(isCounting);
        foreach (var line in (ReadOnlySpan<Transform>)[_Energy.Transform, _UnlimitedEnergyIcon.Transform])
            line.LocalPosition = line.LocalPosition with { Y = isCounting ? 12 : 0 };
    }

    public void HandleOnRefillingEnergy(double seconds)
    {
        if (!IsNew(false, seconds)) return;
        _EnergyRefillTimer.Text = TimeUtilities.GetTimerString((long)seconds);
    }

    public void HandleUnlimitedEnergyCountDown(double seconds)
    {
        if (!IsNew(true, seconds)) return;
        _EnergyRefillTimer.Text = TimeUtilities.GetTimerString((long)seconds);
    }

    public void HandleUnlimitedEnergyStatusUpdated(bool on)
    {
        _Energy.Object.SetActive(!on);
        _UnlimitedEnergyIcon.SetActive(on);
    }

    protected override void OnWake()
    {
        base.OnWake();
        UserData.AddListener(OnUserDataUpdated);
        Localization.Changed.Add(this, () => OnUserDataUpdated(UserData.pInstance));
        UiRewardsBagScreen.OnOpenBagPanelClosed.Add(this, _ => OnUserDataUpdated(UserData.pInstance));
    }

    protected override void OnBegin()
    {
        base.OnBegin();
        mEnergyManager = EnergyManager.GetInstance();
        if (!mEnergyManager) return;
        mEnergyManager.EnergyRefillCountdown.Add(HandleOnRefillingEnergy);
        mEnergyManager.UnlimitedEnergyCountdown.Add(HandleUnlimitedEnergyCountDown);
        mEnergyManager.OnEnergyUpdate.Add(OnEnergyUpdate);
        mEnergyManager.OnUnlimitedEnergyStatusUpdate.Add(HandleUnlimitedEnergyStatusUpdated);
        OnEnergyUpdate(mEnergyManager.EnergyCount, mEnergyManager.MaxEnergy);
        HandleUnlimitedEnergyStatusUpdated(mEnergyManager.pIsUnlimitedEnergyOn);
        OnUserDataUpdated(UserData.pInstance);
    }

    protected override void OnShown()
    {
        base.OnShown();
        drawPanel.Depth = UiShop.IsOpen ? DepthInShop : 0;
        _Corner.SetActive(!UiShop.IsOpen);
        _Settings.Object.SetActive(!UiShop.IsOpen && GraskFSM.pInstance.current.name != States.CareerMap);
        if (mEnergyManager) HandleUnlimitedEnergyStatusUpdated(mEnergyManager.pIsUnlimitedEnergyOn);
    }

    /// <summary>Exact as long as there is room, so that also a small prize changes the sum.</summary>
    private static string Write(int amount) => amount < 1_000_000 ? Localization.Number(amount) : Utilities.GetNumInUSFormat(amount);

    /// <summary>The energy tells its time in every frame, and a text costs memory.</summary>
    private bool IsNew(bool isUnlimited, double seconds)
    {
        var last = written;
        written = (isUnlimited, (int)seconds);
        return written != last;
    }
}
