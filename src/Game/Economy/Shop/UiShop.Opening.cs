namespace Ostrelle.Game;

/// <summary>The shop takes the place of whatever is on the screen, and gives it back.</summary>
public sealed partial class UiShop
{
    private const string mShopUiPath = "purchaseui.gpak/Panel-Shop";

    /// <summary>The shop has gone, or couldn't come.</summary>
    public static readonly Signal OnClose = new();

    private static readonly Takeover mTakeover = new(mShopUiPath, OnClose.Raise);

    /// <summary>The tab to open, and the part of it.</summary>
    private static (string Tab, string SubTab) mDefaultTabs;

    internal static bool IsOpen => Instance && Instance.isShown;

    /// <param name="subTab">Empty for the tab's first one.</param>
    public static void ShowUi(string defaultMainTab, string subTab)
    {
        mDefaultTabs = (defaultMainTab, subTab);
        if (IsOpen) Instance.SelectDefaultTab();
        else mTakeover.Open<UiShop>();
    }

    /// <summary>The back button.</summary>
    public void OnBack()
    {
        if (!isShown) return;
        if (UiTopBar.HasInstance()) UiTopBar.Instance.Hide(true);
        Hide(true);
    }

    /// <summary>The player's money would tell what is in a bag before he has opened it.</summary>
    protected override void OnBegin()
    {
        base.OnBegin();
        UiRewardsBagScreen.OnOpenBagPanelShown.Add(this, _ => ShowMoney(false));
        UiRewardsBagScreen.OnOpenBagPanelClosed.Add(this, _ =>
        {
            ShowMoney(true);
            RefreshBallsCount();
        });
    }

    protected override void OnShown()
    {
        base.OnShown();
        if (UiTopBar.HasInstance()) UiTopBar.Instance.Show(true);
        SelectDefaultTab();
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        mTakeover.End();
    }

    private void ShowMoney(bool show)
    {
        if (!isShown || !UiTopBar.HasInstance()) return;
        if (show) UiTopBar.Instance.Show(true);
        else UiTopBar.Instance.Hide(true);
    }

    private void SelectDefaultTab()
    {
        if (!string.IsNullOrEmpty(mDefaultTabs.SubTab)) mSubTabSelected = mDefaultTabs.SubTab;
        ChangeTab(mDefaultTabs.Tab);
    }
}
