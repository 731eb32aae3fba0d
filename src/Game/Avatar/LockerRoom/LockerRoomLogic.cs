namespace Ostrelle.Game;

/// <summary>
/// Drives the state "Locker Room", where the player dresses his footballer. It also holds the two catalogues that all
/// avatars are dressed from.
/// </summary>
public sealed partial class LockerRoomLogic : StateBase
{
    public static ArticleCatalogue articleCat;
    public static OutfitCatalogue outfitCat;

    public string _AssetBundlePath = "LockerRoom.gpak/LockerRoom";
    public string _UiAssetPath = "lockerpanel.gpak/Panel - LockerRoom";
    public Mannequin mannequin;
    public LockerRoomCamera lockerRoomCamera;

    /// <summary>Sits on the avatar and turns him.</summary>
    public SwipeRotator swipeRotator;

    /// <summary>He stands a little askew; his back doesn't.</summary>
    private const float BackTurn = 164;

    /// <summary>What has been loaded for this visit, to be let go of at its end.</summary>
    private readonly List<string> loaded = [];
    private int visit;
    private SceneObject mLoadedStage;
    private bool hasRoom;

    [Runtime] public LockerRoomPanel panel { get; private set; }

    private static Transform Place => PlayerModelAligner.Instance.playerModelPosRefLockerRoom;

    /// <summary>Whoever writes on his shirt sees its back.</summary>
    private Quaternion Home => panel && panel.customJerseyPanel.IsOpen ? Maths.FromEuler(new Vector3(0, BackTurn, 0)) * Place.Rotation : Place.Rotation;

    public override void OnAwake() => lockerRoomCamera.Object.SetActive(false);

    public override void Init()
    {
        base.Init();
        visit++;
        isLeaving = false;
        nextState = fsm.WayBack;
        // It would be in his way.
        if (mannequin.ballRenderer) mannequin.ballRenderer.Enabled = false;
        FriendManager.pCanShowNotification = true;
        MenuMusic.Play();
        Load<SceneObject>(_UiAssetPath, OnLockerRoomPanelLoaded);
        Load<SceneObject>(_AssetBundlePath, OnLockerRoomLoaded);
    }

    public override void DeInit()
    {
        GuiManager.Instance.CancelPurchaseConfirmation();
        base.DeInit();
        StopAllRoutines();
        FinishFace();
        if (mLoadedStage) mLoadedStage.Destroy();
        if (panel) panel.Object.Destroy();
        if (cover) cover.Destroy();
        UiLoadingCursor.Show(false, this);
        (panel, mCurrentSlot, currentArticle, hasRoom) = (null, null, null, false);
        Data.Instance.Save();
        lockerRoomCamera.DeInit();
        lockerRoomCamera.Object.SetActive(false);
        swipeRotator.DeInit();
        foreach (var path in loaded) ResourceManager.Unload(path);
        loaded.Clear();
    }

    protected override void OnFrame()
    {
        if (isRunning && panel) swipeRotator.TurnBackTo(Home);
    }

    /// <summary>What arrives when the player has gone, even if he is here again, belongs to nobody.</summary>
    private void Load<T>(string path, Action<T> present) where T : EngineObject
    {
        var asked = visit;
        ResourceManager.Load<T>(path, asset =>
        {
            if (this && isRunning && visit == asked)
            {
                if (asset) loaded.Add(path);
                else ZVDebug.LogError("Failed to load : " + path);
                present(asset);
            }
            else if (asset) ResourceManager.Unload(path);
        });
    }

    /// <summary>Without its screen the room would have no way out.</summary>
    private void OnLockerRoomPanelLoaded(SceneObject template)
    {
        var holder = GuiManager.HasInstance() ? GuiManager.Instance._StatePanels : null;
        panel = holder ? Utilities.Instantiate<LockerRoomPanel>(template, null, holder.Object) : null;
        if (!panel)
        {
            fsm.ChangeState(States.MainMenu);
            return;
        }
        panel._LockerLogic = this;
        panel.OnArticleSelect.Add(HandlePanelOnSelectOption);
        panel.OnOutfitSelect.Add(HandlePanelOnSelectOption);
        panel.OnSelectingArticleTab.Add(HandleOnArticleTabSelected);
        panel.OnSelectingOutfitsTab.Add(HandleOnOutfitsTabSelected);
        panel.OnSelectOk.Add(HandleOnSelectOk);
        panel.customJerseyPanel.OnCustomJerseyToggle.Add(HandleOnCustomJerseyToggle);
        ReadFirstShelf();
        Prepare();
    }

    /// <summary>Its pictures are there when it opens, a moment after the room.</summary>
    private void ReadFirstShelf()
    {
        foreach (var article in ItemPanel.SortItems(articleCat[panel._CurrentArticleType]).Take(panel.itemPanel._InitialItemsToLoad))
            Load<Texture>(CatalogueManager.GetBundleNameByType(article.type, article.ID), static _ => { });
    }

    /// <summary>Should the room itself be missing, he can still be dressed before the menus' background.</summary>
    private void OnLockerRoomLoaded(SceneObject template)
    {
        if (template)
        {
            mLoadedStage = template.Clone();
            LightMapUtilities.RestoreAll(mLoadedStage);
        }
        hasRoom = true;
        Prepare();
    }

    /// <summary>The evening of the menus stands until everything can be drawn.</summary>
    private void Prepare()
    {
        if (!panel || !hasRoom) return;
        var asked = visit;
        UiLoadingCursor.Show(true, this);
        Rendering.Rehearse(lockerRoomCamera.Get<Camera>(), () =>
        {
            if (this && isRunning && visit == asked) EnterRoom();
        }, hidden: PlayerModelAligner.Instance.Object);
    }

    /// <summary>With the screen, whose evening fades into the room: alone it would flash up before.</summary>
    private void EnterRoom()
    {
        UiLoadingCursor.Show(false, this);
        panel.Show(true);
        lockerRoomCamera.Object.SetActive(true);
        lockerRoomCamera.Init();
        PlayerModelAligner.Instance.SetSwipingOnPlayer(true);
        Attention.Draw(swipeRotator.Object, lockerRoomCamera.Get<Camera>());
    }

    /// <summary>His parent may stand anywhere: it is turned towards goals in matches.</summary>
    private void TurnAvatar() => swipeRotator.Transform.Rotation = Place.Rotation;
}
