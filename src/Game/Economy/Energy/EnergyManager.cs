namespace Ostrelle.Game;

/// <summary>What playing costs, and how it comes back.</summary>
public sealed class EnergyManager : WaitList
{
    /// <summary>None before the energy data has been read.</summary>
    public static EnergyManager GetInstance() => null;

    /// <param name="clamp">Stops at the maximum.</param>
    public void AddEnergy(int count, bool clamp) { }

    /// <summary>Takes the player's energy from the profile.</summary>
    public void ReadEnergyData() { }
}
