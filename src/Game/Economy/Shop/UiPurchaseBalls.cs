using System.Collections;

namespace Ostrelle.Game;

/// <summary>The shop's shelf of balls: which there are, and how many cards the player has towards each. Cards come in bags.</summary>
public sealed class UiPurchaseBalls : GuiPanel
{
    private const string NewBallLesson = "TutorialHighlightUnlockedBall";
    private const string PickLesson = "TutorialPickBall";
    private const string BagLesson = "TutorialHighlightBagBanner";
    private const string LeaveLesson = "TutorialCloseShop";

    private static readonly string[] bagsWithoutShelf = [BagManager.BagID_Free, BagManager.BagID_FTUE, BagManager.BagID_National];

    public ShopShelves _Shelves;
    public UiBallsMenuItem _BallMenuTemplate;
    public BallPopUp _BallPopUp;

    /// <summary>Leads to the bags.</summary>
    public Anim3D _BagBanner;
    public float _BagBannerDelay = 1;

    /// <summary>Why to go there.</summary>
    public Label _BagBannerText;

    private readonly List<string> mBallGroups = [];
    private readonly List<UiBallsMenuItem> mBallMenuItems = [];

    /// <param name="defaultTab">A rarity; empty for the first shelf.</param>
    public void ShowBallsUi(string defaultTab)
    {
        Show(true);
        _Shelves.Clear();
        mBallGroups.Clear();
        mBallMenuItems.Clear();
        foreach (var rarity in BagManager.GetAllBagIDs(BagManager.Prob_RuleKey_Default))
            if (!bagsWithoutShelf.Contains(rarity)) AddShelf(rarity);
        _Shelves.Select(defaultTab.Length == 0 ? 0 : mBallGroups.IndexOf(defaultTab), isSlow: false);
        RefreshCardsCount(removeFromHistory: false);
        TeachNewBall();
    }

    /// <summary>Another ball may be in use.</summary>
    public void RefreshCards()
    {
        foreach (var tile in mBallMenuItems) tile.Refresh();
    }

    /// <summary>Counts the new cards of each shelf. Those that the player looks at are new no more.</summary>
    public void RefreshCardsCount(bool removeFromHistory)
    {
        var counts = new int[mBallGroups.Count];
        foreach (var entry in ZVItemsHistoryManager.GetAllItemsForType(ZVItemsHistoryManager._BallsID))
        {
            var shelf = mBallGroups.IndexOf(CatalogueManager.GetArticleByID(entry._Id)?._RarityType);
            if (shelf < 0) continue;
            if (removeFromHistory && _Shelves.IsInSight(shelf)) ZVItemsHistoryManager.RemoveItem(entry._Id);
            else counts[shelf] += entry._Quantity;
        }
        for (var i = 0; i < counts.Length; i++) _Shelves.SetNews(i, counts[i]);
    }

    /// <summary>The price on a tile or in its popup: the ball is the player's at once, and he plays with it. Who can't pay is led to the money.</summary>
    public void HandleOnBallTemplateButtonClick(UiBallsMenuItem inBallTemplate)
    {
        var ball = inBallTemplate.pBall;
        if (!isShown || UserData.pInstance.IsItemOwned(ball.ID)) return;
        switch (new Purchase(ball._CurrencyType, ball.cost, () => UserData.pInstance.AddToOwnedItems(ball.ID, 1, inSave: false)).Pay())
        {
            case Purchase.Result.Paid:
                BallPopUp.Use(ball.ID);
                RefreshCards();
                inBallTemplate.Celebrate();
                NotificationPanel.ShowUI(Localization.Get("new_ball_unlocked"));
                break;
            case Purchase.Result.TooPoor: UiPurchase.SendForMore(ball._CurrencyType, ball.cost); break;
        }
    }

    public void OnBagIconClicked() => UiShop.ChangeTab(UiShop._Bags);

    protected override void OnWake()
    {
        base.OnWake();
        _BallPopUp.OnBallUsed.Add(RefreshCards);
        _BallPopUp.OnBuyClicked.Add(HandleOnBallTemplateButtonClick);
        _Shelves.OnSelected.Add(_ => RefreshCardsCount(removeFromHistory: true));
        TutorialManager.OnTutorialFinsihed.Add(HandleOnTutorialFinished);
    }

    protected override void OnShown()
    {
        base.OnShown();
        _BagBanner.Object.SetActive(false);
        Delay(ShowBagBanner, _BagBannerDelay);
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        if (!isShown) return;
        RefreshCardsCount(removeFromHistory: true);
        UiShop.RefreshBallsCount();
        UiBottomBar.RefreshItemsHistoryCount();
    }

    private void ShowBagBanner()
    {
        var lacksCards = mBallMenuItems.Exists(static tile => CardManager.GetRemainingQuantityForItem(tile.pBall.ID) > 0);
        _BagBannerText.Text = Localization.Get(lacksCards ? "cards_in_bags" : "bags_hold_more");
        _BagBanner.Object.SetActive(true);
        _BagBanner.PlayAnim();
    }

    /// <summary>The ball in use comes first, then the player's others, then those with the fewest cards; balls without cards end the row.</summary>
    private void AddShelf(string rarity)
    {
        var shelf = _Shelves.Add(Localization.Get(rarity).InCapitals(), UiPurchaseBagTemplate.GetTint(rarity));
        mBallGroups.Add(rarity);
        foreach (var ball in LockerRoomLogic.articleCat.balls.Where(ball => ball._RarityType == rarity).OrderBy(GetPlace))
        {
            var tile = Utilities.AddChild(shelf.Goods, _BallMenuTemplate.Object).Get<UiBallsMenuItem>();
            tile.Object.Name = ball.ID;
            tile.UpdateTemplate(ball);
            tile.Object.SetActive(true);
            mBallMenuItems.Add(tile);
        }
    }

    private static int GetPlace(BallStyle ball) =>
        Mannequin.IsEquippedItem(ball) ? 0
        : UserData.pInstance.IsItemOwned(ball.ID) ? 1
        : CardManager.GetOwnedForItem(ball.ID) is > 0 and var cards ? 1 + cards
        : int.MaxValue;

    /// <summary>The first bag held all cards of a ball.</summary>
    private void TeachNewBall()
    {
        if (!TutorialManager.IsTutorialComplete("TutorialIntroduceBallsShop") || TutorialManager.IsTutorialComplete(NewBallLesson)) return;
        var balls = BagManager.GetRewardItemsOfType(BagManager.Prob_RuleKey_Default, BagManager.BagID_FTUE, Rewards.Item.Type.BallCard);
        if (balls.Count > 0 && mBallMenuItems.Find(tile => tile.Name == balls[0].ID) is { } known && known) StartRoutine(Teach(NewBallLesson, known.Object));
    }

    private void HandleOnTutorialFinished(Tutorial tutorial)
    {
        // The press that ends the lesson about bags has already led to them.
        if (!isShown && tutorial.Name is not (BagLesson or LeaveLesson)) return;
        switch (tutorial.Name)
        {
            case NewBallLesson when tutorial.target:
                ZVAnalyticsManager.SendStep(ZVAnalyticEventsData.pInstance._BallSelected);
                tutorial.target.Get<UiBallsMenuItem>().SetupBallPopUp();
                break;
            case PickLesson: StartRoutine(Teach(BagLesson, _BagBanner.Object)); break;
            case BagLesson: UiShop.Instance.StartRoutine(Teach(LeaveLesson, UiShop.Instance._BackButton.Object)); break;
            case LeaveLesson:
                Preferences.Set("FreeBagTut", 0);
                UiShop.Instance.OnBack();
                break;
        }
    }

    /// <summary>What is to be pressed must have come to its place.</summary>
    private static IEnumerator Teach(string lesson, SceneObject target)
    {
        for (var frame = 0; frame < 3; frame++) yield return Wait.EndOfFrame;
        if (TutorialManager.GetTutorial(lesson) is { } known && known) TutorialManager.StartTutorial(lesson, target: target.Get<BoxCollider>());
    }
}
