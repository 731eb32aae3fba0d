using System.Globalization;
using System.Text.Json;

namespace Ostrelle.Game;

/// <summary>Posts results on the social network, and shows prices in the money that the player has there.</summary>
public sealed partial class FacebookManager
{
    public static readonly Signal<bool> OnShare = new();

    /// <summary>None as long as it isn't known.</summary>
    private static Dictionary<string, object> mCurrencyInfo;

    public static void ShareLink(int level, int score, string description) => ShareLink(
        string.Format(Localization.Get("fb_Share_text"), score, level), description);

    public static void ShareLink(string title, string description)
    {
        var (address, picture) = (GameDataConfig.GetString("FBShareUrl", ""), GameDataConfig.GetString("FBShareIcon", ""));
        ZVDebug.Log(Mask.Facebook, $"Sharing {address} with {picture} : {title}");
        Network.ShareLink(address, title, description, picture, HandleResult);
    }

    /// <summary>Writes down under which address the network's friends find the game.</summary>
    public static void GetAppLink() => Network.GetAppLink(static result =>
    {
        if (Check(result, "GetAppLink")) Log.Message("App link : " + result.Reply);
    });

    /// <summary>Who isn't logged in is asked to do so first.</summary>
    public static void LogInAndShare(Action share) => makeCallWithReadPermission(share, GuiManager.ShowNotConnectedToFBMessage);

    public static void GetCurrencyInfo() => Network.Query("me?fields=currency", OnGetCurrencyInfo);

    /// <summary>A price in the player's own money; in dollars as long as that isn't known.</summary>
    public static double GetAdjustedCurrency(double dollars)
    {
        if (mCurrencyInfo?.GetValueOrDefault("usd_exchange_inverse") is { } rate) return Convert.ToDouble(rate, CultureInfo.InvariantCulture) * dollars;
        ZVDebug.LogError("The player's currency is not known : returning the price in dollars");
        return dollars;
    }

    public static string GetAdjustedCurrencyWithSymbol(double dollars)
    {
        var amount = GetAdjustedCurrency(dollars).ToString("00.00", CultureInfo.InvariantCulture);
        if (mCurrencyInfo is null) return amount;
        var code = Utilities.TryReadValue(mCurrencyInfo, "user_currency");
        var pair = Array.Find(GameDataConfig.GetString("CurrencySymbols", "USD=$;INR=₹;EUR=€;GBP=£").Split(';'), entry => entry.Contains(code));
        return pair?[(pair.IndexOf('=') + 1)..] + amount;
    }

    private static void HandleResult(SocialResult result)
    {
        var isShared = Check(result, "Share") && result.Reply.Length > 0;
        if (!isShared && !result.IsCancelled) Tell("fb_share_failed");
        OnShare.Raise(isShared);
    }

    private static void OnGetCurrencyInfo(SocialResult result)
    {
        if (result.Error.Length > 0)
        {
            ZVDebug.LogError("An error occured while reading currency info: " + result.Error);
            return;
        }
        try
        {
            mCurrencyInfo = Json.Read<Dictionary<string, object>>(result.Reply).GetValueOrDefault("currency") as Dictionary<string, object>;
        }
        catch (JsonException e)
        {
            ZVDebug.LogException(e);
        }
    }
}
