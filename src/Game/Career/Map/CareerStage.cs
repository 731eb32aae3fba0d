using System.Globalization;

namespace Ostrelle.Game;

/// <summary>One city of the map, with the tiles of its levels, the bags and gifts beside them and the gate before the first one.</summary>
public sealed partial class CareerStage : BaseBehaviour
{
    private const string LevelScreen = "prelevelpanel.gpak/Panel - PreLevelUI";

    /// <summary>The screen of a level is open or on its way.</summary>
    private static bool mLoadingPrelevelPanel;

    public SceneObject _MatchSlotPrefab;

    /// <summary>Its children are the places of the tiles, in the order of their names.</summary>
    public SceneObject _MarkerParent;

    /// <summary>Stands on the last tile.</summary>
    [Optional] public SceneObject _CrownObject;
    public Stage _Stage = Stage.National;

    /// <summary>The first level of the city among those of all cities.</summary>
    public int _StartIndex;

    /// <summary>The ends of the row: seen only at the first city, or at the last one.</summary>
    public SceneObject _StartMarker;
    public SceneObject _EndMarker;
    public MeshRenderer _GroundMeshRenderer;

    private readonly List<SceneObject> mMatchSlots = [];
    private int mNumLevels;

    /// <summary>The first level that belongs to the next city.</summary>
    public int pNumLevels => mNumLevels;

    /// <summary>From the middle of the ground to its border with the next city.</summary>
    public float HalfDepth => _GroundMeshRenderer.Bounds.Size.Z / 2;

    internal static bool HasOpenGate(Stage city) =>
        city == Stage.Street || StageManager.Instance.UnlockAllMatches || PlayerIOManager.UserData.pUnlockedGates.Contains(city.ToString());

    public bool Holds(int level) => level >= _StartIndex && level < mNumLevels;

    /// <summary>The city's gate comes first, then the screen of the level.</summary>
    public void OnMatchButtonPressed(int id)
    {
        if (!HasOpenGate(_Stage))
        {
            if (mLevelRequirementPanel) mLevelRequirementPanel.ShowLevelRequirementsPanel();
            return;
        }
        if (mLoadingPrelevelPanel) return;
        StageManager.ChooseLevel(id);
        if (!CareerMapPanel.pShowPreLevelUI) return;
        mLoadingPrelevelPanel = true;
        GuiManager.Open<PreLevelPanel>(LevelScreen, FillLevelScreen, GuiManager.Instance._StatePanels.Object, onFailed: static () => mLoadingPrelevelPanel = false);
    }

    protected override void OnWake()
    {
        mMatchSlots.AddRange(_MarkerParent.Children.OrderBy(static anchor => anchor.Name, StringComparer.Ordinal));
        mNumLevels = Math.Min(_StartIndex + mMatchSlots.Count, CareerMap.LevelCount);
        for (var level = _StartIndex; level < mNumLevels; level++) AddTile(level);
        FindCurrentCity();
        AddBags();
    }

    protected override void OnSwitchedOn()
    {
        mLoadingPrelevelPanel = false;
        AddGiftBoxes();
        AddGate();
    }

    protected override void OnSwitchedOff()
    {
        mLoadingPrelevelPanel = false;
        if (mLevelRequirementPanel) mLevelRequirementPanel.Object.Destroy();
    }

    private static void FillLevelScreen(PreLevelPanel screen)
    {
        screen.OnPlayPressed.AddOnce(HandleOnPlayPressed);
        screen.OnTweenOutComplete.AddOnce(OnLevelScreenGone);
    }

    private static void OnLevelScreenGone() => mLoadingPrelevelPanel = false;

    private static void HandleOnPlayPressed()
    {
        UICareerHud.Instance.Hide(true);
        GraskFSM.pInstance.ChangeState(States.SinglePlayer);
    }

    private void AddTile(int level)
    {
        var place = level - _StartIndex;
        var isLast = level == mNumLevels - 1;
        var tile = _MatchSlotPrefab.Clone(mMatchSlots[place], string.Create(CultureInfo.InvariantCulture, $"MapSlot-{level + 1:000}")).Get<MapSlot>();
        tile.OnMatchSlotPressed.Add(OnMatchButtonPressed);
        tile.Init(level, isLast ? null : mMatchSlots[place + 1].Transform, isBagAvailable: false);
        CareerMap.MapSlots.Add(tile);
        if (isLast && _CrownObject) _CrownObject.Clone(mMatchSlots[place]);
    }

    /// <summary>The city of the next level, or the one before it as long as its gate is closed.</summary>
    private static void FindCurrentCity()
    {
        var city = (Stage)StageManager.Instance.GetStageByIndex(CareerMap.NextLevel);
        StageManager.pCurrentUnlockedStage = HasOpenGate(city) ? city : city - 1;
    }
}
