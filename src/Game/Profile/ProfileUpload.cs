namespace Ostrelle.Game;

/// <summary>Brings the stored profile to the web service, once for all saves of a frame.</summary>
public sealed class ProfileUpload : BaseBehaviour
{
    private static ProfileUpload mInstance;

    private readonly Upload upload = new(static onAnswer => WebService.Save(UserData.OnSaveEvent + onAnswer, Preferences.GetText(UserData.SaveKey), null));
    private bool isWanted;

    public static void Ask()
    {
        if (!mInstance) mInstance = new SceneObject(nameof(ProfileUpload)) { SurvivesSceneLoads = true }.Add<ProfileUpload>();
        mInstance.isWanted = true;
    }

    protected override void OnLateFrame()
    {
        if (isWanted) upload.Send();
        isWanted = false;
    }
}
