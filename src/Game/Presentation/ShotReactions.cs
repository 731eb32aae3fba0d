namespace Ostrelle.Game;

/// <summary>
/// What one sees between two shots: the scorer and those who come running to him, a keeper who has held the ball, a wall
/// that has turned it back, or a kicker with his hands on his head.
/// </summary>
public sealed class ShotReactions : Component
{
    /// <summary>Seconds in which the camera stays with the ball.</summary>
    private const float GoalPause = 1.7f;
    private const float MissPause = 1.25f;

    /// <summary>A ball that flies past the goal leaves nothing to look at.</summary>
    private const float WidePause = 0.8f;

    /// <summary>How far the scorer gets before he stands and shouts.</summary>
    private const float RunLength = 3.2f;

    /// <summary>One goal in so many shows the beaten keeper.</summary>
    private const int KeeperTurns = 4;

    /// <summary>Men who stand beside each other rejoice in different ways; their graph knows so many.</summary>
    private const int WallJoys = 3;

    /// <summary>Where his mates wait for the bonus shot, seen from the ball: the goal's middle stays free for the count.</summary>
    private static readonly Vector3[] waitingPlaces = [new(-1.35f, 0, 4.8f), new(1.45f, 0, 5.4f)];

    private static readonly string[] lossClips = ["Loss", "LossTurn", "LossSquat"];

    public ScenarioLogic logic;

    private readonly List<SceneObject> moved = [];

    private Mates mates;
    private string face;
    private ShotEnd end;

    /// <summary>Goes on with a loop.</summary>
    internal static void Play(ClipPlayer animation, string clip, string loop)
    {
        animation.Stop();
        animation.Play(clip);
        animation.PlayQueued(loop);
    }

    /// <summary>The pitch has emptied: a keeper or wall that was looked at is gone.</summary>
    public void TurnToLoser()
    {
        if (end is not (ShotEnd.Saved or ShotEnd.Blocked or ShotEnd.Goal)) return;
        CancelDelayed();
        ShowLoser();
    }

    protected override void OnBegin()
    {
        mates = Object.Add<Mates>();
        Goal.OnEnd.Add(HandleOnShotEnd);
        ScenarioLogic.OnScenarioStart.Add(HandleOnScenarioStart);
        MatchLogic.OnClimaxActivated.Add(HandleOnClimaxActivated);
        MatchLogic.OnDeinit.Add(EndCheers);
    }

    private void HandleOnShotEnd(ShotEnd end)
    {
        if (MatchMode.Current is not { CountsGoals: true, IsWatched: false, IsRace: false }) return;
        CancelDelayed();
        this.end = end;
        Delay(nameof(Show), end switch { ShotEnd.Goal => GoalPause, ShotEnd.Over or ShotEnd.Wide => WidePause, _ => MissPause });
    }

    private void HandleOnScenarioStart(string name, bool isClimax)
    {
        if (isClimax) SoftCut.Start();
        EndCheers();
    }

    /// <summary>Nobody cheers on into the next shot, or into the opening of the next match.</summary>
    private void EndCheers()
    {
        CancelDelayed();
        mates.Leave();
        foreach (var man in moved)
            if (man) Footballer.Shape(man, face, 0);
        moved.Clear();
    }

    /// <summary>The round is won with kicks to spare. While they are counted his mates cheer for the bonus shot.</summary>
    private void HandleOnClimaxActivated(bool isComing)
    {
        if (!isComing) return;
        CancelDelayed();
        var ball = logic.player.GhostBallPosition with { Y = 0 };
        var toGoal = Maths.LookRotation(logic.goal.bottomCenter.Position - ball);
        for (var i = 0; i < mates.Count; i++)
            mates.Join(i, ball + Vector3.Transform(waitingPlaces[i], toGoal), toGoal * Maths.FromEuler(0, 180, 0));
    }

    private void Show()
    {
        if (logic.cam.GetState() != FieldCameraController.State.PostKick) return;
        var keeper = logic.goalieController.Transform;
        var hasKeeper = keeper.Position.Z > -100 && !FireBall.HasBurnt(keeper);
        if (end == ShotEnd.Saved) ShowKeeper("Rejoice", "Shout");
        else if (end == ShotEnd.Blocked && logic.Wall.Where(static man => !FireBall.HasBurnt(man.Transform)).ToArray() is { Length: > 0 } wall) ShowWall(wall);
        else if (end != ShotEnd.Goal) ShowLoser();
        else if (hasKeeper && Chance.Range(0, KeeperTurns) == 0) ShowKeeper("Despair", "Sad");
        else ShowScorer();
    }

    private void ShowScorer()
    {
        var scorer = logic.player;
        scorer.Transform.LocalPosition = new Vector3(0, 0, RunLength);
        Play(scorer.pAnimaton, "GoalRun", "WinFists_Loop");
        MakeFace(scorer.Object, "Joy");
        mates.JoinIn(scorer.Transform);
        Look(scorer.Transform, GetGroupDistance(upright: 6.6f), side: 0.8f, height: 1.45f);
    }

    private void ShowLoser()
    {
        var kicker = logic.player;
        var clip = Chance.Pick(lossClips);
        Play(kicker.pAnimaton, clip, clip + "_Loop");
        MakeFace(kicker.Object, "Sad");
        Look(kicker.Transform, distance: 4.2f, side: 0.8f, height: 1.35f);
    }

    private void ShowKeeper(string trigger, string expression)
    {
        var keeper = logic.goalieController;
        keeper.animator.Trigger(trigger);
        MakeFace(keeper.goalieRoot, expression);
        Look(keeper.animator.Transform, distance: 4.4f, side: -0.9f, height: 1.4f);
    }

    private void ShowWall(SceneObject[] wall)
    {
        var first = Chance.Range(0, WallJoys);
        for (var i = 0; i < wall.Length; i++)
        {
            var animator = wall[i].Get<Defender>().animator;
            animator.Set("Joy", (first + i) % WallJoys);
            animator.Trigger("Rejoice");
            MakeFace(animator.Object, "Joy");
        }
        Look(wall[wall.Length / 2].Transform, GetGroupDistance(upright: 7.6f), side: 1, height: 1.45f);
    }

    private void MakeFace(SceneObject man, string expression)
    {
        face = expression;
        moved.Add(man);
        Footballer.Shape(man, expression, 100);
    }

    /// <summary>High windows have less room for men beside each other.</summary>
    private static float GetGroupDistance(float upright) => Screen.IsWide ? 5.3f : upright;

    /// <summary>From before him, and a little from the side.</summary>
    private void Look(Transform man, float distance, float side, float height)
    {
        logic.ClearView();
        logic.cam.Watch(man.ToWorld(new Vector3(side, height, distance)), man.ToWorld(new Vector3(0, height - 0.1f, 0)));
    }
}
