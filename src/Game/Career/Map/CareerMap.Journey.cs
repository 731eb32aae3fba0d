namespace Ostrelle.Game;

/// <summary>
/// After a level that has opened the next one: what it has brought bursts out of its tile, its stars light up, the ball rolls
/// on to the next one, a bag on the way is opened, and the next level is offered.
/// </summary>
public sealed partial class CareerMap
{
    private const string RewardSound = "CollectItem";

    /// <summary>Seconds until the old level has come into the middle, for a look at what it has brought, and from the take-off to its stars.</summary>
    private const float FirstLook = 0.6f;
    private const float RewardLook = 0.9f;
    private const float StarDelay = 0.8f;

    /// <summary>Cash, gold and clothes.</summary>
    public SceneObject _CoinsParticles;
    public SceneObject _CashParticles;
    public SceneObject _ClothingParticles;

    public SceneObject _BallMoveAnimPrefab;

    /// <summary>Seconds until the ball takes off.</summary>
    public float _MoveStartTime;

    /// <summary>Seconds from the ball's landing to the offer of the next level.</summary>
    public float _PrelevelPopUpDelay = 1;

    /// <summary>Yields the seconds to its next step. It stands still while the map is hidden, where a routine would end.</summary>
    private IEnumerator<float> mJourney;
    private float mJourneyPause;
    private BallMoveAnimator mBallMoveAnim;
    private bool mHasLanded;
    private float mPrelevelPopUpDelay;

    public BallMoveAnimator pBallMoveAnim =>
        mBallMoveAnim ? mBallMoveAnim : mBallMoveAnim = _BallMoveAnimPrefab.Clone(Object).Get<BallMoveAnimator>();

    /// <summary>Does what a tap on it does, also where the map shows another city.</summary>
    public void PressNextLevel()
    {
        if (!mLoaded || mJourney is not null) return;
        mPrelevelPopUpDelay = 0;
        MapSlots[LevelToPlay].OnPressed();
    }

    private void FollowJourney()
    {
        if (mJourney is not { } journey || (mJourneyPause -= Clock.Delta) > 0) return;
        if (journey.MoveNext()) mJourneyPause = journey.Current;
        else if (mJourney == journey) mJourney = null;
    }

    private IEnumerator<float> TravelOn()
    {
        var level = Math.Min(NextLevel, MapSlots.Count) - 1;
        var from = MapSlots[level];
        CenterOnMap(level);
        var isLast = level + 1 >= MapSlots.Count;
        if (!isLast)
        {
            MapClickableItem.pAllowClick = false;
            from.SetStarsStatus(false);
            UIPlayerAvatar.SetSlot(from, show: false);
        }
        yield return FirstLook;
        while (IsArriving) yield return 0;

        ThrowRewards(from.Transform);
        yield return RewardLook;

        if (CityVictory.IsWaiting)
        {
            var isOver = false;
            CityWonPanel.Celebrate(CityOf(level), isLast ? null : CityOf(level + 1), () => isOver = true);
            while (!isOver) yield return 0;
            CityVictory.Forget();
        }
        if (isLast)
        {
            OpenBag();
            while (UIBagController.pIsBagShowing) yield return 0;
            EndCareer();
            yield break;
        }
        var to = MapSlots[level + 1];
        yield return _MoveStartTime;

        mHasLanded = false;
        pBallMoveAnim.StartMoving(from.Transform, to.Transform, () => mHasLanded = true);
        MoveCameraTo(to);
        yield return StarDelay;

        from.LevelCompleted();
        while (!pBallMoveAnim.IsHalfway) yield return 0;
        if (OpenBag())
        {
            pBallMoveAnim.Object.SetActive(false);
            while (UIBagController.pIsBagShowing) yield return 0;
            pBallMoveAnim.Object.SetActive(true);
        }
        while (!mHasLanded) yield return 0;
        Arrive(to);
    }

    private void ThrowRewards(Transform tile)
    {
        var isAny = false;
        foreach (var (goods, isWon) in (ReadOnlySpan<(SceneObject, bool)>)
            [(_CoinsParticles, CareerMapPanel.pAwardedCoins), (_CashParticles, CareerMapPanel.pAwardedCash), (_ClothingParticles, CareerMapPanel.pAwardedClothes)])
        {
            goods.Transform.Position = tile.Position;
            goods.SetActive(false);
            goods.SetActive(isWon);
            isAny |= isWon;
        }
        CareerMapPanel.pAwardedCoins = CareerMapPanel.pAwardedCash = CareerMapPanel.pAwardedClothes = false;
        if (isAny) AudioController.PlaySFX(RewardSound);
    }

    private static Stage CityOf(int level) => (Stage)StageManager.Instance.GetStageByIndex(level);

    /// <summary>There is no further level to lead to, but there may be balls to fetch.</summary>
    private void EndCareer()
    {
        pMovePlayer = CareerMapPanel.pStageCompleted = false;
        MapSlots[LevelToPlay].SetCurrentLevelStanding(true);
        CenterOnMap(LevelToPlay);
    }

    /// <summary>The bag of the level just completed, and those that the player can fetch by himself from now on.</summary>
    private bool OpenBag()
    {
        var city = mCareerStages[GetStageByIndex(NextLevel - 1)];
        city.SetCurrentStandingLevelForBag();
        return city.CheckForBagReward();
    }

    private void Arrive(MapSlot tile)
    {
        MapClickableItem.pAllowClick = true;
        pMovePlayer = false;
        tile.SetCurrentLevelStanding(true);
        AudioController.PlaySFX(Sounds.UnlockingBallLandsOnStage);
        if (CareerMapPanel.pShowPreLevelUI) mPrelevelPopUpDelay = _PrelevelPopUpDelay;
    }

    /// <summary>Does what a tap on the next level does, once the player has seen where he is.</summary>
    private void OpenNextLevel()
    {
        if (mPrelevelPopUpDelay <= 0 || (mPrelevelPopUpDelay -= Clock.Delta) > 0) return;
        if (NextLevel < MapSlots.Count) MapSlots[NextLevel].OnSlotClick();
        else
            ZVDebug.LogError(
                $"CareerMap: MapSlots.Count {MapSlots.Count} < StageManager.CurrentStageMatchInfo.Length {NextLevel}", priority: Priority.High);
    }
}
