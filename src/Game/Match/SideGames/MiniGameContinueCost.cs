namespace Ostrelle.Game;

/// <summary>What it costs to go on after a joker.</summary>
public sealed class MiniGameContinueCost
{
    public int Cost;
    public CurrencyType CurrencyType;
}
