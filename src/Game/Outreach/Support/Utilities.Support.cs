/*
 * Gathers what the support team needs into a mail and remembers when the game first ran. SendEmail
 * takes the text from DescribeForSupport, escapes it, encodes it if the game data asks for that,
 * and hands a mailto address to the system. The first launch date is kept in the preferences as
 * text, written by SetFirstLaunchDate and parsed again by GetFirstLaunchDate.
 */
using System.Globalization;

namespace Ostrelle.Game;

/// <summary>What the support team wants to know, and since when the game is on this device.</summary>
public static partial class Utilities
{
    private const string FirstLaunchKey = "FIRST_LAUNCH_DATE";

    public enum BuildRegion
    {
        Global, Brazil, China,
    }

    public static BuildRegion GetBuildRegion() => BuildRegion.Global;

    /// <summary>Opens the system's mail program with a message to the support team.</summary>
    public static void SendEmail()
    {
        var body = GetEscapeURL(DescribeForSupport());
        if (GameDataConfig.GetBool("EncodeSupportEmail", false)) body = Encode(body);
        var subject = GetEscapeURL(GameDataConfig.GetString("SupportMailSub", "Support"));
        Application.OpenAddress($"mailto:{GameDataConfig.GetString("SupportMailID", "")}?subject={subject}&body={body}");
    }

    /// <summary>
    /// A call replaces any date already stored, so the caller must first check that there is none.
    /// </summary>
    public static void SetFirstLaunchDate() => Preferences.Set(FirstLaunchKey, Clock.UtcNow.ToString(CultureInfo.CurrentCulture));

    /// <summary>
    /// False, with the default date, if nothing is stored or the text can't be parsed.
    /// AssumeUniversal reads a text without an offset as UTC, and AdjustToUniversal keeps the
    /// result from being turned into local time.
    /// </summary>
    public static bool GetFirstLaunchDate(out DateTime inDateTime)
    {
        inDateTime = default;
        return Preferences.Has(FirstLaunchKey)
            && DateTime.TryParse(Preferences.GetText(FirstLaunchKey), CultureInfo.CurrentCulture,
                DateTimeStyles.AssumeUniversal | DateTimeStyles.AdjustToUniversal, out inDateTime);
    }

    private static string DescribeForSupport()
    {
        // Without a profile the cash, gold and country lines stay empty.
        var user = UserData.pInstance;
        var text = "\nAdditional Info : "
            + "\n\n-------------------------------------"
            + $"\nDevice : {Device.Model}"
            + $"\nOS : {MobileUtilities.GetOSVersion()}"
            + $"\nVersion : {ProductSettings.GetProductVersion()}"
            + $"\nCash : {user?.pSoftCurrency}"
            + $"\nGold : {user?.pHardCurrency}"
            + $"\nLevel : {StageManager.CurrentStageMatchInfo?.Length ?? 0}"
            + $"\nUser ID : {GetUUID()}"
            + $"\nGuest UUID : {GetUniqueID()}"
            + $"\nCountry : {user?.Country}";
        if (UserData.HasKey(GameConfig.OneSignaluserID)) text += $"\n OneSignal UserID : {UserData.GetString(GameConfig.OneSignaluserID)}";
        // The player attaches it himself if he likes.
        return RunLog.Folder.Length > 0 ? text + $"\nLog : {RunLog.Folder}" : text;
    }
}
