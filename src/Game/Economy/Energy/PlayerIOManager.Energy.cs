/*
 * Hands out the energy manager, kept on the instance once fetched and fetched again if the kept
 * one tests false.
 */
namespace Ostrelle.Game;

public sealed partial class PlayerIOManager
{
    private EnergyManager _energySystem;

    public static EnergyManager Energy
    {
        get
        {
            if (!HasInstance()) return EnergyManager.GetInstance();
            if (!Instance._energySystem) Instance._energySystem = EnergyManager.GetInstance();
            return Instance._energySystem;
        }
    }
}
