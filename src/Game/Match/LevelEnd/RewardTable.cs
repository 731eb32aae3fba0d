using System.Globalization;

namespace Ostrelle.Game;

/// <summary>What a level has brought so far: sums as texts, and the ids of articles with "/" between them.</summary>
public static class RewardTable
{
    public const char Separator = '/';

    /// <summary>An amount that is no number brings nothing.</summary>
    public static void Add(Dictionary<ItemListType, string> table, CollectibleRewards reward)
    {
        var before = table.GetValueOrDefault(reward._RewardType);
        if (reward._RewardType == ItemListType.EQUIPMENT) table[ItemListType.EQUIPMENT] = before is null ? reward._Reward : before + Separator + reward._Reward;
        else if (int.TryParse(reward._Reward, CultureInfo.InvariantCulture, out var amount))
            table[reward._RewardType] = (Parse(before) + amount).ToString(CultureInfo.InvariantCulture);
    }

    /// <summary>A row for each kind, in the order in which they came.</summary>
    public static List<ItemListData> ToRows(Dictionary<ItemListType, string> table) => [.. table.Select(static reward => new ItemListData
    {
        itemType = reward.Key, idString = reward.Value, isNew = true,
        quantity = reward.Key == ItemListType.EQUIPMENT ? reward.Value.Split(Separator).Length : Parse(reward.Value),
    })];

    /// <summary>What one table holds beyond an earlier state of it.</summary>
    public static Dictionary<ItemListType, string> Without(Dictionary<ItemListType, string> table, Dictionary<ItemListType, string> before)
    {
        var rest = new Dictionary<ItemListType, string>();
        foreach (var (kind, text) in table)
            if (!before.TryGetValue(kind, out var old)) rest[kind] = text;
            else if (kind != ItemListType.EQUIPMENT) rest[kind] = (Parse(text) - Parse(old)).ToString(CultureInfo.InvariantCulture);
            else
            {
                var articles = text.Split(Separator).ToList();
                foreach (var id in old.Split(Separator)) articles.Remove(id);
                if (articles.Count > 0) rest[kind] = string.Join(Separator, articles);
            }
        return rest;
    }

    private static int Parse(string text)
    {
        if (int.TryParse(text, CultureInfo.InvariantCulture, out var amount)) return amount;
        if (text is not null) ZVDebug.Log("cannot parse value :" + text);
        return 0;
    }
}
