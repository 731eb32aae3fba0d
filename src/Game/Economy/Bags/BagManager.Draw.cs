namespace Ostrelle.Game;

/// <summary>What is drawn from a bag.</summary>
public static partial class BagManager
{
    /// <summary>
    /// Draws a bag anew; the player gets nothing yet. Empty for a bag that can't be drawn, or of which he has everything.
    /// </summary>
    /// <param name="tier">-1 stands for any.</param>
    public static List<Reward> GetRewardsFor(string ruleKey, string bagId, int tier = -1) => PrepareDraw(ruleKey, bagId, tier)?.Draw() ?? [];

    /// <summary>How many rewards the player would find in a bag now.</summary>
    public static (int Least, int Most) CountRewards(string bagId) => PrepareDraw(Prob_RuleKey_Default, bagId)?.Count ?? default;

    /// <summary>A bag usually holds such things, but the player has them all.</summary>
    public static bool IsOutOf(string bagId, Rewards.Item.Type kind) => PrepareDraw(Prob_RuleKey_Default, bagId)?.IsOutOf(kind) ?? false;

    /// <summary>Whether a bag that holds some of an item already would be fuller of it than the player can use.</summary>
    /// <param name="quantity">How many more are to come into it.</param>
    public static bool WillExceedSaturation(List<Reward> rewards, string itemId, int quantity) =>
        rewards.FindLast(reward => reward.ID == itemId) is { } held && held.Type switch
        {
            Rewards.Item.Type.BallCard => CardManager.GetRemainingQuantityForItem(itemId) < held.Quantity + quantity,
            Rewards.Item.Type.AvatarItem => held.Quantity != 0,
            _ => false,
        };

    /// <summary>None for a bag that can't be drawn.</summary>
    private static BagDraw PrepareDraw(string ruleKey, string bagId, int tier = -1)
    {
        try
        {
            return GetRule(ruleKey) is { } rule ? new BagDraw(rule, Pool, bagId, tier) : null;
        }
        catch (InvalidOperationException e)
        {
            ZVDebug.LogError(e.Message, Mask.Gameplay);
            return null;
        }
    }

    /// <summary>Something drawn from a bag.</summary>
    public sealed class Reward
    {
        /// <summary>A booster's key, an article's id, or a name for currency and energy.</summary>
        public string ID;

        /// <summary>-1 when no chance covered the roll: such a reward gives nothing.</summary>
        public int Quantity;

        public Rewards.Item.Type Type;

        /// <summary>None for currency and energy.</summary>
        public string BagID;

        public override string ToString() => $"Type: {Type},\tID: {ID} x {Quantity},\tBagID: {BagID}";
    }
}
