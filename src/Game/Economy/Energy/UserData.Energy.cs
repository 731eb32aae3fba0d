namespace Ostrelle.Game;

/// <summary>Energy is a currency of the profile that grows back by itself.</summary>
public sealed partial class UserData
{
    private static partial void AddEnergy(int amount)
    {
        if (PlayerIOManager.Energy is { } energy && energy) energy.AddEnergy(amount, clamp: false);
    }

    private static partial void RefreshEnergy()
    {
        var energy = EnergyManager.GetInstance();
        if (energy) energy.ReadEnergyData();
    }
}
