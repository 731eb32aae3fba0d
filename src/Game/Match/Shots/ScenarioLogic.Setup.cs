using System.Collections;

namespace Ostrelle.Game;

/// <summary>From the empty pitch to the open flick: places everybody, plays the run-up, lets the player in.</summary>
public sealed partial class ScenarioLogic
{
    /// <summary>How far shots that are not fixed lie from the goal that they were made for.</summary>
    private static readonly Vector3 looseShift = new(0, 0, -53);

    private static readonly Vector3 farAway = new(0, 0, -1000);

    /// <summary>So long a flick doesn't move the kicker, or a finger that rests on the screen would.</summary>
    private const float ScrubDelay = 0.5f;

    private const float LateStart = 0.7f;

    /// <summary>Attackers that a scene has put beside the wall; they leave with it.</summary>
    [Runtime] public List<SceneObject> teammates = [];

    private readonly List<SceneObject> defenders = [];

    /// <param name="outfit">What the wall wears from now on; none keeps what it wears.</param>
    public void Initialize(ScenarioData newData, DefenderOutfit outfit, bool showObjectiveUI, bool climax)
    {
        if (!newData) return;
        if (outfit) defenderOutfit = outfit;
        if (HasPowerups) PowerupManager.Deinitialize();
        StopAllRoutines();
        mStartIntro = true;
        SetupScenario(newData, climax);
        if (!showObjectiveUI) HandleOnObjectiveUIClosed();
        AcceptingSwipes = false;
        misshappened = kicked = goalHappened = false;
        OnScenarioStart.Raise(newData.Name, climax);
        initialized = true;
        if (!player) HandleOnApproachComplete(null);
    }

    /// <summary>Places everybody without starting the shot.</summary>
    public void SetupScenario(ScenarioData newData, bool climax)
    {
        data = newData;
        mClimaxShot = climax;
        if (cam) cam.SetupScenarioData(newData);
        var shift = newData.positionFixed ? Vector3.Zero : looseShift;
        RemoveDefendersAndTeammates();
        if (goalieController) PlaceGoalie(shift);
        if (player) player.SetPosition(newData.playerPosition, newData.lookAt);
        for (var i = 0; i < newData.obstacles.Count; i++) PlaceDefender(newData.obstacles[i], shift, isOdd: i % 2 == 0);
    }

    /// <summary>The player has read what the level asks of him: the run-up begins.</summary>
    public void HandleOnObjectiveUIClosed()
    {
        if (!mStartIntro) return;
        mStartIntro = false;
        ApproachStart();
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

    private void PlaceGoalie(Vector3 shift)
    {
        if (data.goalieDifficulty <= 0)
        {
            goalieController.SetGoaliePosition(farAway);
            return;
        }
        var place = data.goaliePos + shift;
        goalieController.SetGoaliePosition(place, Maths.LookRotation(place - (data.playerPosition + shift)));
        goalieController.SetGoalieDifficulty(data.goalieDifficulty);
        goalieController.Init(kickHandler);
    }

    private void PlaceDefender(ObstacleData obstacle, Vector3 shift, bool isOdd)
    {
        var place = obstacle.position + shift;
        var defender = TakeDefender(Maths.LookRotation(data.playerPosition - place));
        defender.SetParent(ContentLoader.HasInstance() ? ContentLoader.Instance.contentParent : null);
        if (obstacle.type == ObstacleType.StrafingDefender)
        {
            if (isOdd) obstacle.normalizedPos = LateStart;
        }
        else
        {
            StartRoutine(SwitchAtFrameEnd(defender, false));
            StartRoutine(SwitchAtFrameEnd(defender, true));
            if (isOdd) defender.Get<Defender>().SetVariation(1);
        }
        defender.Transform.Position = place;
        defender.Get<Defender>().SetNumber(defenders.Count);
        defenders.Add(defender);
        defender.Get<Defender>().Initialize(obstacle.type, obstacle._DefenderDifficulty, obstacle.moveDistance, obstacle.normalizedPos, defenderOutfit);
    }

    private SceneObject TakeDefender(Quaternion rotation)
    {
        SceneObject defender;
        if (_DefendersParent && _DefendersParent.Object.Children.Count > 0)
        {
            defender = _DefendersParent.Object.Children[0];
            defender.SetParent(null);
            defender.Transform.SetWorldPose(Vector3.Zero, rotation);
        }
        else defender = defenderTemplate.Clone(Vector3.Zero, rotation);
        var model = defender.Children[0].Transform;
        (model.LocalPosition, model.LocalRotation) = (Vector3.Zero, Quaternion.Identity);
        return defender;
    }

    /// <summary>Off and on again: a man who stands begins his waiting anew.</summary>
    private static IEnumerator SwitchAtFrameEnd(SceneObject defender, bool on)
    {
        yield return Wait.EndOfFrame;
        if (defender) defender.SetActive(on);
    }

    private void ApproachStart()
    {
        _BallRigidbody.IsKinematic = true;
        if (!player) return;
        player.ResetAndStart(data.kickType, false);
        player.AnimSpeed = 1;
    }

    /// <summary>The kicker stands by the ball and waits for the flick.</summary>
    private void HandleOnApproachComplete(PrototypePlayer kicker)
    {
        if (kicker) kicker.AnimSpeed = 0;
        if (matchCrowdAudio) matchCrowdAudio.StartBulletTimeAudio();
        if (HasPowerups) BindPowerups(kicker ? kicker.ImpactBone : null);
        TryStartAcceptingSwipes();
        SetTrail(0);
        goal.Initialize();
    }

    private void CameraOnStartScenario()
    {
        if (!cam) return;
        cam.SetState(StageManager.shouldIntroduceStage ? FieldCameraController.State.MatchIntro : FieldCameraController.State.ScenarioIntro);
        StageManager.shouldIntroduceStage = false;
    }

    private void HandleOnFieldCamStateChange(FieldCameraController.State state)
    {
        if (state is FieldCameraController.State.ScenarioIntro or FieldCameraController.State.PreKickUnlocked) TryStartAcceptingSwipes();
    }

    /// <summary>Kicker and camera may be ready in either order; the later one lets the player in.</summary>
    private void TryStartAcceptingSwipes()
    {
        if (_acceptingSwipes || player && player.IsApproaching) return;
        if (cam && cam.GetState() != FieldCameraController.State.PreKickUnlocked) return;
        AcceptingSwipes = true;
        if (cam) cam.SetState(FieldCameraController.State.PreKickLocked);
    }

    private void BindPowerups(Transform foot)
    {
        PowerupManager.Initialize(_BallRigidbody.Transform, foot, goal.bottomCenter.Position);
        if (PowerupManager.Instance) PowerupManager.Instance.HasCompletedApproachAnimation = true;
    }

    private void BeginAccepting()
    {
        timeSinceAcceptingSwipes = 0;
        var (kicker, place) = player ? (player.Transform, player.GhostBallPosition) : (Transform, _BallRigidbody.Transform.Position);
        kickHandler.Initialize(_BallRigidbody, kicker, place, data.kickType == KickType.Header, false, goal.bottomCenter.Position);
    }

    private void HandleOnKickScrubUpdate(float value)
    {
        if (timeSinceAcceptingSwipes < ScrubDelay || kicked) return;
        if (player) player.SetScrubGoal(value);
        if (matchCrowdAudio) matchCrowdAudio.UpdateCrowdPitch(value);
    }

    /// <summary>One flick a shot: the kicker takes over.</summary>
    private void HandleOnKickDataReady(KickData kickData)
    {
        if (player) player.FlickKickTakeover(false);
        if (goalieController) goalieController.PlayerKicked();
        kickHandler.StopNewFlicks();
        if (!player) HandleOnKickImpact();
    }
}
