using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// The locker room's screen: a row of kinds, the shelf with their articles, and the ways out. It says what the player
/// touches; <see cref="LockerRoomLogic"/> decides what comes of it.
/// </summary>
public sealed partial class LockerRoomPanel : GuiSingleton<LockerRoomPanel>
{
    /// <summary>The player is done with what he does, or with the room.</summary>
    public readonly Signal OnSelectOk = new();
    public readonly Signal<ItemSlot> OnArticleSelect = new();
    public readonly Signal<ItemSlot> OnOutfitSelect = new();
    public readonly Signal<ArticleType> OnSelectingArticleTab = new();

    /// <summary>With an outfit that is to be worn again, or none.</summary>
    public readonly Signal<OutfitData> OnSelectingOutfitsTab = new();

    public CheckBox btnSelectHair;
    public CheckBox btnSelectShirt;
    public CheckBox btnSelectShorts;
    public CheckBox btnSelectShoes;
    public CheckBox btnSelectSocks;
    public CheckBox btnSelectSkin;
    public CheckBox btnSelectFaces;
    public CheckBox btnSelectOutfits;
    public Button btnHome;

    /// <summary>The buttons that lead elsewhere.</summary>
    public SceneObject _WaysOut;

    /// <summary>Covers the room while it comes and while it goes.</summary>
    public SceneObject _Evening;
    public Button _JerseyDone;

    /// <summary>How long the room is seen before the first shelf opens.</summary>
    public float _HideTransitionDelay = 0.7f;

    /// <summary>The lower part of the screen, which comes in with the first shelf.</summary>
    [Clips("In")] public Anim3D mPanelAnim;

    public ItemPanel itemPanel;
    public CustomJerseyPanel customJerseyPanel;
    public ArticleType _DefaultArticleType = ArticleType.hair;

    /// <summary>Keep touches away from kinds and shelf while the avatar changes.</summary>
    public SceneObject _ArticleDummyMask;
    public SceneObject _ItemPanelDummyMask;

    [Runtime] public ArticleType _CurrentArticleType;
    [Runtime] public LockerRoomLogic _LockerLogic;

    private ItemSlot mCurrentSelectedSlot;

    public void HandleOnHomeClicked() => OnSelectOk.Raise();

    /// <summary>Bound to each button of the row.</summary>
    public void HandleOnArticleTabSelected(ArticleType kind)
    {
        _CurrentArticleType = kind;
        mCurrentSelectedSlot = null;
        OnSelectingArticleTab.Raise(kind);
    }

    public void HandleOnOutfitsClicked()
    {
        mCurrentSelectedSlot = null;
        OnSelectingOutfitsTab.Raise(null);
    }

    /// <summary>Balls are collected card by card, and their shelf lies in the shop.</summary>
    public void HandleOnBallButtonClicked() => UiShop.ShowUi(UiShop._Balls, "");

    /// <summary>Fills the shelf with the articles of a kind.</summary>
    public void SetOptionMode(ArticleType kind)
    {
        SetDummyState(false);
        itemPanel.AddToItems(LockerRoomLogic.articleCat[kind]);
        var isFirst = mCurrentlySelectedArticle is null;
        mCurrentlySelectedArticle = kind;
        RefreshArticlesCount(removeFromHistory: !isFirst);
        CheckForLockerRoomTutorials();
    }

    public void SetDummyState(bool blocks)
    {
        _ArticleDummyMask.SetActive(blocks);
        _ItemPanelDummyMask.SetActive(blocks);
    }

    protected override void OnWake()
    {
        base.OnWake();
        _CurrentArticleType = _DefaultArticleType;
        mPanelAnim.Object.SetActive(false);
    }

    protected override void OnBegin()
    {
        base.OnBegin();
        customJerseyPanel.OnCustomJerseyToggle.Add(OnJerseyToggled);
        itemPanel.OnItemClicked.Add(slot => Select(slot, OnArticleSelect));
        itemPanel.OnOutfitClicked.Add(slot => Select(slot, OnOutfitSelect));
        TutorialManager.OnTutorialFinsihed.Add(HandleOnTutorialFinsihed);
        UiRewardsBagScreen.OnOpenBagPanelClosed.Add(this, _ => RefreshArticlesCount(removeFromHistory: false));
        Localization.Changed.Add(this, itemPanel.UpdateUI);
    }

    protected override void OnShown()
    {
        base.OnShown();
        var avatar = PlayerModelAligner.Instance;
        avatar.Object.SetActive(true);
        avatar.SetPositionMode(PositionMode.LockerRoom);
        mCurrentlySelectedArticle = null;
        itemPanel.RemoveAllItems();
        customJerseyPanel.Object.SetActive(true);
        if (UiCommonBackground.HasInstance()) UiCommonBackground.Instance.Show(true);
        if (UiTopBar.HasInstance()) UiTopBar.Instance.Show(true);
        SetDummyState(false);
        OfferBag();
        customJerseyPanel.Resume();
        StartRoutine(HideTransition());
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        if (UiTopBar.HasInstance()) UiTopBar.Instance.Hide(true);
        itemPanel.RemoveAllItems();
    }

    /// <summary>One way out at a time, also for the back key, and no shelf behind his shirt's name.</summary>
    private void OnJerseyToggled(bool wasOpen)
    {
        if (wasOpen) BringShelf();
        else mPanelAnim.Object.SetActive(false);
        _WaysOut.SetActive(wasOpen);
        _BackButton = wasOpen ? btnHome : _JerseyDone;
        DisableArticleNotification(_CurrentArticleType);
    }

    private void Select(ItemSlot slot, Signal<ItemSlot> chosen)
    {
        mCurrentSelectedSlot = slot;
        chosen.Raise(slot);
    }

    /// <summary>After a visit to the shop the player finds the shelf as he has left it.</summary>
    private IEnumerator HideTransition()
    {
        yield return Wait.Seconds(_HideTransitionDelay);
        while (customJerseyPanel.IsOpen) yield return null;
        if (!mPanelAnim.Object.ActiveSelf) BringShelf();
        if (mCurrentSelectedSlot && mCurrentSelectedSlot.isOutfit)
        {
            var outfit = mCurrentSelectedSlot.outfit;
            OnSelectingOutfitsTab.Raise(outfit);
            itemPanel.SelectItemWithID(outfit.ID);
            mCurrentSelectedSlot = itemPanel.pCurrentSelectedItem;
        }
        else OpenShelf(_CurrentArticleType);
    }

    private void BringShelf()
    {
        mPanelAnim.Object.SetActive(true);
        mPanelAnim.Play(Anim3D.InAnim);
    }

    private void OpenShelf(ArticleType kind)
    {
        ButtonOf(kind).Value = true;
        HandleOnArticleTabSelected(kind);
    }

    private CheckBox ButtonOf(ArticleType kind) => kind switch
    {
        ArticleType.hair => btnSelectHair,
        ArticleType.shirt => btnSelectShirt,
        ArticleType.shorts => btnSelectShorts,
        ArticleType.socks => btnSelectSocks,
        ArticleType.shoes => btnSelectShoes,
        ArticleType.skin => btnSelectSkin,
        _ => btnSelectFaces,
    };
}
