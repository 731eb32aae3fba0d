namespace Ostrelle.Game;

/// <summary>The player's account on the social network.</summary>
public sealed class FacebookManager : BaseBehaviour
{
    /// <summary>Raised with the player's own record when it has been read.</summary>
    public static readonly Signal<User> OnGetUserData = new();

    public static readonly Signal<Texture> OnUserPictureLoaded = new();

    public static FacebookManager Instance { get; private set; }

    public static bool pIsLoggedIn => false;

    /// <summary>The id of the account that is logged in.</summary>
    public static string pUserID => pCurrentUser?.ID;

    /// <summary>None until the record has been read.</summary>
    public static User pCurrentUser { get; set; }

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
