/*
 * Carries out a single award from the server and tells the player about it. Grant picks the helper
 * by the award's type; the helper makes the change and returns the localization key of what was
 * changed, or null if nothing was. That key decides between the message and a logged error.
 */
namespace Ostrelle.Game;

/// <summary>What the team gives to a player, or takes back.</summary>
public sealed partial class UserNotifyTournamentRewards
{
    private static void Grant(ServerAwards award)
    {
        // Negative amounts take away: Cash with -500 subtracts 500 and shows 500 in the text for
        // taken rewards. Zero gets the text of a gift.
        var amount = award.rewardsValue;
        var name = award.rewardsType switch
        {
            ServerAwardType.Cash => Change(CurrencyType.SoftCurrency, amount),
            ServerAwardType.Coins => Change(CurrencyType.HardCurrency, amount),
            ServerAwardType.Heart => ChangeEnergy(amount),
            ServerAwardType.UnlimitedHeart => OpenEnergy(amount),
            _ => null,
        };
        // Also reached by a known type that changed nothing, such as energy without an
        // EnergyManager.
        if (name is null) ZVDebug.LogError("Invalid type of reward : " + award.rewardsType, Mask.UserNotify);
        else ShowMessage(
            Localization.Get("server_reward_title"),
            Localization.Get(amount < 0 ? "server_reward_taken" : "server_reward_message")
                .Replace("{COUNT}", Math.Abs((long)amount).ToString("N0")).Replace("{TYPE}", Localization.Get(name)));
    }

    private static string Change(CurrencyType currency, int amount)
    {
        // The sign picks the call, so SubtractCurrency is given the amount without its minus.
        if (amount < 0) UserData.pInstance.SubtractCurrency(currency, -amount);
        else UserData.pInstance.AddCurrency(currency, amount);
        return currency == CurrencyType.SoftCurrency ? "softcurrency" : "hardcurrency";
    }

    private static string ChangeEnergy(int amount)
    {
        if (EnergyManager.GetInstance() is not { } energy) return null;
        // Energy that is given isn't clamped.
        if (amount < 0) energy.LostEnergy(-amount);
        else energy.AddEnergy(amount, clamp: false);
        return "award_energy";
    }

    private static string OpenEnergy(int minutes)
    {
        // A span of time can't be taken back, so zero or fewer minutes change nothing and end in
        // the error.
        if (minutes <= 0 || EnergyManager.GetInstance() is not { } energy) return null;
        energy.SetUnlimitedEnergyStatus(turnOn: true, minutes);
        return "award_unlimited_energy";
    }
}
