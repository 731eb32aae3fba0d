namespace Ostrelle.Game;

/// <summary>Offers bags for sale for a while.</summary>
public static class SaleBagManager
{
    public static void Init() { }
}
