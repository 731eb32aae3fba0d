using System.Collections;

namespace Ostrelle.Game;

/// <summary>From the empty pitch to the run-up: places everybody.</summary>
public sealed partial class ScenarioLogic
{
    /// <summary>How far shots that are not fixed lie from the goal that they were made for.</summary>
    private static readonly Vector3 looseShift = new(0, 0, -53);

    private static readonly Vector3 farAway = new(0, 0, -1000);

    private const float LateStart = 0.7f;

    /// <summary>Seconds until the objectives may come, and until the screen behind which a match is set up has gone.</summary>
    private const float PanelPause = 0.3f;

    public float _ObjectivePanelDelay = 0.1f;

    /// <summary>Gives the attackers' template. Hardly a shot has one, so it isn't read before.</summary>
    [Runtime] public Func<SceneObject> TeammateTemplate;

    /// <summary>Attackers beside the wall; they leave with it.</summary>
    [Runtime] public List<SceneObject> teammates = [];

    private readonly List<SceneObject> defenders = [];

    /// <summary>The defenders of the present shot.</summary>
    public IReadOnlyList<SceneObject> Wall => defenders;

    /// <param name="outfit">What the wall wears from now on; none keeps what it wears.</param>
    /// <param name="showObjectiveUI">The run-up waits until the player has read what the round asks for.</param>
    public void Initialize(ScenarioData newData, DefenderOutfit outfit, bool showObjectiveUI, bool climax)
    {
        if (!newData) return;
        if (outfit) defenderOutfit = outfit;
        if (HasPowerups) PowerupManager.Deinitialize();
        StopAllRoutines();
        isBriefing = false;
        if (player) player.Object.SetActive(true);
        ball.Object.SetActive(true);
        phase = ShotPhase.Placed;
        AcceptingSwipes = false;
        SetupScenario(newData, climax);
        Begin(showObjectiveUI);
        if (HasPowerups && CrowdManager.HasInstance() && StageManager.matchStateData is not null) CrowdManager.Instance.ScenarioInitialized();
        OnScenarioStart.Raise(newData.Name, climax);
        if (climax && hud && hud._TargetObjective) hud._TargetObjective.HandleOnClimaxActivated(true);
        if (!player) HandleOnApproachComplete(null);
    }

    /// <summary>Places everybody without starting the shot.</summary>
    public void SetupScenario(ScenarioData newData, bool climax)
    {
        data = newData;
        mClimaxShot = climax;
        HasHitMiddle = false;
        if (cam) cam.SetupScenarioData(newData);
        var shift = newData.positionFixed ? Vector3.Zero : looseShift;
        RemoveDefendersAndTeammates();
        RemoveCollectibles();
        if (goalieController) PlaceGoalie(shift);
        if (Mode.HasRounds) SetUpCollectibles(newData._CollectibleData);
        if (player) player.SetPosition(newData.playerPosition, newData.lookAt);
        for (var i = 0; defenderTemplate && i < newData.obstacles.Count; i++) PlaceDefender(newData.obstacles[i], shift, isOdd: i % 2 == 0);
        for (var i = 1; i <= newData.mates && i <= defenders.Count; i++) PlaceTeammate(defenders[^i].Get<Defender>());
    }

    /// <summary>Places the present shot anew.</summary>
    public void SetupScenario(bool doApproach)
    {
        SetupScenario(data, climax: false);
        phase = ShotPhase.Placed;
        if (doApproach) HandleOnObjectiveUIClosed();
    }

    /// <summary>The player has read what the level asks of him: the run-up begins.</summary>
    public void HandleOnObjectiveUIClosed()
    {
        if (phase != ShotPhase.Placed) return;
        phase = ShotPhase.Open;
        ApproachStart();
        // During the flight into the stadium a press means to hurry it on.
        flickTracker.AwaitKicker(!StageManager.shouldIntroduceStage);
        CameraOnStartScenario();
    }

    public void RemoveDefendersAndTeammates()
    {
        foreach (var teammate in teammates)
        {
            teammate.Get<Teammate>().Deinitialize();
            Park(teammate, _TeammatesParent);
        }
        teammates.Clear();
        foreach (var defender in defenders)
        {
            defender.Get<Defender>().Deinitialize();
            Park(defender, _DefendersParent);
        }
        defenders.Clear();
    }

    private static void Park(SceneObject man, Transform place)
    {
        if (place) man.SetParent(place.Object);
    }

    private void Begin(bool showObjectiveUI)
    {
        if (Mode.HasCards)
        {
            HandleOnObjectiveUIClosed();
            if (player && player.ghostBall) player.ghostBall.Transform.Position = player.GhostBallPosition;
        }
        else if (showObjectiveUI && _ObjectivePanel)
        {
            if (cam) cam.SetupCamera((int)StageManager.currentStage);
            SoftCut.Start();
            StartRoutine(ShowObjectives());
        }
        else if (!Mode.IsLed) HandleOnObjectiveUIClosed();
    }

    private IEnumerator ShowObjectives()
    {
        yield return Wait.Seconds(_ObjectivePanelDelay + PanelPause);
        _ObjectivePanel.Show(true);
    }

    private void HandleOnObjectivesRead()
    {
        HandleOnObjectiveUIClosed();
        IsBriefing = false;
    }

    /// <summary>In the career the level says how good the keeper is. Nobody guards the goal against the bonus shot.</summary>
    private int GoalieDifficulty
    {
        get
        {
            if (!Mode.HasRounds) return data.goalieDifficulty;
            var level = StageManager.MatchInPlay;
            return level && !mClimaxShot ? level.goalieDifficulty : 0;
        }
    }

    private void PlaceGoalie(Vector3 shift)
    {
        var difficulty = GoalieDifficulty;
        if (difficulty <= 0)
        {
            goalieController.SetGoaliePosition(farAway);
            return;
        }
        var place = data.goaliePos + shift;
        goalieController.SetGoaliePosition(place, Maths.LookRotation(place - (data.playerPosition + shift)));
        goalieController.SetGoalieDifficulty(difficulty);
        goalieController.Init(kickHandler);
    }

    private void PlaceDefender(ObstacleData obstacle, Vector3 shift, bool isOdd)
    {
        var place = obstacle.position + shift;
        var defender = Take(_DefendersParent, defenderTemplate, Maths.LookRotation(data.playerPosition - place));
        defender.SetParent(ContentLoader.HasInstance() ? ContentLoader.Instance.contentParent : null);
        if (obstacle.type == ObstacleType.StrafingDefender)
        {
            if (isOdd) obstacle.normalizedPos = LateStart;
        }
        else
        {
            // A man who stands begins his waiting anew.
            StartRoutine(Utilities.WaitAndActivateAfterFrameEnd(defender, false));
            StartRoutine(Utilities.WaitAndActivateAfterFrameEnd(defender, true));
            defender.Get<Defender>().SetVariation(defenders.Count);
        }
        defender.Transform.Position = place;
        defender.Get<Defender>().SetNumber(defenders.Count);
        defenders.Add(defender);
        defender.Get<Defender>().Initialize(obstacle.type, obstacle._DefenderDifficulty, obstacle.moveDistance, obstacle.normalizedPos, defenderOutfit);
    }

    private void PlaceTeammate(Defender defender)
    {
        var teammate = Take(_TeammatesParent, TeammateTemplate(), defender.Transform.Rotation);
        teammate.SetParent(ContentLoader.HasInstance() ? ContentLoader.Instance.contentParent : null);
        teammate.Get<Teammate>().Initialize(defender);
        teammates.Add(teammate);
    }

    /// <summary>One who waits out of play, or a new man.</summary>
    private static SceneObject Take(Transform spare, SceneObject template, Quaternion rotation)
    {
        SceneObject man;
        if (spare && spare.Object.Children.Count > 0)
        {
            man = spare.Object.Children[0];
            man.SetParent(null);
            man.Transform.SetWorldPose(Vector3.Zero, rotation);
        }
        else man = template.Clone(Vector3.Zero, rotation);
        var model = man.Children[0].Transform;
        (model.LocalPosition, model.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        return man;
    }

    private void ApproachStart()
    {
        _BallRigidbody.IsKinematic = true;
        if (!player) return;
        player.ResetAndStart(data.kickType, false);
        player.AnimSpeed = 1;
    }

    private void CameraOnStartScenario()
    {
        if (!cam) return;
        cam.SetState(StageManager.shouldIntroduceStage ? FieldCameraController.State.MatchIntro : FieldCameraController.State.ScenarioIntro);
        StageManager.shouldIntroduceStage = false;
    }
}
