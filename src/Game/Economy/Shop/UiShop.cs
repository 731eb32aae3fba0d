namespace Ostrelle.Game;

/// <summary>The shop: a shelf for each tab, and below them the row of tabs. A shelf comes when it is first looked at.</summary>
public sealed partial class UiShop : GuiSingleton<UiShop>
{
    public const string _Store = "Store";
    public const string _Balls = "Balls";
    public const string _Bags = "Bags";
    public const string _Booster = "Boosters";

    /// <summary>The next change of the tab hides all other tabs.</summary>
    public static bool _DisableOtherTabs;

    public CheckBox _StoreTab;
    public CheckBox _BallsTab;
    public CheckBox _BagsTab;
    public CheckBox _BoosterTab;

    /// <summary>How many ball cards are new; the object around it is its badge.</summary>
    public Label _NumberOfNewBalls;
    public Transform _MainContainer;

    /// <summary>Explains the balls, and is there with them only.</summary>
    public SceneObject _InfoButton;

    private readonly Dictionary<string, GuiPanel> mShelves = [];
    private string mSubTabSelected = "";

    public string _SelectedTab { get; private set; } = "";

    /// <summary>Opens the store where a currency is sold.</summary>
    /// <param name="spring">Glides there.</param>
    public static void LoadStoreWithType(CurrencyType type, bool spring)
    {
        UiPurchase._SubTab = type;
        if (!IsOpen) ShowUi(_Store, "");
        else if (Instance._SelectedTab != _Store) ChangeTab(_Store);
        else UiPurchase.ChangeSubTab(type, spring);
    }

    public static void ChangeTab(string tab)
    {
        if (!IsOpen) return;
        if (Instance.GetTab(tab) is { } toggle && toggle) toggle.Value = true;
        if (!_DisableOtherTabs) return;
        _DisableOtherTabs = false;
        foreach (var name in new[] { _Store, _Balls, _Bags, _Booster }) Instance.GetTab(name).Object.SetActive(name == tab);
    }

    /// <summary>The shelf of the balls clears its own news.</summary>
    public static void RefreshBallsCount()
    {
        if (!IsOpen) return;
        var count = Instance._SelectedTab == _Balls ? 0 : ZVItemsHistoryManager.GetCountForType(ZVItemsHistoryManager._BallsID);
        Instance._NumberOfNewBalls.Text = count.ToString();
        Instance._NumberOfNewBalls.Object.Parent.SetActive(count > 0);
    }

    public void OnStoreTabLoaded() => Follow<UiPurchase>(_StoreTab, _Store, "purchaseui.gpak/Panel - Purchase");

    public void OnBagsTabLoaded() => Follow<UiPurchaseBags>(_BagsTab, _Bags, "purchaseui.gpak/Panel - PurchaseBags");

    public void OnBoosterTabLoaded() => Follow<UiPurchaseBoosters>(_BoosterTab, _Booster, "purchaseboosters.gpak/Panel-PurchaseBooster");

    /// <summary>The shelf of the newest cards comes first.</summary>
    public void OnBallsTabLoaded()
    {
        if (ZVItemsHistoryManager.GetAllItemsForType(ZVItemsHistoryManager._BallsID).LastOrDefault() is { } newest)
            mSubTabSelected = CatalogueManager.GetArticleByID(newest._Id)?._RarityType ?? "";
        Follow<UiPurchaseBalls>(_BallsTab, _Balls, "purchaseballs.gpak/Panel-PurchaseBalls", balls => balls.ShowBallsUi(mSubTabSelected));
        _InfoButton.SetActive(_BallsTab.Value);
    }

    /// <summary>Bound to the info button.</summary>
    public void ExplainBalls() =>
        GuiManager.Instance.Popup.ShowPanel("balls_info", "ok", onOkayClicked: null, "cancel", onCancelClicked: null, showCancel: false, inTitle: "balls");

    private CheckBox GetTab(string name) => name switch
    {
        _Store => _StoreTab,
        _Balls => _BallsTab,
        _Bags => _BagsTab,
        _Booster => _BoosterTab,
        _ => null,
    };

    /// <summary>A tab has gone on or off.</summary>
    private void Follow<T>(CheckBox tab, string name, string path, Action<T> fill = null) where T : GuiPanel
    {
        if (tab.Value)
        {
            _SelectedTab = name;
            GuiManager.Open<T>(path, shelf => Place(name, shelf, fill), _MainContainer.Object);
            RefreshBallsCount();
        }
        else if (mShelves.TryGetValue(name, out var shelf) && shelf) Leave(shelf);
    }

    /// <summary>A popup that is still open would keep the back key.</summary>
    private static void Leave(GuiPanel shelf)
    {
        foreach (var popup in shelf.Object.GetAllInChildren<GuiPanel>())
            if (popup != shelf && popup.isShown) popup.Hide(false);
        shelf.Hide(true);
    }

    /// <summary>The player may have gone on to another tab while the shelf was on its way.</summary>
    private void Place<T>(string name, T shelf, Action<T> fill) where T : GuiPanel
    {
        mShelves[name] = shelf;
        if (_SelectedTab == name) fill?.Invoke(shelf);
        else shelf.Object.Destroy();
    }
}
