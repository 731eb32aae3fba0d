/*
 * Changes the player's energy by one word and one whole number; with more or fewer words, or no
 * number, it returns false before anything is changed.
 */
namespace Ostrelle.Game;

/// <summary>"energy": what the player has, and how it comes back.</summary>
public sealed class EnergyConsole() : ConsoleModule("Energy", "Cannot update Energy data", "add 5   rm 5   rt SECONDS   bme MOST")
{
    public override bool OnExecute(List<string> args, string baseCommand)
    {
        if (args is not [var what, var value]) return false;
        if (!IsNumber(value, out var number))
        {
            Write("Cannot parse value to INTEGER");
            return false;
        }
        var energy = PlayerIOManager.Energy;
        // A word without a case here changes nothing, but the command still counts as handled.
        switch (what)
        {
            case "rt": energy._RecoveryEnergyDuration = number; break;
            case "bme": energy._BaseMaxEnergy = number; break;
            case "add": energy.AddEnergy(number, clamp: true); break;
            case "remove" or "rm": energy.LostEnergy(number); break;
        }
        return true;
    }
}
