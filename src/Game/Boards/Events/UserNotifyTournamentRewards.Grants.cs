/*
 * Carries out a grant or a deduction and tells the player about it. Grant chooses by type what to
 * change, then passes the same signed amount to Announce, where below zero means taking back. It
 * runs inside WaitingAwards.Collect, which calls it only while the award still waits. Change also
 * serves the payment of the event prize.
 */
namespace Ostrelle.Game;

/// <summary>What the team gives to a player, or takes back.</summary>
public sealed partial class UserNotifyTournamentRewards
{
    private static void Grant(ServerAwards award)
    {
        var amount = award.rewardsValue;
        switch (award.rewardsType)
        {
            case ServerAwardType.Cash or ServerAwardType.Coins:
                var money = Money.OfAward(award.rewardsType);
                Change(money, amount);
                Announce(Money.GetVideo(money), amount, Money.GetName(money));
                break;
            case ServerAwardType.Heart:
                ChangeEnergy(amount);
                Announce(VideoRewardTypes.Energy, amount, "award_energy");
                break;
            // Zero or less goes to the default case, which logs and gives nothing.
            case ServerAwardType.UnlimitedHeart when amount > 0:
                EnergyManager.GetInstance().SetUnlimitedEnergyStatus(turnOn: true, amount);
                Announce(VideoRewardTypes.Energy, amount, "award_unlimited_energy");
                break;
            default:
                ZVDebug.LogError($"Invalid type of reward : {award.rewardsType}", Mask.UserNotify);
                break;
        }
    }

    /// <summary>Nobody comes to owe anything.</summary>
    internal static void Change(CurrencyType currency, int amount)
    {
        var user = UserData.pInstance;
        var balance = currency == Money.Cash ? user.SoftCurrency : user.HardCurrency;
        // A deduction stops at the balance: with 30 owned, -50 becomes Max(-50, -30) = -30 and
        // leaves 0.
        user.AddCurrency(currency, Math.Max(amount, -balance));
    }

    private static void ChangeEnergy(int amount)
    {
        if (amount < 0) EnergyManager.GetInstance().LostEnergy(-amount);
        else EnergyManager.GetInstance().AddEnergy(amount, clamp: false);
    }

    /// <summary>What is taken back is told, but not celebrated.</summary>
    private static void Announce(VideoRewardTypes icon, int amount, string name)
    {
        var title = Localization.Get("server_reward_title");
        // Widened to long first, because Math.Abs throws on the lowest int.
        var message = string.Format(Localization.Get(amount < 0 ? "server_reward_taken" : "server_reward_message"), Math.Abs((long)amount), Localization.Get(name));
        // Zero gets the plain popup too, though with the wording of a gift. Title and message are
        // already localized by now, hence localize: false in both popups.
        if (amount <= 0) ShowMessage(title, message);
        else GuiManager.Instance._VideoRewardPopupPanel.ShowReward(icon, amount, new PopupData { title = title, message = message, showOk = true }, localize: false);
    }
}
