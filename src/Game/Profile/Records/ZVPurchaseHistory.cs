namespace Ostrelle.Game;

/// <summary>What the player has spent.</summary>
public class ZVPurchaseHistory
{
    public List<ZVPurchaseHistoryData> _PurchaseHistory = [];
}

public class ZVPurchaseHistoryData;
