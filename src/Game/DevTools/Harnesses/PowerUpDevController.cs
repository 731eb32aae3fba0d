/*
 * Runs a cycle of reset, effect and kick on one ball, as timed routines that share the list of
 * live effects. Begin starts Activate and Kick together, and their delays put the effect before
 * the kick; Kick then schedules ResetBall. OnFrame restarts the cycle while the state is Repeat,
 * whereas OneShot runs it once and the Activate and Kick buttons run single steps. Goals reach the
 * live effects through HandleGoal.
 */
using System.Collections;

namespace Ostrelle.Game;

/// <summary>
/// Tries the powerups' effects on a ball without playing a match: <c>./play --scene bench-powerup</c>. One cycle lights the
/// effect, kicks the ball and puts it back.
/// </summary>
public sealed class PowerUpDevController : BaseBehaviour
{
    public enum State
    {
        Repeat, OneShot, Idle,
    }

    public State state = State.Idle;
    public Rect guiBox;

    /// <summary>As in <see cref="PowerupManager"/>.</summary>
    public List<SceneObject> powerupTemplates = [];
    public CollisionAnnouncer ball;
    public Goal goal;
    public float kickPower = 25;
    public PowerupType powerup;
    public Camera kickCam;
    public Camera goalCam;

    /// <summary>Looks where the ball is kicked to.</summary>
    public Transform ballKickPosition;
    public float activationDelay = 1;
    public float kickDelay = 1;
    public float ballLifeTime = 2;

    private readonly List<PowerupEffect> currentPowerupEffects = [];
    private float timeSinceLastKick;
    private Body ballRigidbody;
    private DevPanel panel;

    private string RepeatBoxText => IsRepeating ? "Stop Repeat" : "Start Repeat";

    private bool IsRepeating => state == State.Repeat;

    /// <summary>
    /// Kick and Activate start at the same moment, so the kick has to wait for both delays: with 1
    /// and 1 the effect comes after 1 second and the kick after 2.
    /// </summary>
    private float DelayOfKick => kickDelay + activationDelay;

    protected override void OnBegin()
    {
        timeSinceLastKick = ballLifeTime;
        ballRigidbody = ball.rigidbody;
        Goal.OnGoal.Add(this, HandleGoal);
        (goalCam.Enabled, kickCam.Enabled) = (false, true);
        // From here on the field covers a whole cycle, the delays included: 2 + (1 + 1) = 4
        // seconds by default.
        ballLifeTime += DelayOfKick;
        StartRoutine(ResetBall(0));
    }

    protected override void OnFrame()
    {
        if (IsRepeating && timeSinceLastKick >= ballLifeTime)
        {
            timeSinceLastKick = 0;
            // Stopping comes first, as it would end the new routines too. It also cancels the
            // reset that the last kick left pending, which waits a full ballLifeTime from the kick
            // and so would fall due after the next cycle has begun.
            StopAllRoutines();
            StartRoutine(ResetBall(0));
            Begin();
        }
        timeSinceLastKick += Clock.Delta;
        ShowControls();
    }

    private void Begin()
    {
        StartRoutine(Kick(DelayOfKick, resetAfter: true));
        StartRoutine(Activate(activationDelay));
    }

    private IEnumerator ResetBall(float delay)
    {
        yield return Wait.Seconds(delay);
        // Effects that no longer exist fail the test and are skipped; the list is emptied after
        // the loop, so that a later kick or goal doesn't reach ended ones.
        foreach (var effect in currentPowerupEffects)
            if (effect) effect.HandleEndScenario();
        currentPowerupEffects.Clear();
        if (ball.Get<Trail>() is { } trail && trail) trail.Seconds = 0;
        ball.Transform.Position = ballKickPosition.Position;
        ballRigidbody.IsKinematic = false;
        (ballRigidbody.Velocity, ballRigidbody.AngularVelocity) = (Vector3.Zero, Vector3.Zero);
        goal.Reset();
    }

    private IEnumerator Activate(float delay)
    {
        yield return Wait.Seconds(delay);
        // Holds the ball still until Kick or ResetBall frees it.
        ballRigidbody.IsKinematic = true;
        var effect = PowerupManager.FindTemplate(powerupTemplates, powerup).Clone(ball.Transform.Position, Quaternion.Identity).Get<PowerupEffect>();
        effect.Initialize(ball.Transform, ball.Transform, goal.Transform.Position);
        currentPowerupEffects.Add(effect);
    }

    private IEnumerator Kick(float delay, bool resetAfter)
    {
        yield return Wait.Seconds(delay);
        // Undoes the hold of Activate before the velocity is set.
        ballRigidbody.IsKinematic = false;
        ballRigidbody.Velocity = ballKickPosition.Forward * kickPower;
        foreach (var effect in currentPowerupEffects)
        {
            effect.HandleOnKick();
        }
        if (resetAfter) StartRoutine(ResetBall(ballLifeTime));
    }

    private void HandleGoal(Body scoredBall)
    {
        foreach (var effect in currentPowerupEffects) effect.HandleOnGoal();
    }

    private void ToggleCams()
    {
        // goalCam is flipped first and kickCam takes the opposite, so one of the two is on.
        goalCam.Enabled = !goalCam.Enabled;
        kickCam.Enabled = !goalCam.Enabled;
    }

    private void CleanUp()
    {
        // Leaving Repeat keeps OnFrame from starting another cycle after the reset.
        state = State.Idle;
        StopAllRoutines();
        StartRoutine(ResetBall(0));
    }

    private void ShowControls()
    {
        if (!panel) panel = DevPanel.For(this);
        panel.Begin(guiBox);
        // The lower bound follows the delays and leaves a second after the kick: 1 + 1 + 1 = 3 by
        // default.
        ballLifeTime = Slider("Ball Life Time: ", ballLifeTime, DelayOfKick + 1, 8);
        kickPower = Slider("Kick Power: ", kickPower, 1, 35);
        kickDelay = Slider("Kick Delay: ", kickDelay, 0.1f, 15);
        activationDelay = Slider("PE Activation Delay: ", activationDelay, 0.1f, 15);
        panel.Label($"Powerup: {powerup}");
        panel.Row(2);
        Choose("Fire", PowerupType.FireBall);
        Choose("Freeze", PowerupType.FreezeBall);
        panel.Row(2);
        Choose("Golden", PowerupType.GoldenBall);
        Choose("Magnet", PowerupType.MagnetBall);
        Choose("Multi", PowerupType.MultiBall);
        panel.Space(25);
        if (panel.Button(RepeatBoxText)) state = IsRepeating ? State.Idle : State.Repeat;
        if (panel.Button("OneShot"))
        {
            CleanUp();
            Begin();
        }
        panel.Space(25);
        if (panel.Button("Switch Cameras")) ToggleCams();
        panel.Space(25);
        if (panel.Button("Activate"))
        {
            state = State.Idle;
            StartRoutine(Activate(0));
        }
        if (panel.Button("Kick"))
        {
            state = State.Idle;
            // This kick schedules no reset; Clean Up or a new cycle brings the ball back.
            StartRoutine(Kick(0, resetAfter: false));
        }
        if (panel.Button("Clean Up")) CleanUp();
    }

    private float Slider(string title, float value, float least, float most)
    {
        panel.Label($"{title}{value:0.00}");
        return panel.Slider(value, least, most);
    }

    private void Choose(string name, PowerupType type)
    {
        if (panel.Button(name, isChosen: powerup == type)) powerup = type;
    }
}
