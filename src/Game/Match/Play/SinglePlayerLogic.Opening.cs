/*
 * Holds the first shot back until the cut-scene has ended. PlayWithOpening subscribes to the
 * movie's signals and initializes the match; the start signal brings the warm-up's camera
 * controller, which OnFrame watches to stop the movie early. The finish signal then hands over to
 * the match, and EndOpening drops the subscriptions when the state is left.
 */
namespace Ostrelle.Game;

/// <summary>The cut-scene before a level's first round. A press cuts it short.</summary>
public sealed partial class SinglePlayerLogic
{
    /// <summary>So much of the warm-up's camera flight is shown.</summary>
    private const float ShownFlight = 0.3f;

    public string _CutscenePath = CutsceneMatchStart.Opening;

    private bool mMovieForceStopped;
    private ClipMachine mCameraController;

    private static bool HasOpening => GameDataConfig.GetBool("EnableCutscene", false);

    protected override void OnFrame()
    {
        if (!isRunning || StageManager.pCurrentRound > 0) return;
        if (CutsceneManager.IsSkipped())
        {
            // Set before the stop, so that the finish handler sees the skip and waits for no
            // warm-up.
            mMovieForceStopped = true;
            CutsceneManager.StopMovie();
        }
        if (!mCameraController || mCameraController.GetInt(CutSceneWarmup.ANIM_PARAM_STAGE) != (int)StageManager.currentStage
            || mCameraController.NormalizedTime < ShownFlight) return;
        // Forgotten first, so that the following frames don't stop the movie again.
        mCameraController = null;
        CutsceneManager.StopMovie();
    }

    private void PlayWithOpening()
    {
        mMovieForceStopped = false;
        // DeInit resets this; until then a second call would initialize the running match anew.
        if (mInitialized) return;
        mInitialized = true;
        CutsceneManager.OnMovieFinished.AddOnce(HandleOnMovieFinished);
        CutsceneManager.OnMovieStart.AddOnce(HandleOnMovieStart);
        if (hud) hud.Hide(false);
        // Comes after the subscriptions, so that a movie begun during this call isn't missed.
        match.Initialize(StageManager.GetMatch(), _CutscenePath);
    }

    private void EndOpening()
    {
        CutsceneManager.OnMovieFinished.Remove(HandleOnMovieFinished);
        CutsceneManager.OnMovieStart.Remove(HandleOnMovieStart);
        mCameraController = null;
        CutsceneManager.Clear();
    }

    private void HandleOnMovieStart(CutSceneBase cutScene)
    {
        if (cutScene is CutSceneWarmup warmup) mCameraController = warmup.mCameraController;
    }

    /// <summary>Other cut-scenes lead on to the warm-up, unless the player has had enough, or there is none.</summary>
    private void HandleOnMovieFinished()
    {
        // The match goes on waiting only while an unskipped movie other than the warm-up is alive.
        if (HasOpening && CutsceneManager.IsMovieAlive() && !CutsceneManager.GetCurrentMovie<CutSceneWarmup>() && !mMovieForceStopped) return;
        mCameraController = null;
        if (PlayerModelAligner.HasInstance()) PlayerModelAligner.Instance.SetPositionMode(PositionMode.SinglePlayer);
        if (hud) hud.Show(true);
        // Does nothing once the opening phase is over, so a repeated signal starts no second first
        // shot.
        match.OnCutsceneFinished();
        if (match.scenarioLogic) match.scenarioLogic.ShowCountDown(true, false);
    }
}
