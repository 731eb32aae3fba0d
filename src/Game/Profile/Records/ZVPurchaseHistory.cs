using System.Text.Json.Serialization;

namespace Ostrelle.Game;

/// <summary>What the player has spent.</summary>
public class ZVPurchaseHistory
{
    /// <summary>The profile's custom value that is above 0 for a paying player.</summary>
    public const string InAppPurchasedKey = "InAppPurchased";

    public List<ZVPurchaseHistoryData> _PurchaseHistory = [];

    [JsonIgnore] public bool pIsPayingUser => UserData.GetInt(InAppPurchasedKey) > 0;

    /// <summary>The stored list itself.</summary>
    [JsonIgnore] public List<ZVPurchaseHistoryData> GetPurchases => _PurchaseHistory;

    [JsonIgnore] public float _TotalDollarsSpent => GetExpenditureFor(_PurchaseHistory);

    [JsonIgnore] public float _TotalDollarsSpentInLast30Days => GetExpenditureFor(GetPurchasesWithinTheLast(30));

    [JsonIgnore] public float _TotalDollarsSpentInLast7Days => GetExpenditureFor(GetPurchasesWithinTheLast(7));

    /// <param name="days">The day that runs counts as well; -1 gives the stored list itself.</param>
    public List<ZVPurchaseHistoryData> GetPurchasesWithinTheLast(int days) =>
        days == -1 ? _PurchaseHistory : _PurchaseHistory.FindAll(entry => (ServerTime.pCurrentTime - entry._TimeOfPurchase).TotalDays < days + 1);

    public float GetExpenditureFor(List<ZVPurchaseHistoryData> purchases) => (float)purchases.Sum(static entry => entry._Price);
}

public class ZVPurchaseHistoryData
{
    /// <summary>Universal time, by the server's clock.</summary>
    public DateTime _TimeOfPurchase;

    public double _Price;
}
