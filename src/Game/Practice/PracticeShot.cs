namespace Ostrelle.Game;

/// <summary>Has one shot played after the other, as a match would, and keeps how the last one ended.</summary>
public sealed class PracticeShot : BaseBehaviour
{
    public ScenarioData data;

    /// <summary>What the wall wears.</summary>
    [Optional] public DefenderOutfit outfit;

    private ScenarioLogic logic;
    private Vector3 place;

    public Goal goal => logic.goal;

    public Body ball => logic.ball;

    /// <summary>Where the ball waits for the kick.</summary>
    public Vector3 ballPlace => logic.player ? logic.player.GhostBallPosition : place;

    public PrototypePlayer kicker => logic.player;

    public GoalieController keeper => logic.goalieController;

    /// <summary>The kicker stands ready and the flick counts.</summary>
    public bool IsOpen => logic.AcceptingSwipes;

    /// <summary>The shot has ended in a goal or a miss.</summary>
    public bool IsDecided => logic.IsOver;

    /// <summary>The zone of the goal counted from 1; 0 for a miss.</summary>
    public int Stars => IsDecided ? Goal.Zone : 0;

    /// <inheritdoc cref="ScenarioLogic.UseBall"/>
    public void UseBall(float speed, float curl) => logic.UseBall(speed, curl);

    /// <summary>Sets the shot up. Without a kicker the flick counts at once.</summary>
    public void Begin()
    {
        // Whoever asks for the next shot doesn't wait for the end of a trace.
        if (logic.gesturePanel) logic.gesturePanel.RemoveMap();
        logic.gestureResult = null;
        if (!logic.player)
        {
            ball.IsKinematic = true;
            ball.Transform.SetWorldPose(place, Quaternion.Identity);
        }
        logic.Initialize(data, outfit, showObjectiveUI: false, climax: false);
    }

    protected override void OnWake()
    {
        logic = Get<ScenarioLogic>();
        place = ball.Transform.Position;
    }
}
