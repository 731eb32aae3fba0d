namespace Ostrelle.Game;

/// <summary>The friend whom every player has from the start. He lives on the device.</summary>
public static class HostSystem
{
    /// <summary>Empty as long as nothing is known of him.</summary>
    public static string GetHostUserID() => "";

    public static Texture GetHostIcon(string name) => null;

    public static int GetHostCashGift() => 0;

    public static int GetHostEnergyGift() => 0;

    public static void InitiateHostChallenge() { }

    public static void InitiateHostGifting() { }
}
