using System.Globalization;

namespace Ostrelle.Game;

/// <summary>What stands beside the tiles: bags, gift boxes, and the sign of a closed gate.</summary>
public sealed partial class CareerStage
{
    [Optional] public SceneObject _BagItemPrefab;
    [Optional] public SceneObject _GiftPrefab;

    /// <summary>Its children are the places of bags and gifts, one for each level of the city.</summary>
    [Optional] public SceneObject _GiftMarkerParent;

    /// <summary>The sign of the gate; a city without one has none.</summary>
    [Optional] public SceneObject _LevelRequirementPrefab;

    private readonly List<MapClickableItem> mMapItems = [];
    private readonly List<MapTileBagItem> mBagItems = [];
    private LevelRequirements mLevelRequirementPanel;

    public static bool IsBagItemLocked(int level) => level >= CareerMap.NextLevel;

    /// <summary>The level has a bag that hasn't been fetched.</summary>
    public static bool CanShowBagItem(int level) =>
        !string.IsNullOrEmpty(BagManager.GetSagaBagFor(level + 1)) && RecordOf(level) is not { bagAwarded: true };

    /// <summary>The player has earned or bought his way into a city.</summary>
    internal static void OpenGate(Stage city)
    {
        var gates = PlayerIOManager.UserData.pUnlockedGates;
        if (!gates.Contains(city.ToString())) gates.Add(city.ToString());
        UserData.Save();
    }

    /// <summary>Shows each bag as it is now.</summary>
    public void ReInitMatchSlots()
    {
        foreach (var bag in mBagItems)
            if (bag) bag.UpdateBag(BagManager.GetSagaBagFor(bag._LevelIdx + 1));
    }

    public void SetCurrentStandingLevelForBag()
    {
        foreach (var bag in mBagItems)
            if (bag) bag.SetCurrentStandingLevel();
    }

    /// <summary>Opens the bag of the level that the player has just completed, if it has one.</summary>
    public bool CheckForBagReward()
    {
        var bag = mBagItems.Find(static bag => bag && bag._LevelIdx + 1 == CareerMap.NextLevel);
        return bag && Award(bag);
    }

    private static MatchInfo RecordOf(int level) =>
        Array.Find(StageManager.CurrentStageMatchInfo ?? [], record => record is not null && record.index == level);

    private SceneObject AnchorOf(int level) => _GiftMarkerParent.Children[level - _StartIndex];

    private void AddBags()
    {
        if (!_GiftMarkerParent || !_BagItemPrefab) return;
        for (var level = _StartIndex; level < mNumLevels; level++)
        {
            if (!CanShowBagItem(level)) continue;
            var bag = _BagItemPrefab.Clone(AnchorOf(level), string.Create(CultureInfo.InvariantCulture, $"BagItem-{level:000}")).Get<MapTileBagItem>();
            bag._LevelIdx = level;
            bag.UpdateBag(BagManager.GetSagaBagFor(level + 1));
            bag.OnClickAnimDone.Add(HandleOnBagSlotClick);
            mBagItems.Add(bag);
        }
    }

    private void HandleOnBagSlotClick(MapClickableItem item)
    {
        if (item is MapTileBagItem bag) Award(bag);
    }

    /// <summary>
    /// The player's record says that he has the bag before he gets it, and both are saved together. While another bag is
    /// open this one stays where it is.
    /// </summary>
    private bool Award(MapTileBagItem bag)
    {
        if (bag.pIsLocked || UIBagController.pIsBagShowing) return false;
        bag.OnClickAnimDone.Remove(HandleOnBagSlotClick);
        bag.RegisterForBagScreenCloseEvent();
        if (RecordOf(bag._LevelIdx) is { } record) record.bagAwarded = true;
        UIBagController.ShowSagaBagForLeve(bag._LevelIdx + 1);
        UserData.Save();
        return true;
    }

    /// <summary>What a level's gift box holds; none for a level without one.</summary>
    private static QuestSagaRoundData GiftOf(int level)
    {
        var rounds = QuestManager.Instance.GetXMLQuestData(level + 1)?._QuestRoundData;
        if (rounds is not [var first, ..] || first._SagaRound.Count <= StageManager.pCurrentSagaRound) return null;
        var asked = first._SagaRound[StageManager.pCurrentSagaRound];
        return asked._ShowGift ? asked : null;
    }

    private void AddGiftBoxes()
    {
        if (!_GiftMarkerParent || !_GiftPrefab) return;
        foreach (var old in mMapItems)
            if (old) old.Object.Destroy();
        mMapItems.Clear();
        for (var level = _StartIndex; level < mNumLevels; level++)
        {
            if (GiftOf(level) is null || CareerMap.CheckIsGiftCollected(level)) continue;
            var box = _GiftPrefab.Clone(AnchorOf(level), string.Create(CultureInfo.InvariantCulture, $"GiftBox_{level + 1}")).Get<MapGift>();
            box.SetID(level);
            box.OnItemClicked.Add(HandleOnGiftBoxCollected);
            mMapItems.Add(box);
        }
    }

    /// <summary>A gift is given once, however often its box is touched.</summary>
    private void HandleOnGiftBoxCollected(MapClickableItem item)
    {
        if (item._ID < 0 || GiftOf(item._ID) is not { } gift || CareerMap.CheckIsGiftCollected(item._ID)) return;
        var collected = UserData.GetString(CareerMap.GiftRewardKey);
        var id = item._ID.ToString(CultureInfo.InvariantCulture);
        UserData.AddData(CareerMap.GiftRewardKey, string.IsNullOrEmpty(collected) ? id : $"{collected}-{id}");
        List<Prize> prizes = [.. CollectibleRewards.Read(gift._GiftBoxData)];
        var news = prizes.FindAll(static prize => prize.IsNew);
        prizes.ForEach(static prize => prize.Grant());
        UserData.Save();
        mMapItems.Remove(item);
        ((MapGift)item).Open(news);
    }

    private void AddGate()
    {
        if (!_LevelRequirementPrefab || PlayerIOManager.UserData.pUnlockedGates.Contains(_Stage.ToString())
            || StageManager.Instance.Database?.GetStageDataFromID(_Stage.ToString()) is not { } gate || _StartIndex >= CareerMap.MapSlots.Count) return;
        mLevelRequirementPanel = _LevelRequirementPrefab.Clone(CareerMap.MapSlots[_StartIndex].Object).Get<LevelRequirements>();
        mLevelRequirementPanel.OnSkip.Add(HandleOnSkipClicked);
        mLevelRequirementPanel.OnUnlockGate.Add(HandleOnGameUnlocked);
        mLevelRequirementPanel.SetStageData(_Stage, gate);
    }

    private void HandleOnSkipClicked(bool isPaid)
    {
        if (isPaid) HandleOnGameUnlocked();
    }

    /// <summary>The city opens before the player's eyes, and then its first level.</summary>
    private void HandleOnGameUnlocked()
    {
        OpenGate(_Stage);
        if (mLevelRequirementPanel) mLevelRequirementPanel.Open();
        CareerMap.pInstance.CenterOnMap(_StartIndex);
        CityUnlockPanel.Announce(_Stage, EnterCity);
    }

    /// <summary>The player may have left the map meanwhile.</summary>
    private void EnterCity()
    {
        if (this && Object.Active) OnMatchButtonPressed(_StartIndex);
    }
}
