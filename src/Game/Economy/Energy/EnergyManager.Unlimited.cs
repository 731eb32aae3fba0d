namespace Ostrelle.Game;

/// <summary>
/// The hours in which nothing is spent. They pass by the game's own time while it runs, and by the clock while it is closed: a clock
/// that is wrong makes them no longer, and one that is set right doesn't take them away.
/// </summary>
public sealed partial class EnergyManager
{
    /// <summary>In seconds, of hours of which an older version has kept only the end.</summary>
    private const double MostOfOld = 24 * 60 * 60;

    /// <summary>The record that this run counts down. Any other is as old as its last save.</summary>
    private PlayerEnergyData counted;
    private double countedTo;

    /// <summary>Seconds to the end of unlimited energy, in each of its frames.</summary>
    public readonly Signal<double> UnlimitedEnergyCountdown = new();

    public readonly Signal<bool> OnUnlimitedEnergyStatusUpdate = new();

    public bool pIsUnlimitedEnergyOn { get; private set; }

    /// <param name="inAdditionalUnlimitedTimeInMin">What is added to a window that runs, or the length of a new one.</param>
    public void SetUnlimitedEnergyStatus(bool turnOn, double inAdditionalUnlimitedTimeInMin = 0)
    {
        if (pState is not { } state) return;
        pIsUnlimitedEnergyOn = turnOn;
        if (turnOn)
        {
            KeepUnlimitedTime(state, Math.Max(0, GetUnlimitedTimeLeft(state)) + inAdditionalUnlimitedTimeInMin * 60);
            if (!pHasFullEnergy) SetToFullEnergy();
        }
        else (state._UnlimitedEnergyEndTime, state.UnlimitedEnergyLeft) = (timeZero, null);
        OnUnlimitedEnergyStatusUpdate.Raise(turnOn);
        UserData.Save();
        UpdateUI();
    }

    private void CountUnlimitedTime(PlayerEnergyData state)
    {
        var left = GetUnlimitedTimeLeft(state);
        if (left > 0) KeepUnlimitedTime(state, left);
        else SetUnlimitedEnergyStatus(turnOn: false);
        UnlimitedEnergyCountdown.Raise(left);
    }

    private double GetUnlimitedTimeLeft(PlayerEnergyData state)
    {
        if (state._UnlimitedEnergyEndTime == timeZero) return 0;
        var left = state.UnlimitedEnergyLeft ?? MostOfOld;
        return state == counted ? left - (Clock.PreciseRealTime - countedTo) : Math.Min(left, SecondsTo(state._UnlimitedEnergyEndTime));
    }

    private void KeepUnlimitedTime(PlayerEnergyData state, double left)
    {
        (state._UnlimitedEnergyEndTime, state.UnlimitedEnergyLeft) = (Now.AddSeconds(left), left);
        (counted, countedTo) = (state, Clock.PreciseRealTime);
    }
}
