namespace Ostrelle.Game;

/// <summary>What a player sees of the other one's shot, and how he keeps goal meanwhile.</summary>
public sealed partial class SoccerTurnManager
{
    public const string BallTrackerGO = "BallTracker";
    public const string Goalie = "GoalieBody";

    /// <summary>From behind the keeper's shoulders, over the place that he guards.</summary>
    private static readonly Vector3 keepersView = new(0, 2.1f, 2.4f);

    /// <summary>His dives end in the picture.</summary>
    private const float WideAngle = 75;

    private BallTracker mBallTracker;
    private SceneObject opponentsBall;

    /// <summary>The kicker runs up for the other player's shot.</summary>
    private bool isWatchingKick;
    private PlayerControlledGolie keeper;

    /// <summary>It stays where it is when the keeper steps aside, or it would end in the net.</summary>
    private Camera keeperCamera;

    /// <summary>From the second turn on who watches can also dive.</summary>
    public bool KeepsGoal => keeper && keeper.Enabled;

    /// <summary>They look like what is on this game's pitch.</summary>
    private void AddTemplates()
    {
        var ball = SceneObject.Template(BallTrackerGO);
        ball.Add<BallTracker>();
        if (Shots.ball.GetInChildren<Renderer>() is var leather && leather) PracticeBall.AddLeather(ball, leather.SharedMaterial);
        NetworkObjects.AddTemplate(BallTrackerGO, ball);
        if (Shots.goalieController) NetworkObjects.AddTemplate(Goalie, Shots.goalieController._GoalieTemplate);
    }

    /// <summary>Each has a ball; the keeper comes from who watches first.</summary>
    private static void MakeObjects()
    {
        NetworkObjects.Instantiate(BallTrackerGO, Vector3.Zero, Quaternion.Identity);
        if (!ZVMultiplayerManager.pIsMaster) NetworkObjects.Instantiate(Goalie, Vector3.Zero, Quaternion.Identity);
    }

    private void OnMadeInRoom(SceneObject made)
    {
        if (made.Get<BallTracker>() is not { } tracker) TakeKeeper(made);
        else if (!made.Get<NetworkView>().IsMine) opponentsBall = made;
        else
        {
            mBallTracker = tracker;
            made.SetActive(false);
        }
    }

    private void TakeKeeper(SceneObject made)
    {
        var controller = Shots.goalieController;
        if (controller.goalieBody) controller.goalieRoot.Destroy();
        controller.goalieBody = null;
        controller.ReplaceGoalie(made);
        keeper = made.Add<PlayerControlledGolie>();
        keeper.Init(controller);
        keeperCamera = new SceneObject("KeepersView", controller.Object) { Transform = { LocalPosition = keepersView, LocalRotation = Maths.FromEuler(0, 180, 0) } }
            .Add<Camera>(static camera => (camera.Depth, camera.FieldOfView) = (1, WideAngle));
        KeepGoal(!CurrentPlayerInTurn.IsLocal);
    }

    /// <summary>Whoever isn't in turn steers the keeper and sees what he sees.</summary>
    private void KeepGoal(bool isWatching)
    {
        if (!keeper) return;
        keeper.Enabled = keeperCamera.Enabled = isWatching;
        if (isWatching) NetworkObjects.TakeOver(keeper.Get<NetworkView>());
    }

    private void TrackBall()
    {
        var ball = Shots.ball.Transform;
        if (mBallTracker && mBallTracker.Transform.Position != ball.Position) mBallTracker.ResetToPosition(ball.Position, ball.Rotation);
    }

    private void OnBallKicked(int kicker)
    {
        isWatchingKick = kicker != Player.GetLocalPlayer().ID && Shots.player;
        if (isWatchingKick) Shots.player.ResetAndStart(StageManager.Instance.GetScenarioData().kickType, true);
    }

    /// <summary>The kicker goes on as the other player's does, but the ball comes from there.</summary>
    private void OnApproachComplete(PrototypePlayer kicker)
    {
        if (!isWatchingKick) return;
        isWatchingKick = false;
        kicker.FlickKickTakeover(isMock: true);
        ShowOpponentsBall(true);
    }

    private void ShowOpponentsBall(bool isShown)
    {
        if (opponentsBall) opponentsBall.SetActive(isShown);
    }
}
