using System.Globalization;

namespace Ostrelle.Game;

/// <summary>
/// The landscape of the career: cities in a row, each with the tiles of its levels. Levels are counted from 0 over all cities.
/// </summary>
public sealed partial class CareerMap : BaseBehaviour
{
    public const string LevelLBName = "ostrelle_special_mission_lb_";
    public const string GlobalLBName = "ostrelle_special_mission_lb_overall";
    public const string SagaRoundIndex = "SagaRoundIndex";
    public const string GiftRewardKey = "GiftRewardKey";

    /// <summary>Seconds from the player's arrival to that of his friends.</summary>
    private const float FriendsDelay = 1;

    /// <summary>The tiles of all levels, in their order.</summary>
    public static readonly List<MapSlot> MapSlots = [];

    public static CareerMap pInstance { get; private set; }

    /// <summary>The level just played has opened the next one: the map leads the player there.</summary>
    public static bool pMovePlayer { get; set; }

    /// <summary>While set, matches leave the boards of events alone.</summary>
    public static bool pResetEvents { get; set; }

    /// <summary>Those before it are completed, those behind it locked.</summary>
    public static int NextLevel => StageManager.CurrentStageMatchInfo?.Length ?? 0;

    /// <summary>The next level, and once all are won the first that still has a ball to give.</summary>
    private static int LevelToPlay
    {
        get
        {
            if (NextLevel < MapSlots.Count) return NextLevel;
            var missing = MapSlots.FindIndex(static tile => !tile.HasAllBalls);
            return missing >= 0 ? missing : MapSlots.Count - 1;
        }
    }

    public static int LevelCount => QuestManager.Instance ? QuestManager.Instance.GetTotalQuestMatches() : 0;

    /// <summary>The city where the player is.</summary>
    public int pStageIndex => (int)StageManager.currentStage;

    /// <summary>Nobody has come further yet than to this level.</summary>
    /// <param name="inLevel">Its place in the career, counted from 0.</param>
    public static bool IsLevelUnlocked(int inLevel) => inLevel >= NextLevel;

    /// <summary>It fades: what comes may take a moment.</summary>
    public static void HideMap()
    {
        if (!pInstance || !pInstance.Object.Active) return;
        SoftCut.Start();
        pInstance.Object.SetActive(false);
    }

    /// <summary>The shop or another screen covers the map, if one sees it. What goes on there stands still until it closes.</summary>
    public static void OnCareerMapShopOpen() => HideMap();

    public static void OnShopClosed() => Return();

    public static bool CheckIsGiftCollected(int id) =>
        UserData.GetString(GiftRewardKey, "").Split('-').Contains(id.ToString(CultureInfo.InvariantCulture));

    /// <summary>The place of a level's city among those built; 0 for a level that none has.</summary>
    public static int GetStageByIndex(int index) => pInstance ? Math.Max(pInstance.mCareerStages.FindIndex(city => city.Holds(index)), 0) : 0;

    /// <summary>The way back to the main menu: the camera rises, and then the screen changes.</summary>
    public void OnBackClickWithNoDelay()
    {
        if (!mLoaded)
        {
            UICareerHud.Instance.OnBack();
            return;
        }
        GuiManager.BeginLeaving(this);
        mPlayCamInAnim = false;
        if (!_CameraAnim.IsPlaying(Anim3D.OutAnim)) _CameraAnim.Play(Anim3D.OutAnim);
    }

    /// <summary>The camera has risen.</summary>
    public void Leave()
    {
        _CameraAnim.SilentReset(Anim3D.OutAnim, toBeginning: true);
        UICareerHud.Instance.OnBack();
    }

    protected override void OnWake()
    {
        pInstance = this;
        mAudioManager = Get<CareerMapAudioManager>();
        mMapCamera = _CameraAnim.Transform.Parent.Parent;
        mPosition = mMapCamera.LocalPosition;
        Takeover.Begun.AddOnce(OnCareerMapShopOpen);
        Takeover.Ended.AddOnce(OnShopClosed);
        Object.SetActive(false);
    }

    protected override void OnSwitchedOn()
    {
        UserInput.OnPressEvent.AddOnce(OnPress);
        UserInput.OnReleaseEvent.AddOnce(OnRelease);
        UserInput.OnClickEvent.AddOnce(OnTap);
        UserInput.OnScrollEvent.AddOnce(OnScroll);
        Delay(ShowFriendLeadersUIWhenReady, FriendsDelay);
    }

    protected override void OnSwitchedOff()
    {
        UserInput.OnPressEvent.Remove(OnPress);
        UserInput.OnReleaseEvent.Remove(OnRelease);
        UserInput.OnClickEvent.Remove(OnTap);
        UserInput.OnScrollEvent.Remove(OnScroll);
        LeaderboardManager.UnRegisterOnLevelLeaderbardLoaded(ShowFriendLeaders);
        // They would burst again with the map's next appearance.
        foreach (var goods in (ReadOnlySpan<SceneObject>)[_CoinsParticles, _CashParticles, _ClothingParticles]) goods.SetActive(false);
        mTouching = false;
        if (mAudioManager) mAudioManager.StopAllCareerMapSFX();
    }

    protected override void OnFrame()
    {
        FollowJourney();
        if (!ZVUI.pCurrentExclusiveUI) OpenNextLevel();
    }

    protected override void OnLateFrame() => MoveCamera();

    /// <summary>After a screen that has covered the map.</summary>
    private static void Return()
    {
        if (!pInstance || GraskFSM.pInstance.current.name != States.CareerMap) return;
        pInstance.Object.SetActive(true);
        pInstance.EvaluateAmbience();
        UICareerHud.Instance.Show(true);
        if (UiCommonBackground.HasInstance()) UiCommonBackground.Instance.Uncover();
    }

    /// <summary>Once the cities stand; what the service tells of the friends may come later still.</summary>
    private void ShowFriendLeadersUIWhenReady()
    {
        if (mIsBuilding) Delay(ShowFriendLeadersUIWhenReady, FriendsDelay);
        else LeaderboardManager.RegisterOnLevelLeaderbardLoaded(ShowFriendLeaders);
    }

    /// <summary>Each level shows one of the friends who have come as far as it.</summary>
    private static void ShowFriendLeaders()
    {
        foreach (var tile in MapSlots)
            if (LeaderboardManager.GetLeadersForLevel(tile.pIndex) is [var best, ..]) UIFriendAvatar.SetSlot(tile, best);
    }
}
