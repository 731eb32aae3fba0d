namespace Ostrelle.Game;

/// <summary>
/// A pitch for shots without a match: ground, goal, ball, camera and what reads the flicks. It can be bare, for what
/// only concerns the ball, or have kicker, keeper and wall.
/// </summary>
public static class PracticePitch
{
    /// <summary>Metres across: it tells where the ball comes down.</summary>
    private const float BallShadow = 0.6f;

    /// <summary>It shows the town and the sky above the stands, and the ball with room for a flick below it.</summary>
    private const float CameraPitch = 8.3f;

    /// <summary>The cards take more room above, but the ball must stay in the picture.</summary>
    private const float SideGamePitch = 4.7f;

    /// <summary>The players and what they need, in the bundle that brings them.</summary>
    public static readonly string[] Templates = ["SkinLoader", "Kicker", "Goalkeeper", "Defender"];

    private static readonly Vector3 cameraOffset = new(0, 2.5f, -6);

    private static readonly Color trailColor = new(1, 1, 1, 0.75f);

    /// <summary>Builds everything but the players; the ball waits at a distance from the goal.</summary>
    public static PracticeShot Build(float distance = 20, float side = 0) => Build(distance, side, null);

    /// <summary>The same with the players of a bundle; <see cref="PracticeShot.data"/> says who stands where.</summary>
    public static PracticeShot Build(float distance, float side, Bundle players)
    {
        StageManager.currentStage = Stage.National;
        StageManager.CurrentMatchType = MatchData.Type.Blitz;
        // The keeper asks how far the player has come, and without a profile nobody can tell.
        TutorialManager._TutorialsComplete |= players && !UserData.IsReady;
        var place = new Vector3(side, PracticeBall.Radius, -distance);
        var logic = BuildPitch(place, players);
        if (players) AddKeeper(logic, players);
        return logic.Object.Add<PracticeShot>(shot =>
        {
            shot.data = PracticeRound.MakeShot(place, difficulty: 0, wall: 0);
            if (players) shot.outfit = players.Get<SceneObject>("defenderoutfits.gpak/DefenderOutfit_Test").Get<DefenderOutfit>();
        });
    }

    /// <summary>Only what every shot needs, whoever plays it, but for the keeper. Without a bundle there are no players.</summary>
    public static ScenarioLogic BuildPitch(Vector3 place, Bundle players)
    {
        PitchLayers.Apply();
        new SceneObject("Ground") { Transform = { Position = new Vector3(0, -1, 0) } }
            .Add<BoxCollider>(c => c.Size = new Vector3(200, 2, 200))
            .Object.Add<CollisionAudioController>(c => c.audioID = "BallBounce");
        new SceneObject("Camera") { Tag = Camera.MainTag }.Add<Camera>(c => c.FieldOfView = 43.5f);
        LookFrom(place);
        var ball = PracticeBall.Build(place);
        var goal = PracticeGoal.Build();
        goal.witness = ball.Object.Add<ShotWitness>();
        ScenarioLogic.OnAcceptingSwipes.Add(ball, Whistle);
        var controller = new SceneObject("ShotController") { Transform = { Position = place with { Y = 0 } } };
        // Also a stroke that ends slowly counts to its end.
        controller.Add<FlickTracker>(t => t.minDataPointDistance = 0.015f);
        // Nothing else may lift the ball, or it would pass above the end of the stroke. Who draws a little slowly may finish first.
        controller.Add<FlickInterpreter>(f =>
        {
            (f.powerForShortSwipe, f.upwardBallCurlRate, f.preKickSwipeDuration) = (0.08f, 0, 0.35f);
            f.OnFlickStart.Add(f.AimByEye);
        });
        controller.Add<FlickAdvice>();
        controller.Add<KickHandler>(k => k.kickSFX = "BallKick");
        return controller.Add<ScenarioLogic>(logic =>
        {
            (logic.goal, logic._BallRigidbody, logic.goalTimeout, logic.ballTrailTime) = (goal, ball, 3, 0.6f);
            logic._BonusValues = [3, 5, 10];
            if (players) AddPlayers(logic, players);
        });
    }

    /// <summary>The keeper comes last, for he is much to build.</summary>
    public static void AddKeeper(ScenarioLogic logic, Bundle players) =>
        logic.goalieController = Clone(players, "Goalkeeper", keeper =>
        {
            var controller = keeper.Get<GoalieController>();
            controller.lookAtTarget = logic.ball.Transform;
            (controller._RightGoalPost, controller._LeftGoalPost) = (PracticeGoal.MarkPost(logic.goal, -1), PracticeGoal.MarkPost(logic.goal, 1));
        }).Get<GoalieController>();

    /// <summary>The referee lets the ball be kicked; against the clock nobody waits for him.</summary>
    private static void Whistle(bool isOpen)
    {
        if (isOpen && !MatchMode.Current.IsRace) AudioController.PlaySFX("Whistle");
    }

    private static void AddPlayers(ScenarioLogic logic, Bundle players)
    {
        if (!LockerRoomLogic.articleCat) LockerRoomLogic.articleCat = players.Get<ArticleCatalogue>("catalogue.gpak/ArticleCatalogue");
        if (!ContentLoader.HasInstance()) new SceneObject("Content").Add<ContentLoader>();
        if (!PlayerModelAligner.HasInstance()) new SceneObject("Avatar").Add<PlayerModelAligner>();
        ContentLoader.Instance._skinLoader = Clone(players, "SkinLoader", null).Get<SkinLoader>();
        PlayerModelAligner.Instance._Ball = logic.ball;
        logic.player = Clone(players, "Kicker", kicker =>
        {
            var player = kicker.GetInChildren<PrototypePlayer>();
            (player.goal, player.ballRigidbody) = (logic.goal, logic.ball);
        }).GetInChildren<PrototypePlayer>();
        logic.player.ghostBall = new SceneObject("GhostBall");
        logic.cam = Camera.Main.Object.Add<FieldCameraController>(c =>
        {
            (c.m_goal, c.m_ball, c.m_player, c.m_playerFollowBone) = (logic.goal.bottomCenter, logic.ball.Transform, logic.player, logic.player.SpineCenter);
            (c.m_kickCameraOffset, c.m_kickCameraPitch, c.m_framingBallWeight) = (cameraOffset, CameraPitch, Vector3.One);
            c._FreeKick_CameraPitch = SideGamePitch;
        });
        logic.player._BallTrailRenderer = logic.ball.Object.Add<Trail>(t =>
            (t.SharedMaterial, t.Width, t.Taper, t.Seconds, t.StartColor) = (players.Get<Material>("powerups.gpak/Streak"), 0.29f, 0.1f, 0, trailColor));
        foreach (var ball in new[] { logic.ball.Object, logic.player.ghostBall }) PracticeBall.AddLeather(ball, players.Get<Material>("stadium.gpak/Ball"));
        Clone(players, "stadium.gpak/BlobShadow", shadow =>
            shadow.Get<BlobShadow>().Initialize(BallShadow, logic.ball.Transform, useInitialPosition: false, manualGroundHeight: 0.015f));
        logic.defenderTemplate = players.Get<SceneObject>("Defender");
        logic.TeammateTemplate = () => players.Get<SceneObject>("Teammate");
        logic._DefendersParent = MakePool("SpareDefenders");
        // The first man is there before he is needed, with what takes its time: nobody waits for him.
        logic.defenderTemplate.Clone(logic._DefendersParent.Object).GetInChildren<ShirtNumber>(includeInactive: true).Show(0);
        logic._TeammatesParent = MakePool("SpareTeammates");
        logic._CollectibleParent = MakePool("SpareItems");
    }

    private static Transform MakePool(string name)
    {
        var pool = new SceneObject(name);
        pool.SetActive(false);
        return pool.Transform;
    }

    private static SceneObject Clone(Bundle players, string template, Action<SceneObject> author) =>
        players.Get<SceneObject>(template).Clone(null, null, author);

    /// <summary>Lets the camera fly in over the pitch wherever a stage is to be introduced.</summary>
    public static void AddFlight(FieldCameraController camera) => camera.m_stageCameraRecords = [.. StageFlights.All];

    /// <summary>Puts the main camera behind a ball, looking at the goal.</summary>
    public static void LookFrom(Vector3 ballPlace)
    {
        var toGoal = Maths.LookRotation(-ballPlace with { Y = 0 });
        var camera = Camera.Main.Transform;
        camera.Position = ballPlace with { Y = 0 } + Vector3.Transform(cameraOffset, toGoal);
        camera.Rotation = toGoal * Maths.FromEuler(CameraPitch, 0, 0);
    }
}
