using System.Text.Json;

namespace Ostrelle.Game;

/// <summary>
/// The way in. Whoever begins a login shows that the game is busy, and ends that when the event tells the outcome.
/// </summary>
public sealed partial class FacebookManager
{
    private static readonly string[] mFBPermissions = ["public_profile", "email", "user_friends"];

    /// <summary>The callback joins <see cref="OnLogin"/> and stays there until it removes itself.</summary>
    public static void Login(Action<bool> callback = null)
    {
        if (callback is not null) OnLogin.AddOnce(callback);
        Network.LogIn(mFBPermissions, OnLoginCallback);
    }

    /// <summary>For a button that connects: the player waits for the outcome and reads it. The screen hears of it if it is still there.</summary>
    public static void LoginFrom(Component screen, Action<bool> onOutcome)
    {
        if (!ConnectivityMonitor.pIsInternetAvailable)
        {
            GuiManager.ShowNoInternetPopUp(onOkay: null, showOk: true, showBtns: true);
            return;
        }
        OnLogin.AddForNext(GuiManager.Await<bool>(succeeded =>
        {
            if (succeeded) GuiManager.ShowConnectedToFBMessage();
            else GuiManager.ShowNotConnectedToFBMessage();
            if (screen) onOutcome(succeeded);
        }));
        Login();
    }

    public static void Logout()
    {
        Network.LogOut();
        OnLogout.Raise();
    }

    /// <summary>Brings the profile of somebody who is logged in already in line with the web service's.</summary>
    public static void OnFBConnect(Action<bool> callback)
    {
        if (callback is not null) OnSync.AddOnce(callback);
        NameAccount();
        GetUserData();
        ReadRequest();
        WSFacebook.FBSync(OnFBSync, UserData.LoadLocalJson(), null);
    }

    public static void GetUserData(Action<User> callback = null)
    {
        if (callback is not null) OnGetUserData.AddOnce(callback);
        Network.Query("me?fields=id,email,first_name,last_name,picture,birthday,gender", OnGetUserCallback);
    }

    /// <summary>An account that the network doesn't accept any more is logged out.</summary>
    public static void UnLinkFBAccount(string error)
    {
        if (!error.Contains("400")) return;
        Network.LogOut();
        Preferences.Delete(GameConfig.FBLinked);
        Preferences.Save();
    }

    private static partial ISocialNetwork FindNetwork() => new LocalNetwork();

    private static void OnLoginCallback(SocialResult result)
    {
        pLoginCancelled = result.IsCancelled;
        if (Check(result, "Login", tells: true) && Network.Token is { } token)
        {
            pIsConnecting = true;
            WSFacebook.FBConnect(OnFBConnect, token.Text, UserData.LoadLocalJson(), null);
            OnLoginToFBComplete();
            return;
        }
        if (result.IsOk) Tell("facebook_login_failed");
        OnLogin.Raise(false);
    }

    private static void OnLoginToFBComplete()
    {
        ProductConfig.CheckIfDebugDevice();
        NameAccount();
        GetUserData();
        ReadRequest();
        UtBehaviour.RunRoutine(PlayerIOManager.UserData.TakePlayerPic(force: true));
        GetCurrencyInfo();
    }

    /// <summary>The web service's answer to a login: the profile that it keeps for the account, between quotes.</summary>
    private static void OnFBConnect(WebServiceEvent inEvent, string data, object userData)
    {
        pIsConnecting = false;
        if (inEvent == WebServiceEvent.ERROR) ZVDebug.LogError("OnFBConnect : Error : " + data, Mask.Facebook);
        else if (inEvent == WebServiceEvent.COMPLETE)
        {
            // What has been played while the answer was on its way stays.
            UserData.SetSaveData(data.Length > 2 ? data[1..^1] : "false");
            SyncData();
        }
        else return;
        OnLogin.Raise(inEvent == WebServiceEvent.COMPLETE);
    }

    private static void OnFBSync(WebServiceEvent inEvent, string data, object userData)
    {
        if (inEvent == WebServiceEvent.ERROR) ZVDebug.LogError("OnFBSync : Error : " + data, Mask.Facebook);
        else if (inEvent == WebServiceEvent.COMPLETE)
        {
            UserData.SetSaveData(data);
            SyncData();
            if (StageManager.Instance) StageManager.Instance.LoadSavedGates();
            UtBehaviour.RunRoutine(PlayerIOManager.UserData.TakePlayerPic(force: true));
        }
        else return;
        OnSync.Raise(inEvent == WebServiceEvent.COMPLETE);
    }

    /// <summary>To be called when another profile has taken the live one's place.</summary>
    internal static void SyncData()
    {
        NameAccount();
        // The service may have refused the former id: the picture under it is somebody else's.
        if (pCurrentUser is { } user && user.ID != pUserID) GetUserData();
        PlayerIOManager.Instance.SetDatabase();
        Data.Instance.Init();
        PlayerIOManager.UserData.RefreshData();
    }

    /// <summary>The service takes the profile from this account only if it names it. The kept one may be older than the account.</summary>
    private static void NameAccount() => PlayerIOManager.UserData.FBID = pUserID;

    private static void OnGetUserCallback(SocialResult result)
    {
        if (!Check(result, "OnGetUser", tells: true)) return;
        try
        {
            pCurrentUser = new User();
            Read(pCurrentUser, Json.Read<Dictionary<string, object>>(result.Reply));
        }
        catch (JsonException e)
        {
            Tell(e.Message);
        }
        OnGetUserData.Raise(pCurrentUser);
        GetFriends();
        GetInvitableFriends();
    }

    private static void Read(User user, Dictionary<string, object> data)
    {
        user.ID = Utilities.TryReadValue(data, "id");
        user.EMail = Utilities.TryReadValue(data, "email");
        user.FirstName = Utilities.TryReadValue(data, "first_name");
        user.LastName = Utilities.TryReadValue(data, "last_name");
        user.Gender = Utilities.TryReadValue(data, "gender");
        var year = Array.Find(Utilities.TryReadValue(data, "birthday").Split('/'), static part => part.Length == 4);
        _ = int.TryParse(year, out user.YearOfBirth);
        // The game's own service would send the avatar's picture, which may wear yesterday's shirt.
        if (UIProfilePictureBase.SocialHost.Length > 0)
            ResourceManager.LoadRaw<Texture>(
                UIProfilePictureBase.GetQuery(user.ID, UIProfilePictureBase.PictureType.large), picture => OnFBUserPictureLoaded(user, picture), dontDestroyOnLoad: true);
    }

    /// <summary>Somebody else may have logged in meanwhile.</summary>
    private static void OnFBUserPictureLoaded(User user, Texture picture)
    {
        if (picture && user == pCurrentUser) OnUserPictureLoaded.Raise(user.Picture = picture);
    }

    /// <summary>Whether the network has done what was asked of it. A failure is written down, and told if the player waits.</summary>
    private static bool Check(SocialResult result, string request, bool tells = false)
    {
        if (result.IsCancelled) ZVDebug.Log(Mask.Facebook, $"{request} cancelled");
        if (result.Error.Length == 0) return !result.IsCancelled;
        ZVDebug.LogError($"{request} failed, error : {result.Error}", Mask.Facebook, Priority.High);
        if (tells) Tell(result.Error);
        UnLinkFBAccount(result.Error);
        return false;
    }

    private static void Tell(string message)
    {
        if (GuiManager.HasInstance() && GuiManager.Instance.Popup) GuiManager.Instance.Popup.ShowPanel(message, showCancel: false);
    }
}
