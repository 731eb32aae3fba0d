namespace Ostrelle.Game;

/// <summary>How good he is: each value lies between that of the worst keeper and that of the best.</summary>
public sealed partial class GoalieController
{
    /// <summary>The difficulty that the override forces upon him.</summary>
    public int difficulty = 10;

    public bool difficultyOverride;

    /// <summary>He acts on a ball within this distance at most.</summary>
    public float minGoalieCheckRadius = 5.11f;
    public float maxGoalieCheckRadius = 5.11f;

    /// <summary>He steps aside while the ball is within this distance.</summary>
    public float minGoalieStrafeRadius = 25.5f;
    public float maxGoalieStrafeRadius = 25.5f;

    /// <summary>He doesn't step aside for less than this.</summary>
    public float minStrafeDeadDistance = 0.5f;
    public float maxStrafeDeadDistance = 0.5f;

    /// <summary>What is farther away than this he dives for; what is nearer he reaches with his hands.</summary>
    public float minJumpDeadDistance = 1.14f;
    public float maxJumpDeadDistance = 1.14f;

    /// <summary>He dives or reaches when the ball has come this near.</summary>
    public float minJumpCheckThreshHold = 0.36f;
    public float maxJumpCheckThreshHold = 0.36f;

    /// <summary>Seconds from the kick to his first step.</summary>
    public float minGoalieReactionDelay = 0.000001f;
    public float maxGoalieReactionDelay = 0.000001f;

    private int _difficulty;
    private float _difficultyPercent = 1;
    private float _goalieCheckRadius = 5.11f;
    private float _goalieStrafeRadius = 25.5f;
    private float _strafeDeadDistance = 1;
    private float _jumpDeadDistance = 1.14f;
    private float _jumpCheckThreshHold = 0.36f;
    private float _goalieReactionDelay = 0.000001f;

    public void SetGoalieDifficulty(int difficulty)
    {
        _difficulty = difficulty;
        _difficultyPercent = Math.Clamp(difficulty / (float)MAX_DIFFICULTY, 0, 1);
        _useDive = false;
        RefreshDifficulty();
    }

    public void RefreshDifficulty()
    {
        _goalieCheckRadius = Between(minGoalieCheckRadius, maxGoalieCheckRadius);
        _goalieStrafeRadius = Between(minGoalieStrafeRadius, maxGoalieStrafeRadius);
        _strafeDeadDistance = Between(minStrafeDeadDistance, maxStrafeDeadDistance);
        _jumpDeadDistance = Between(minJumpDeadDistance, maxJumpDeadDistance);
        _jumpCheckThreshHold = Between(minJumpCheckThreshHold, maxJumpCheckThreshHold);
        _goalieReactionDelay = Between(minGoalieReactionDelay, maxGoalieReactionDelay);
    }

    private float Between(float min, float max) => Maths.Lerp(min, max, _difficultyPercent);
}
