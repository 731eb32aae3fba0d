namespace Ostrelle.Game;

/// <summary>What is drawn from a bag.</summary>
public static partial class BagManager
{
    /// <summary>
    /// Draws a bag anew; the player gets nothing yet. Empty for a bag that can't be drawn, or of which he has everything.
    /// </summary>
    /// <param name="tier">-1 stands for any.</param>
    public static List<Reward> GetRewardsFor(string ruleKey, string bagId, int tier = -1)
    {
        try
        {
            return GetRule(ruleKey) is { } rule ? new BagDraw(rule, Pool, bagId, tier).Draw() : [];
        }
        catch (InvalidOperationException e)
        {
            ZVDebug.LogError(e.Message, Mask.Gameplay);
            return [];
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
