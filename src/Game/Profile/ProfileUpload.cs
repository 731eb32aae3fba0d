namespace Ostrelle.Game;

/// <summary>
/// Brings the stored profile to the web service, once for all saves of a frame. As long as a login has had no answer, the
/// question is asked again instead.
/// </summary>
public sealed class ProfileUpload : BaseBehaviour
{
    /// <summary>In seconds. After an outage all games come back: each has a time of its own, and a longer one each time.</summary>
    private const float ShortestWait = 20, LongestWait = 600;

    private static ProfileUpload mInstance;

    private readonly Upload upload = new(static onAnswer =>
    {
        if (UserData.pIsAgreed) WebService.Save(UserData.OnSaveEvent + onAnswer, Preferences.GetText(UserData.SaveKey), null);
        else UserData.AskInPlay(onAnswer);
    });

    private bool isWanted;
    private float wait = ShortestWait;

    /// <summary>None unless the last one has failed.</summary>
    private double? nextAttempt;

    public static void Ask()
    {
        if (!mInstance) mInstance = new SceneObject(nameof(ProfileUpload)) { SurvivesSceneLoads = true }.Add<ProfileUpload>();
        mInstance.isWanted = true;
    }

    protected override void OnBegin() => upload.OnDone.Add(PlanNextAttempt);

    protected override void OnLateFrame()
    {
        // He may save nothing more here today, and goes on elsewhere with what the service has. It is sent only what differs from the last time.
        if (nextAttempt < Clock.PreciseRealTime && ConnectivityMonitor.pIsInternetAvailable)
        {
            nextAttempt = null;
            UserData.Save();
        }
        if (!isWanted || FacebookManager.pIsConnecting) return;
        (isWanted, nextAttempt) = (false, null);
        if (!UserData.pIsOutdated) upload.Send();
    }

    private void PlanNextAttempt()
    {
        nextAttempt = upload.HasArrived ? null : Clock.PreciseRealTime + wait * Chance.Range(1f, 2f);
        wait = upload.HasArrived ? ShortestWait : Math.Min(2 * wait, LongestWait);
    }
}
