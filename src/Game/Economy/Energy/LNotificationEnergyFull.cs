/*
 * Books a reminder for the moment of full energy when the game loses focus, and cancels it when
 * focus returns.
 */
namespace Ostrelle.Game;

/// <summary>Tells the player who is away that his energy is full again.</summary>
public sealed class LNotificationEnergyFull : BaseBehaviour
{
    private const int Notif_ID = 20174;

    protected override void OnSwitchedOn() => OnFocusChanged(true);

    protected override void OnFocusChanged(bool focused)
    {
        if (focused) LocalNotifications.CancelLocalNotification(Notif_ID);
        else if (EnergyManager.GetInstance() is var energy && energy && IsLow(energy))
            LocalNotifications.Remind(Notif_ID, energy.pFullRefillTime - ServerTime.pCurrentTime, "energy_full");
    }

    /// <summary>
    /// The cast keeps the fraction: with a threshold of 0.5, 9 of 20 (0.45) is low and 10 isn't.
    /// </summary>
    private static bool IsLow(EnergyManager energy) =>
        !energy.pHasFullEnergy && (float)energy.EnergyCount / energy.MaxEnergy < GameDataConfig.GetFloat("LNotifEnergyThreshold", 1);
}
