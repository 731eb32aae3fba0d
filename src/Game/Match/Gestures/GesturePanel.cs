namespace Ostrelle.Game;

/// <summary>The challenge to trace a pattern for a golden ball: for shots that say "trace".</summary>
public sealed partial class GesturePanel : GuiPanel
{
    public enum GesturePanelState
    {
        WAITING_FOR_SPLINE, ANIMATING_SPLINE, ACCEPTING_INPUT, ANIMATING_RESULT, NONE,
    }

    /// <summary>Seconds for each checkpoint to appear.</summary>
    private const float DELAY_PER_ANIM = 0.1f;

    private const string Done = "[FFFF00]AWESOME!";
    private const string TooLate = "[FF0000]TOO SLOW!";

    /// <summary>The finger belongs to the pattern, not to the ball.</summary>
    public static bool isBlockingInput;

    /// <summary>The trace has ended. One that was too slow is told twice, at the end of its time and after the closing text.</summary>
    public readonly Signal<GestureResult> OnGestureComplete = new();
    public readonly Signal OnTimeout = new();

    public GestureManager gestureManager;
    public GesturePoint point;
    public Label feedbackLabel;
    public GestureRibbon meshMaker;
    [Optional] public SceneObject fingerFollowFx;
    public SceneObject[] popFxList = [];

    /// <summary>Seconds for the hardest trace, what the easiest has beyond them, and those of a player's very first match.</summary>
    public float MIN_GESTURE_TIME = 2;
    public float DIFFICULTY_GESTURE_TIME = 5;
    public float FTUE_GESTURE_TIME = 30;

    private readonly List<GesturePoint> _gesturePoints = [];
    private string forceGestureName = "";
    private float _difficulty = 1;
    private bool _broadcastEvent;
    private float begun;
    private SceneObject fingerFollowFxClone;
    private GestureResult result;

    /// <summary>Says how the trace went.</summary>
    private Label word;

    [Runtime] public GestureSpline spline { get; private set; }

    [Runtime] public GesturePanelState state { get; private set; } = GesturePanelState.NONE;

    /// <summary>Where the finger was last, seen from the panel's middle.</summary>
    [Runtime] public Vector2 LastTouch { get; private set; }

    public int HitCount => _gesturePoints.Count(static checkpoint => checkpoint.wasHit);

    public bool AllHit => _gesturePoints.TrueForAll(static checkpoint => checkpoint.wasHit);

    private float TimeLimit =>
        FTUEManager.Instance is { } lesson && lesson && lesson.isActive ? FTUE_GESTURE_TIME : MIN_GESTURE_TIME + DIFFICULTY_GESTURE_TIME * (1 - _difficulty);

    /// <param name="difficulty">From 0 to 1.</param>
    public GesturePanel Serve(GesturePattern pattern, float difficulty)
    {
        (forceGestureName, _difficulty) = (pattern.ToString(), difficulty);
        Show(true);
        _broadcastEvent = true;
        return this;
    }

    public void RemoveMap()
    {
        if (Object.Active) Hide(true);
    }

    public GestureResult GetGestureResult() => _gesturePoints.Count == 0 ? default : new GestureResult
    {
        percentComplete = (float)HitCount / _gesturePoints.Count,
        score = _gesturePoints.Sum(static checkpoint => checkpoint.GetScore()),
        closestDistances = [.. _gesturePoints.Select(static checkpoint => checkpoint.closestDistance)],
        radius = GesturePoint.RADIUS,
    };

    /// <summary>The effects are shared out among the checkpoints, the last one for the last.</summary>
    public SceneObject GetPopFx(int index) =>
        popFxList.Length == 0 ? null : popFxList[(int)MathF.Ceiling((index + 1f) / spline._Points.Count * popFxList.Length - 1)];

    protected override void OnShown()
    {
        base.OnShown();
        Clear();
        spline = forceGestureName.Length > 0 ? gestureManager.ActivateGestureSpline(forceGestureName) : gestureManager.ActivateGestureSpline();
        state = GesturePanelState.WAITING_FOR_SPLINE;
        isBlockingInput = true;
    }

    protected override void OnHidden()
    {
        base.OnHidden();
        Clear();
        if (spline) spline.Object.SetActive(false);
        // The finger that has traced is no flick.
        Input.SwallowTouches();
        isBlockingInput = false;
    }

    protected override void OnFrame()
    {
        base.OnFrame();
        switch (state)
        {
            case GesturePanelState.WAITING_FOR_SPLINE when spline && spline._Points.Count > 0: LayOut(); break;
            case GesturePanelState.ANIMATING_SPLINE: DrawIn(); break;
            case GesturePanelState.ACCEPTING_INPUT: Trace(); break;
        }
    }

    private void Clear()
    {
        if (fingerFollowFxClone) fingerFollowFxClone.Destroy();
        // Else it would end the next pattern, when the panel shows again.
        if (word) word.Object.Destroy();
        foreach (var checkpoint in _gesturePoints)
        {
            checkpoint.Object.SetActive(false);
            checkpoint.Object.Destroy();
        }
        _gesturePoints.Clear();
        meshMaker.Object.SetActive(false);
        LastTouch = new Vector2(float.MaxValue);
        state = GesturePanelState.NONE;
    }
}
