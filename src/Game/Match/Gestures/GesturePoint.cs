/*
 * Scores how closely the finger passes one checkpoint. The panel calls Init; from then on each
 * physics step compares its LastTouch with the checkpoint's place, as long as the panel accepts
 * input. Enter counts the hit and hands the turn on through the static activeIndex. Follow then
 * keeps the nearest distance until the finger has passed or the time is up, and shows the points.
 * Hit and score are separate: a checkpoint can be hit and still bring nothing.
 */
namespace Ostrelle.Game;

/// <summary>A checkpoint of a pattern. They count only in their order.</summary>
public sealed class GesturePoint : Component
{
    public const int RADIUS = 50;

    /// <summary>So far away the finger has passed.</summary>
    private const int Passed = 75;
    private const float FadeTime = 0.3f;

    /// <summary>What plays on the checkpoint whose turn it is.</summary>
    private const int TurnTweens = 3;

    /// <summary>The checkpoint to reach next.</summary>
    public static int activeIndex;

    /// <summary>Seconds until the points are told when the finger rests.</summary>
    public float MAX_TIME = 0.5f;

    public Label feedbackLabel;
    public SpriteWidget[] sprites = [];

    private GesturePanel _parent;
    private SceneObject _popFx;
    private int _index;
    private float _timeEntered;
    private bool _isEntered;
    private bool _wasActive;

    [Runtime] public bool wasHit { get; private set; }

    /// <summary>How near the finger came to the middle.</summary>
    [Runtime] public float closestDistance { get; private set; } = float.MaxValue;

    public void Init(GesturePanel parent, int index)
    {
        (_parent, _index) = (parent, index);
        if (parent.GetPopFx(index) is not { } effect || !effect) return;
        _popFx = Utilities.AddChild(Object, effect);
        _popFx.SetActive(false);
    }

    public int GetScore() => Rate().Points;

    public string GetFeedbackText() => Rate() is var (points, color) && points > 0 ? color + points : "";

    protected override void OnPhysicsStep()
    {
        if (!_parent || _parent.state != GesturePanel.GesturePanelState.ACCEPTING_INPUT) return;
        var distance = Vector2.Distance(_parent.LastTouch, new Vector2(Transform.LocalPosition.X, Transform.LocalPosition.Y));
        // Needs both the turn and a first visit: wasHit stays true, so coming back can't improve
        // the score.
        if (distance < RADIUS && !_isEntered && !wasHit && _index == activeIndex) Enter();
        // Runs in the step of entry too, so even a quick pass leaves a distance to rate.
        if (_isEntered) Follow(distance);
        if (_index != activeIndex || _wasActive) return;
        _wasActive = true;
        foreach (var tween in GetAllInChildren<Tween>())
            if (tween.Group == TurnTweens) tween.Enabled = true;
    }

    private void Enter()
    {
        (_isEntered, wasHit, _timeEntered) = (true, true, Clock.Time);
        if (_popFx) _popFx.SetActive(true);
        // The hit is already counted here: the first of several sounds at pitch 0.2, the fourth at
        // 0.4.
        if (_parent.AllHit) AudioController.PlaySFX("GestureComplete");
        else AudioController.PlaySFX("GestureMidpoint", pitch: MathF.Sqrt(_parent.HitCount) / 5);
        foreach (var sprite in sprites) FadeTween.Begin(sprite.Object, FadeTime, 0);
        activeIndex++;
    }

    private void Follow(float distance)
    {
        closestDistance = Math.Min(closestDistance, distance);
        // Entered within 50 but left only beyond 75, so a finger wavering at the edge doesn't end
        // it.
        if (distance <= Passed && Clock.Time - _timeEntered <= MAX_TIME) return;
        feedbackLabel.Text = GetFeedbackText();
        feedbackLabel.Object.SetActive(true);
        _isEntered = false;
    }

    /// <summary>
    /// The bounds are exclusive: a distance of 5 brings 25 points, one of 37.5 none. A checkpoint
    /// never entered keeps float.MaxValue and brings none either.
    /// </summary>
    private (int Points, string Color) Rate() => closestDistance switch
    {
        < 5 => (50, "[FFFF88]"),
        < 10 => (25, "[FF8888]"),
        < 25 => (10, "[8888FF]"),
        < 37.5f => (5, "[FFFFFF]"),
        _ => (0, ""),
    };
}
