namespace Ostrelle.Game;

/// <summary>One price step of a powerup.</summary>
public sealed class PowerUpCostDetail
{
    public CurrencyType _CurrencyType;
    public int _Cost;
    public int _NumberOfCharges;
    public float _Duration;
}
