namespace Ostrelle.Game;

/// <summary>
/// Brings the stored profile to the web service, once for all saves of a frame. As long as a login has had no answer, the
/// question is asked again instead.
/// </summary>
public sealed class ProfileUpload : BaseBehaviour
{
    private static ProfileUpload mInstance;

    private readonly Upload upload = new(static onAnswer =>
    {
        if (UserData.pIsAgreed) WebService.Save(UserData.OnSaveEvent + onAnswer, Preferences.GetText(UserData.SaveKey), null);
        else UserData.AskInPlay(onAnswer);
    });

    private bool isWanted;

    public static void Ask()
    {
        if (!mInstance) mInstance = new SceneObject(nameof(ProfileUpload)) { SurvivesSceneLoads = true }.Add<ProfileUpload>();
        mInstance.isWanted = true;
    }

    protected override void OnLateFrame()
    {
        if (!isWanted || FacebookManager.pIsConnecting) return;
        isWanted = false;
        if (!UserData.pIsOutdated) upload.Send();
    }
}
