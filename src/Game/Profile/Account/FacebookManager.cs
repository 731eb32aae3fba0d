namespace Ostrelle.Game;

/// <summary>The player's account on the social network.</summary>
public sealed class FacebookManager : BaseBehaviour
{
    /// <summary>Raised with whether the login has come off.</summary>
    public static readonly Signal<bool> OnLogin = new();

    /// <summary>Raised with the player's own record when it has been read.</summary>
    public static readonly Signal<User> OnGetUserData = new();

    public static readonly Signal<Texture> OnUserPictureLoaded = new();

    public static FacebookManager Instance { get; private set; }

    public static bool pIsLoggedIn => false;

    /// <summary>The id of the account that is logged in.</summary>
    public static string pUserID => pCurrentUser?.ID;

    /// <summary>None until the record has been read.</summary>
    public static User pCurrentUser { get; set; }

    /// <summary>The player closed the last login without an answer.</summary>
    [Runtime] public bool mLoginCancelled;

    /// <summary>No social network serves this edition, so every login fails.</summary>
    public static void Login(Action<bool> callback = null)
    {
        if (callback is not null) OnLogin.AddOnce(callback);
        OnLogin.Raise(false);
    }

    /// <summary>The first name of a friend on the social network or of the player himself, else none.</summary>
    public static string GetFBNameByID(string id) => pCurrentUser is { } user && user.ID == id ? user.FirstName : null;

    public static void GetUserData(Action<User> inCaller = null) { }

    /// <summary>Links the account to the one that the web service keeps.</summary>
    public static void OnFBConnect(Action<bool> inCallback) => inCallback(false);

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
    }
}
