using System.Collections;

namespace Ostrelle.Game;

/// <summary>The shop takes the place of whatever is on the screen, and gives it back.</summary>
public sealed partial class UiShop
{
    private const string mShopUiPath = "purchaseui.gpak/Panel-Shop";

    /// <summary>The shop has gone, or couldn't come.</summary>
    public static readonly Signal OnClose = new();

    /// <summary>What the shop covers, in its order, and whether each is destroyed when it hides: not by the shop.</summary>
    private static readonly List<(GuiPanel Panel, bool DestroysOnHide)> mPreviousActivePanels = [];

    /// <summary>The tab to open, and the part of it.</summary>
    private static (string Tab, string SubTab) mDefaultTabs;

    /// <summary>The shop is on its way.</summary>
    private static bool mIsOpening;

    /// <summary>Whether notes about friends were allowed before.</summary>
    private static bool mCanShowNotification;

    /// <summary>The shop has brought the menus' background, and takes it away again.</summary>
    private static bool mBringsBackground;

    /// <summary>The player leaves by the way he came.</summary>
    private bool mGoesBack;

    /// <summary>What the game is about; none in scenes without states.</summary>
    private static string GameState => GraskFSM.pInstance ? GraskFSM.pInstance.current?.name : null;

    private static bool IsOpen => Instance && Instance.isShown;

    /// <param name="subTab">Empty for the tab's first one.</param>
    public static void ShowUi(string defaultMainTab, string subTab)
    {
        mDefaultTabs = (defaultMainTab, subTab);
        if (IsOpen) Instance.SelectDefaultTab();
        else if (!mIsOpening && GuiManager.HasInstance()) GuiManager.Instance.StartRoutine(Open());
    }

    public static void HideUi()
    {
        if (IsOpen) Instance.Hide(true);
    }

    /// <summary>The back button.</summary>
    public void OnBack()
    {
        if (!isShown) return;
        mGoesBack = true;
        if (UiTopBar.HasInstance()) UiTopBar.Instance.Hide(true);
        Hide(true);
    }

    /// <summary>The player's money would tell what is in a bag before he has opened it.</summary>
    protected override void OnBegin()
    {
        base.OnBegin();
        UiRewardsBagScreen.OnOpenBagPanelShown.Add(this, _ => ShowMoney(false));
        UiRewardsBagScreen.OnOpenBagPanelClosed.Add(this, _ => ShowMoney(true));
    }

    protected override void OnShown()
    {
        base.OnShown();
        mGoesBack = false;
        mCanShowNotification = FriendManager.pCanShowNotification;
        if (GraskFSM.pInstance) GraskFSM.pInstance.OnStateChange.AddOnce(HideUi);
        if (UiTopBar.HasInstance()) UiTopBar.Instance.Show(true);
        SelectDefaultTab();
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        if (!isShown) return;
        if (GraskFSM.pInstance) GraskFSM.pInstance.OnStateChange.Remove(HideUi);
        FriendManager.pCanShowNotification = mCanShowNotification;
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        Uncover(mGoesBack);
    }

    /// <summary>Waits until the screen is free. A change of the game's state has screens of its own.</summary>
    private static IEnumerator Open()
    {
        mIsOpening = true;
        var state = GameState;
        if (CareerMap.pInstance && CareerMap.pInstance.Object.Active) CareerMap.OnCareerMapShopOpen();
        ShowBackground();
        Cover();
        while (mPreviousActivePanels.Exists(static covered => IsLeaving(covered.Panel))) yield return null;
        if (GameState == state) GuiManager.Open<UiShop>(mShopUiPath, static _ => mIsOpening = false, name: nameof(UiShop), onFailed: Fail);
        else Uncover(isReturning: false);
    }

    private void ShowMoney(bool show)
    {
        if (!isShown || !UiTopBar.HasInstance()) return;
        if (show) UiTopBar.Instance.Show(true);
        else UiTopBar.Instance.Hide(true);
    }

    private static void ShowBackground()
    {
        mBringsBackground = UiCommonBackground.Instance && !UiCommonBackground.Instance.isShown;
        if (mBringsBackground) UiCommonBackground.Instance.Show(true);
    }

    private static void Fail()
    {
        ZVDebug.LogError("Shop failed to load");
        Uncover(isReturning: true);
    }

    private static void Cover()
    {
        foreach (var panel in GuiPanel.activePanels.FindAll(IsCovered))
        {
            mPreviousActivePanels.Add((panel, panel._DestroyOnHide));
            panel._DestroyOnHide = false;
            panel.Hide(true);
        }
    }

    /// <summary>Screens that don't come back go, if that is their way.</summary>
    private static void Uncover(bool isReturning)
    {
        mIsOpening = false;
        if (mBringsBackground && UiCommonBackground.Instance && (isReturning || GameState == States.SinglePlayer)) UiCommonBackground.Instance.Hide(true);
        OnClose.Raise();
        var panels = mPreviousActivePanels.FindAll(static covered => covered.Panel);
        mPreviousActivePanels.Clear();
        foreach (var (panel, destroysOnHide) in panels)
        {
            panel._DestroyOnHide = destroysOnHide;
            if (isReturning) panel.Show(true);
            else if (destroysOnHide && !panel.isShown) panel.Object.Destroy();
        }
    }

    private static bool IsCovered(GuiPanel panel)
    {
        var screens = GuiManager.Instance;
        return panel && panel.isShown && panel.Object.Active && panel is not (UiCommonBackground or UiRewardsBagScreen or NotificationPanel) && panel != screens._TransitionPanel && panel != screens.tutorialPanel;
    }

    /// <summary>What hangs on a panel that has gone doesn't move any more.</summary>
    private static bool IsLeaving(GuiPanel panel) => panel && panel.Object.Active && panel.currentState == State.AnimateOut;

    private void SelectDefaultTab()
    {
        if (!string.IsNullOrEmpty(mDefaultTabs.SubTab)) mSubTabSelected = mDefaultTabs.SubTab;
        ChangeTab(mDefaultTabs.Tab);
    }
}
