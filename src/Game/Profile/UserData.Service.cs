using System.Security.Cryptography;

namespace Ostrelle.Game;

/// <summary>
/// The live profile and the one that the web service keeps. At each login the service compares both; until its answer has
/// been understood nothing is uploaded.
/// </summary>
public sealed partial class UserData
{
    /// <summary>As whom the player was when the service's answer had been understood.</summary>
    private static string agreedPlayer;

    /// <summary>The name of the stretch of play that began with this object.</summary>
    private string stretch;

    /// <summary>Raised when the service turns out to keep a profile that this version can't read.</summary>
    public static readonly Signal OnOutdated = new();

    /// <summary>Only a newer version of the game can go on with what the service keeps. This one leaves it alone.</summary>
    public static bool pIsOutdated { get; private set; }

    /// <summary>The service and this device go on with the same profile.</summary>
    internal static bool pIsAgreed => !pIsOutdated && agreedPlayer is not null && agreedPlayer == GetPlayerID();

    private Lineage Lineage => Lineage.Read(CustomData.GetValueOrDefault(Lineage.Key) as string);

    /// <summary>
    /// Takes the web service's answer: "true" and "false" change nothing, a profile takes the place of the live one.
    /// </summary>
    /// <param name="keepNewer">
    /// The answer may be an earlier state of the live profile: what has been played since then stays.
    /// </param>
    /// <returns>Whether the service and this device go on with the same profile now.</returns>
    public static bool SetSaveData(string inData, bool keepNewer = false)
    {
        if (Utilities.Equals(inData, "false"))
        {
            ZVDebug.LogWarning("It could be that, there was a problem with the guest data : " + inData, Mask.Authetication);
            return false;
        }
        if (!Utilities.Equals(inData, "true"))
        {
            if (ReadKept(inData) is not { } kept) return false;
            if (!keepNewer || !instance.Lineage.Includes(kept.Lineage)) GoOnWith(kept);
        }
        Agree();
        return true;
    }

    /// <summary>
    /// Asks again after a login that had no answer. A profile that is sent back waits for the next login: it mustn't replace
    /// the live one in the middle of play.
    /// </summary>
    internal static void AskInPlay(WebServiceEventHandler onAnswer)
    {
        var service = ProductConfig.pInstance;
        var (address, player) = FacebookManager.pIsLoggedIn ? (service.FBSync, FacebookManager.pUserID)
            : (Utilities.IsGuestAccountCreated() ? service.SyncGuest : service.InitGuest, Utilities.GetUniqueID());
        WebService.Post(address, player, Preferences.GetText(SaveKey), OnAnswerInPlay + onAnswer, null, canBeKilled: false);
    }

    private static void OnAnswerInPlay(WebServiceEvent inEvent, string inData, object inUserData)
    {
        if (inEvent != WebServiceEvent.COMPLETE || Utilities.Equals(inData, "false")) return;
        if (Utilities.Equals(inData, "true")) Agree();
        else ReadKept(inData);
    }

    private static UserData ReadKept(string text)
    {
        var kept = Read(text, out var isProfile);
        if (kept is null && isProfile)
        {
            pIsOutdated = true;
            OnOutdated.Raise();
        }
        return kept;
    }

    private static void GoOnWith(UserData kept)
    {
        // Who has just installed the game has nothing to lose.
        if (instance is { } live && (live.SessionCount > 1 || pLoggedIn) && !kept.Lineage.Includes(live.Lineage)) SetAside(LoadLocalJson());
        Take(kept);
        instance.UUID = Device.Id;
        instance.LastSyncTime = ServerTime.pCurrentTime;
        SaveLocal();
    }

    private static void Agree()
    {
        agreedPlayer = GetPlayerID();
        if (!FacebookManager.pIsLoggedIn) Preferences.Set(GameConfig.GuestCreatedkey, 1);
        if (instance is not null) AddData(Lineage.Key, instance.Lineage.Shorten().ToString());
    }

    /// <summary>
    /// States that differ get lineages that differ. Until the login nothing is played, so a game that was only started is no
    /// further than before.
    /// </summary>
    private void CountSave()
    {
        var lineage = Lineage;
        if (lineage.IsKnown && !pLoggedIn) return;
        stretch ??= RandomNumberGenerator.GetHexString(8, lowercase: true);
        CustomData[Lineage.Key] = lineage.Add(stretch).ToString();
    }
}
