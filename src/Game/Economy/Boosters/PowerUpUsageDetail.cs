namespace Ostrelle.Game;

/// <summary>The price steps of a powerup, one for each use, and the uses so far.</summary>
public sealed class PowerUpUsageDetail
{
    public PowerupType _Type = PowerupType.Undefined;
    public string _SpriteName;
    public string _Description;
    public bool _ShowInShop = true;
    public bool _IsActiveBooster = true;
    public float _PercentageIncreaseInStat;
    public List<PowerUpCostDetail> _CostDetail = [];

    private int mUsed;

    public void PowerUpUsed() => mUsed++;

    public int GetUsedCount() => mUsed;

    public void ResetUses() => mUsed = 0;
}
