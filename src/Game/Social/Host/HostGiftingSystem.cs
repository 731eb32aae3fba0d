namespace Ostrelle.Game;

/// <summary>The host's gifts. They lie on the device.</summary>
public sealed class HostGiftingSystem
{
    public const string HostGiftingCashKey = "HostCash";
    public const string HostGiftingEnergyKey = "HostEnergy";

    public static GiftsData GetHostCashGiftData() => Read(HostGiftingCashKey);

    public static GiftsData GetHostEnergyGiftData() => Read(HostGiftingEnergyKey);

    private static GiftsData Read(string key) => Preferences.GetText(key) is { Length: > 0 } text ? Json.Read<GiftsData>(text) : null;
}
