namespace Ostrelle.Game;

/// <summary>
/// Brings the stored profile to the web service: once for all saves of a frame, and one at a time, so that the newest
/// is the last to arrive.
/// </summary>
public sealed class ProfileUpload : BaseBehaviour
{
    private static ProfileUpload mInstance;

    private bool isWanted;
    private bool isUnderWay;

    public static void Ask()
    {
        if (!mInstance) mInstance = new SceneObject(nameof(ProfileUpload)) { SurvivesSceneLoads = true }.Add<ProfileUpload>();
        mInstance.isWanted = true;
    }

    protected override void OnLateFrame()
    {
        if (!isWanted || isUnderWay) return;
        (isWanted, isUnderWay) = (false, true);
        WebService.Save(OnAnswer, Preferences.GetText(UserData.SaveKey), null);
    }

    private void OnAnswer(WebServiceEvent inEvent, string inData, object inUserData)
    {
        if (inEvent is not (WebServiceEvent.COMPLETE or WebServiceEvent.ERROR)) return;
        isUnderWay = false;
        UserData.OnSaveEvent(inEvent, inData, inUserData);
    }
}
