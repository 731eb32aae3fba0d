namespace Ostrelle.Game;

/// <summary>
/// The player's account on the social network. This part knows who he is there, the others in Social/Accounts log him in and
/// ask for his friends. Whoever subscribes to an event removes himself when his screen closes.
/// </summary>
public sealed partial class FacebookManager : BaseBehaviour
{
    private static ISocialNetwork network;

    /// <summary>Raised with whether the login has come off, when the web service knows the account, too.</summary>
    public static readonly Signal<bool> OnLogin = new();

    /// <summary>Raised when the profile of a player who was logged in already has been brought in line with the service's.</summary>
    public static readonly Signal<bool> OnSync = new();

    public static readonly Signal OnLogout = new();

    /// <summary>Raised with the player's own record when it has been read.</summary>
    public static readonly Signal<User> OnGetUserData = new();

    public static readonly Signal<Texture> OnUserPictureLoaded = new();

    public static FacebookManager Instance { get; private set; }

    public static ISocialNetwork Network
    {
        get => network ??= FindNetwork();
        set => network = value;
    }

    /// <summary>Without the internet nobody is. His id stays the account's.</summary>
    public static bool pIsLoggedIn => ConnectivityMonitor.pIsInternetAvailable && HasAccount;

    /// <summary>He has logged in once, whether there is a line now or not.</summary>
    public static bool HasAccount => Network.Token is not null;

    /// <summary>The id of the account that is logged in.</summary>
    public static string pUserID => Network.Token?.UserID;

    /// <summary>None until the record has been read.</summary>
    public static User pCurrentUser { get; private set; }

    /// <summary>The web service has been asked for the profile of the account that has just logged in.</summary>
    internal static bool pIsConnecting { get; private set; }

    /// <summary>The player closed the last login without an answer.</summary>
    public static bool pLoginCancelled { get; private set; }

    public static void LogAppEvent(string name) => Log.Message("App event : " + name);

    protected override void OnWake()
    {
        if (Instance)
        {
            Object.Destroy();
            return;
        }
        Instance = this;
        Object.SurvivesSceneLoads = true;
        ZVDebug.Log(Mask.Facebook, $"Logged in to the social network : {Network.Token is not null}");
    }

    private static partial ISocialNetwork FindNetwork();
}
