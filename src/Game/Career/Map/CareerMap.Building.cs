namespace Ostrelle.Game;

/// <summary>Builds the map out of the cities' models, one after the other, and takes it down again.</summary>
public sealed partial class CareerMap
{
    /// <summary>The cities hang here, in their order.</summary>
    public SceneObject _Content;

    /// <summary>The models in the order of the cities: "bundle/asset".</summary>
    public List<string> _MapAssetBundles = [];

    /// <summary>How many of them are built.</summary>
    public int _NumStagesToLoad = 2;

    public Material _InactiveMaterial;
    public Material _ActiveMaterial;

    private readonly List<CareerStage> mCareerStages = [];
    private CareerMapAudioManager mAudioManager;
    private bool mLoaded;

    /// <summary>Covers the screen while the cities come.</summary>
    private bool mIsBuilding;

    private Action showScreen;

    /// <summary>Rises with each visit, so that answers to an earlier one are dropped.</summary>
    private int mVisit;

    /// <summary>The player has come to the map.</summary>
    /// <param name="showScreen">Brings what stands over the map, as soon as there is one, or as none can be had.</param>
    public void Init(Action showScreen = null)
    {
        this.showScreen = showScreen;
        Object.SetActive(true);
        mPlayCamInAnim = GraskFSM.pInstance.pPreviousState?.name == States.MainMenu;
        _CameraAnim.SilentReset(Anim3D.InAnim, toBeginning: mPlayCamInAnim);
        if (mLoaded)
        {
            if (pStageIndex >= 0 && pStageIndex < mCareerStages.Count) mCareerStages[pStageIndex].ReInitMatchSlots();
            OnAllMapsLoaded();
            showScreen?.Invoke();
            return;
        }
        mIsBuilding = true;
        UiLoadingCursor.Show(true, this);
        if (UiCommonBackground.HasInstance()) UiCommonBackground.Instance.Show(false);
        mMapCamera.Object.SetActive(false);
        LoadStage();
    }

    /// <summary>The player has left.</summary>
    public void DeInit()
    {
        (mDoneWithInAnimations, mJourney, mPrelevelPopUpDelay, showScreen) = (false, null, 0, null);
        EndBuilding();
        if (mBallMoveAnim) mBallMoveAnim.Object.SetActive(false);
        (mLoaded, mVisit) = (false, mVisit + 1);
        foreach (var city in mCareerStages) city.Object.Destroy();
        mCareerStages.Clear();
        MapSlots.Clear();
        foreach (var path in _MapAssetBundles)
            if (ResourceManager.IsAssetLoaded(path)) ResourceManager.Unload(path);
        ResourceManager.UnloadUnusedAssets();
    }

    private void LoadStage()
    {
        var (path, asked) = (_MapAssetBundles[mCareerStages.Count], mVisit);
        ResourceManager.Load<SceneObject>(path, template =>
        {
            if (!IsDestroyed && asked == mVisit) OnMapLoaded(path, template);
        });
    }

    private void OnMapLoaded(string path, SceneObject template)
    {
        if (!template)
        {
            // The player can go back; the next visit tries again.
            ZVDebug.LogError("CareerMap: Error loading " + path);
            EndBuilding();
            return;
        }
        var before = mCareerStages.LastOrDefault();
        // The levels go on where the city before ends.
        var city = template.Clone(
            _Content, ResourceManager.GetAssetName(path), author: o => o.Get<CareerStage>()._StartIndex = before ? before.pNumLevels : 0).Get<CareerStage>();
        if (before) city.Transform.LocalPosition = before.Transform.LocalPosition + Vector3.UnitZ * (before.HalfDepth + city.HalfDepth);
        mCareerStages.Add(city);
        var isLast = mCareerStages.Count == Math.Min(_NumStagesToLoad, _MapAssetBundles.Count);
        city._StartMarker.SetActive(mCareerStages.Count == 1);
        city._EndMarker.SetActive(isLast);
        if (!isLast)
        {
            LoadStage();
            return;
        }
        var visit = mVisit;
        Rendering.Rehearse(_CameraAnim.Get<Camera>(), () =>
        {
            if (!IsDestroyed && visit == mVisit) Open();
        });
    }

    /// <summary>The cities stand, and can be seen.</summary>
    private void Open()
    {
        mLoaded = true;
        mMapCamera.Object.SetActive(true);
        OnAllMapsLoaded();
        EndBuilding();
        EvaluateAmbience();
    }

    private void EndBuilding()
    {
        if (!mIsBuilding) return;
        mIsBuilding = false;
        UiLoadingCursor.Show(false, this);
        showScreen?.Invoke();
        if (mLoaded && UiCommonBackground.HasInstance()) UiCommonBackground.Instance.Uncover();
    }

    /// <summary>Brings the map to where the player stands in his career.</summary>
    private void OnAllMapsLoaded()
    {
        if (MapSlots.Count == 0) return;
        MapClickableItem.pAllowClick = true;
        foreach (var tile in MapSlots) tile.UpdateUI();
        if (CityVictory.IsWaiting) pMovePlayer = true;
        else CityVictory.Forget();
        if (!pMovePlayer)
        {
            if (StageManager.currentMatch == 0) StageManager.currentMatch = Math.Min(MapSlots.Count(static tile => !tile.pLocked), LevelCount - 1);
            MapSlots[LevelToPlay].SetCurrentLevelStanding(false);
            CenterOnMap(LevelToPlay);
        }
        LightMapUtilities.RestoreAll(Object);
        StopAllRoutines();
        StartRoutine(GreetWithTiles());
        ResourceManager.UnloadUnusedAssets();
        if (pMovePlayer) mJourney = TravelOn();
        if (!TutorialManager.IsTutorialComplete(FirstLevelTutorial)) StartRoutine(TeachFirstLevel());
    }

    private void EvaluateAmbience()
    {
        if (mAudioManager) mAudioManager.FadeBGMusic(mCareerStages, mMapCamera);
    }
}
