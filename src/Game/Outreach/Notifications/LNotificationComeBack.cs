using System.Collections;
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>
/// Calls back a player who stays away, again after some days, and has a reward for him when he comes. The profile notes
/// when he left, once for each reminder.
/// </summary>
public sealed class LNotificationComeBack : BaseBehaviour
{
    private const int Notif_ID = 20175;
    private const string StampKey = "RewardDay_";
    private const string RewardKey = "ComeBackReward";
    private const string QuantityKey = "ComeBackRewardQuantity";

    /// <summary>What waits for the player: it lies in his profile until the main menu hands it over.</summary>
    public static CurrencyType pRewardItemType
    {
        get => Enum.TryParse<CurrencyType>(UserData.GetString(RewardKey), out var type) ? type : CurrencyType.None;
        set => UserData.AddData(RewardKey, value.ToString());
    }

    public static int pRewardQuantity
    {
        get => UserData.GetInt(QuantityKey);
        set => UserData.AddData(QuantityKey, value);
    }

    /// <summary>Pays what waits. The profile forgets it in the same moment, so nobody gets it twice or never.</summary>
    public static void Collect()
    {
        var type = pRewardItemType;
        pRewardItemType = CurrencyType.None;
        if (type is Money.Cash or Money.Gold) UserData.pInstance.AddCurrency(type, pRewardQuantity);
        UserData.Save();
    }

    /// <summary>When each reminder comes, in hours.</summary>
    private static int[] Hours => GameDataConfig.GetIntArray("LNotifComeBackHrs", []);

    protected override void OnBegin() => StartRoutine(AwaitPlayer());

    protected override void OnFocusChanged(bool focused)
    {
        if (!UserData.pLoggedIn) return;
        if (focused) Welcome();
        else SayGoodbye();
        UserData.Save();
    }

    /// <summary>Who closes the window has not left it before.</summary>
    protected override void OnQuitting()
    {
        if (Application.IsFocused) OnFocusChanged(false);
    }

    /// <summary>The game has its focus before anybody is logged in.</summary>
    private IEnumerator AwaitPlayer()
    {
        yield return Wait.Until(static () => UserData.pLoggedIn);
        if (Application.IsFocused) OnFocusChanged(true);
    }

    /// <summary>Whoever was away long enough for several rewards gets the first of them.</summary>
    private static void Welcome()
    {
        var (hours, isFound) = (Hours, false);
        for (var i = 0; i < hours.Length; i++)
        {
            LocalNotifications.CancelLocalNotification(Notif_ID + i);
            var days = hours[i] / 24;
            var left = ServerTime.Parse(UserData.GetString(StampKey + days));
            UserData.RemoveKey(StampKey + days);
            if (isFound || left == default || (ServerTime.pCurrentTime - left).Days < days) continue;
            isFound = true;
            Reward(i);
        }
    }

    private static void SayGoodbye()
    {
        var hours = Hours;
        for (var i = 0; i < hours.Length; i++)
        {
            LocalNotifications.Remind(Notif_ID + i, TimeSpan.FromHours(hours[i]), "lnotify_comeback_" + i);
            UserData.AddData(StampKey + hours[i] / 24, ServerTime.pCurrentTimeString);
        }
    }

    /// <summary>A reward is written "SoftCurrency|50".</summary>
    private static void Reward(int index)
    {
        if (GameDataConfig.GetStringArray("GameResumeReward", []).ElementAtOrDefault(index)?.Split('|') is not [var type, var amount, ..]) return;
        if (!int.TryParse(amount, NumberStyles.Integer, CultureInfo.InvariantCulture, out var quantity) || quantity <= 0) return;
        if (!Enum.TryParse<CurrencyType>(type, out var currency)) return;
        // The last one may still wait, if he never went to the menu.
        Collect();
        (pRewardItemType, pRewardQuantity) = (currency, quantity);
    }
}
