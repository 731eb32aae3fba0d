using ItemType = Ostrelle.Game.TypeProbability.ItemType;
using Kind = Ostrelle.Game.Rewards.Item.Type;

namespace Ostrelle.Game;

/// <summary>
/// Fills one bag. First come the kinds of reward that are always in it, then others by chance, each kind once. Cards and
/// clothes are drawn group by group, so that the player completes what he has begun.
/// </summary>
internal sealed class BagDraw(ProbabilityRule.Rule rule, Rewards pool, string bag, int tier)
{
    private readonly List<BagManager.Reward> rewards = [];
    private readonly List<ItemType> types = rule._TypeProbability.GetItemTypesInBag(bag);

    /// <summary>How many rewards come out now, at least and at most: who has all balls or clothes of a bag finds less in it.</summary>
    public (int Least, int Most) Count
    {
        get
        {
            var declaration = rule.GetBag(bag) ?? new();
            var most = Math.Min(declaration.MaxQuantity, types.Count(CanYield));
            return (Math.Min(declaration.MinQuantity, most), most);
        }
    }

    private IEnumerable<ItemType> ByChance => types.Where(static type => !type.IsGuaranteed);

    public List<BagManager.Reward> Draw()
    {
        var count = DrawCount();
        var guaranteed = new Queue<ItemType>(types.Where(type => type.IsGuaranteed && CanYield(type)));
        while (rewards.Count < count)
            if (guaranteed.TryDequeue(out var type)) TryAdd(type);
            else if (!HasChoice()) break;
            else if (DrawType() is { } drawn && IsNew(drawn)) TryAdd(drawn);
        return rewards;
    }

    /// <summary>Such things belong into the bag, but the player has them all.</summary>
    public bool IsOutOf(Kind kind) => types.Exists(type => type._Type == kind && !CanYield(type));

    private int DrawCount()
    {
        if (types.Count < rule.GetBag(bag)?.MaxQuantity)
            ZVDebug.LogError(
                $"Check your bag rule xml, items defined in bag rules for bag: {bag} (in rule: {rule.Key}) are less than max quantity defined in bag declaration",
                Mask.Gameplay);
        var (least, most) = Count;
        return Chance.Inclusive(least, most);
    }

    private ItemType DrawType()
    {
        var roll = Chance.Inclusive(1, 100);
        var type = Lot.At(roll, ByChance, static type => type._Probabilty);
        if (type is null)
            ZVDebug.LogError(
                $"Get ItemTypeByChance, item was not found for percentile: {roll}. Check if all item types' overall probabilities add up to 100 in Bag: \"{bag}\"",
                Mask.Gameplay);
        return type;
    }

    private void TryAdd(ItemType type)
    {
        var quantity = type.GetQuantityByChance();
        var found = GetOwnGroup(type);
        Borrow(found, type);
        if (found.Count == 0) return;
        var item = Chance.Pick(found);
        rewards.Add(new() { ID = item.ID, Quantity = quantity, Type = item._Type, BagID = item.BagID });
    }

    private bool CanYield(ItemType type) => GetCandidates(type._Type, GetGroup(type._Type)).Count > 0;

    private bool IsNew(ItemType type) => !rewards.Exists(reward => reward.Type == type._Type);

    /// <summary>Whether any kind is left to be drawn: the rolls would go on for ever without one.</summary>
    private bool HasChoice() => ByChance.Any(type => type._Probabilty > 0 && IsNew(type) && CanYield(type));

    /// <summary>What the player can still use, less what is in this bag already.</summary>
    private List<Rewards.Item> GetOwnGroup(ItemType type)
    {
        var found = GetCandidates(type._Type, GetGroup(type._Type));
        if (IsGrouped(type._Type)) found.RemoveAll(item => rewards.Exists(reward => reward.ID == item.ID));
        return found;
    }

    /// <summary>A group with too little to choose from is lent one thing by each later group.</summary>
    private void Borrow(List<Rewards.Item> found, ItemType type)
    {
        if (!IsGrouped(type._Type)) return;
        var order = pool.pUnlockOrder;
        for (var next = order.IndexOf(GetGroup(type._Type)) + 1; next < order.Count && found.Count < type._BorrowThreshold; next++)
        {
            var lent = GetCandidates(type._Type, order[next]).FindAll(item => !found.Exists(known => known.ID == item.ID));
            if (lent.Count > 0) found.Add(Chance.Pick(lent));
        }
        if (found.Count < type._BorrowThreshold)
            Log.Message($"Unable to borrow required items, pending count {type._BorrowThreshold - found.Count}");
    }

    /// <summary>The first group of which something is left, whatever its tier.</summary>
    private string GetGroup(Kind kind) => IsGrouped(kind)
        ? pool.pUnlockOrder.Find(group => pool.GetItemsInGroup(bag, group, kind, tier: -1).Exists(IsWanted)) ?? ""
        : Rewards.DefaultGroup;

    /// <summary>Currency and energy are always to be had.</summary>
    private List<Rewards.Item> GetCandidates(Kind kind, string group) => kind switch
    {
        Kind.Gold => [new() { ID = UserData.HARDCURRENCY_ID, _Type = kind }],
        Kind.Cash => [new() { ID = UserData.SOFTCURRENCY_ID, _Type = kind }],
        Kind.Energy => [new() { ID = BagManager.SpecialKey_Energy_ID, _Type = kind }],
        _ => pool.GetItemsInGroup(bag, group, kind, tier).FindAll(IsWanted),
    };

    private static bool IsGrouped(Kind kind) => kind is Kind.BallCard or Kind.AvatarItem;

    /// <summary>Cards of a complete set and clothes that the player has are of no use to him.</summary>
    private static bool IsWanted(Rewards.Item item) => item._Type switch
    {
        Kind.BallCard => CardManager.GetRemainingQuantityForItem(item.ID) > 0,
        Kind.AvatarItem => UserData.pInstance.GetOwnedItemCount(item.ID) <= 0,
        _ => true,
    };
}
