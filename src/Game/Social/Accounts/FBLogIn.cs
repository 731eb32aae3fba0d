namespace Ostrelle.Game;

/// <summary>The way into an edition that is played on the social network's own site: whoever doesn't log in there doesn't play.</summary>
public sealed class FBLogIn : BaseBehaviour
{
    /// <summary>The scene behind the login.</summary>
    public string _OnFBLogin = "Main";

    public void OnInitComplete()
    {
        Preferences.Set(GameConfig.FBLinked, 0);
        if (FacebookManager.Network.Token is { } token && token.Expires > Clock.LocalNow)
        {
            OnLoginComplete(true);
            return;
        }
        FacebookManager.OnLogin.AddForNext(OnLoginComplete);
        FacebookManager.Login();
    }

    public void OnLoginComplete(bool success)
    {
        if (success) ResourceManager.LoadLevel(_OnFBLogin);
        else Application.Quit();
    }

    protected override void OnBegin()
    {
        if (PlatformUtilities.IsKorvoFacebook() || PlatformUtilities.IsFBSimulation()) OnInitComplete();
    }
}
