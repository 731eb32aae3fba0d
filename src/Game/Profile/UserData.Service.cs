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

    /// <summary>
    /// What the service would have the player go on with, though he has more goals or won levels here, or has just played. Those never
    /// shrink in play, so it may be another's, or nobody's.
    /// </summary>
    public static UserData InDoubt { get; private set; }

    /// <summary>Raised when there is one.</summary>
    public static readonly Signal OnDoubt = new();

    /// <summary>The service keeps this profile, but goes on with one that has been played on another machine meanwhile.</summary>
    public static bool pIsPutAside { get; private set; }

    /// <summary>The service and this device go on with the same profile.</summary>
    internal static bool pIsAgreed => !pIsOutdated && agreedPlayer is not null && agreedPlayer == GetPlayerID();

    private Lineage Lineage => Lineage.Read(CustomData.GetValueOrDefault(Lineage.Key) as string);

    /// <summary>
    /// Takes the web service's answer: "true" and "false" change nothing, a profile takes the place of the live one, unless that
    /// was played on from it. If there is less in it, the player is asked.
    /// </summary>
    public static void SetSaveData(string inData)
    {
        if (Utilities.Equals(inData, "false")) ZVDebug.LogWarning("It could be that, there was a problem with the guest data : " + inData, Mask.Authetication);
        else if (Utilities.Equals(inData, "true")) Confirm();
        else if (ReadKept(inData) is { } kept)
        {
            if (instance.Lineage.Includes(kept.Lineage)) Agree();
            else if (kept.FallsShortOf(instance))
            {
                InDoubt = kept;
                OnDoubt.Raise();
            }
            else
            {
                GoOnWith(kept);
                Agree();
            }
        }
    }

    /// <summary>The player has said which of two profiles is his. It has the past of both, so the service and his other machines follow him.</summary>
    public static void Choose(UserData his)
    {
        var (live, kept) = (instance, InDoubt);
        InDoubt = null;
        his.CustomData[Lineage.Key] = his.Lineage.Join((his == live ? kept : live).Lineage).ToString();
        his.stretch = null;
        if (his == live) SetAside(Json.Write(kept));
        else GoOnWith(kept);
        Agree();
        Save();
    }

    /// <summary>He hasn't said it. He plays on with what is on this device, nothing is uploaded, and the next login asks again.</summary>
    public static void LeaveInDoubt() => (InDoubt, agreedPlayer) = (null, null);

    /// <summary>For a profile that has been put aside: the player is to say which is his, unless the service goes on with this one again.</summary>
    internal static void FetchOther(Action onDone)
    {
        pIsPutAside = false;
        Ask((inEvent, inData, _) =>
        {
            if (inEvent is not (WebServiceEvent.COMPLETE or WebServiceEvent.ERROR)) return;
            InDoubt = ReadAnswer(inEvent, inData);
            onDone();
        });
    }

    /// <summary>
    /// Asks again after a login that had no answer. A profile that is sent back waits for the next login: it mustn't replace
    /// the live one in the middle of play.
    /// </summary>
    internal static void AskInPlay(WebServiceEventHandler onAnswer) => Ask(OnAnswerInPlay + onAnswer);

    private static void Ask(WebServiceEventHandler onAnswer)
    {
        var service = ProductConfig.pInstance;
        var (address, player) = FacebookManager.HasAccount ? (service.FBSync, FacebookManager.pUserID)
            : (Utilities.IsGuestAccountCreated() ? service.SyncGuest : service.InitGuest, Utilities.GetUniqueID());
        WebService.Post(address, player, Preferences.GetText(SaveKey), onAnswer, null, canBeKilled: false);
    }

    private static void OnAnswerInPlay(WebServiceEvent inEvent, string inData, object inUserData) => ReadAnswer(inEvent, inData);

    /// <returns>The profile with which the service goes on if it isn't the live one.</returns>
    private static UserData ReadAnswer(WebServiceEvent inEvent, string inData)
    {
        if (inEvent != WebServiceEvent.COMPLETE || Utilities.Equals(inData, "false")) return null;
        if (!Utilities.Equals(inData, "true")) return ReadKept(inData);
        Confirm();
        return null;
    }

    private bool FallsShortOf(UserData other) => TotalGoals < other.TotalGoals || WonLevels < other.WonLevels;

    private static UserData ReadKept(string text)
    {
        var kept = Read(text, out var isProfile);
        if (kept is not null && Json.Write(kept).Length > PlayerProfile.Largest)
        {
            ZVDebug.LogError("The service keeps a profile that is too large. No other one would take it from the player.");
            return null;
        }
        if (kept is null && isProfile)
        {
            pIsOutdated = true;
            OnOutdated.Raise();
        }
        return kept;
    }

    private static void GoOnWith(UserData kept)
    {
        // Who has just installed the game has nothing to lose. Anybody else may have, whatever the service says of the new one's past.
        if (instance is { } live && (live.SessionCount > 1 || pLoggedIn)) SetAside(LoadLocalJson());
        Take(kept);
        // It may be older than both, and the service takes a profile only from the player whom it names.
        instance.UUID = Device.Id;
        if (FacebookManager.HasAccount) instance.FBID = FacebookManager.pUserID;
        instance.LastSyncTime = ServerTime.pCurrentTime;
        SaveLocal();
    }

    /// <summary>The service keeps what it was sent.</summary>
    private static void Confirm()
    {
        Agree();
        if (instance is not null) AddData(Lineage.Key, instance.Lineage.Shorten().ToString());
    }

    private static void Agree()
    {
        agreedPlayer = GetPlayerID();
        if (!FacebookManager.HasAccount) Preferences.Set(GameConfig.GuestCreatedkey, 1);
        SendPicture();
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
