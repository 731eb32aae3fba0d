namespace Ostrelle.Game;

/// <summary>Going for the ball, and being hit by it.</summary>
public sealed partial class Defender
{
    /// <summary>What is left of the approach after each step, by the kind of block.</summary>
    private const float UpKeeps = 0.7f;
    private const float LeftKeeps = 0.9f;
    private const float RightKeeps = 0.8f;

    /// <summary>A magnet ball is hardly turned back.</summary>
    private const float MagnetShare = 0.1f;

    /// <summary>Metres from one man of the wall to the next.</summary>
    private const float ShoulderWidth = 0.5f;

    /// <summary>He makes up his mind when the ball has come this near.</summary>
    public float _MinDistanceToDetect = 2.5f;

    /// <summary>The speed at which he starts to move toward the ball.</summary>
    public float _ApproachSpeed = 2;

    public bool _Blocking;

    private bool didHitReact;
    private bool mBallKicked;
    private ReactDirection mDefenderApproach;
    private float mApproachSpeed = 2;
    private float mProximityCheckRange = 1.2f;
    private float mBallReactionRange;
    private float mPercentageAppraoch;
    private Vector3 target;

    /// <summary>Between these he slides without running into his neighbours.</summary>
    private float leftEnd;
    private float rightEnd;

    public void RefreshDifficulty(DefenderDifficulty inDifficulty)
    {
        foreach (var stats in _DefenderAttributes)
            if (stats._Attributes.Find(a => a._DefenderDifficulty == inDifficulty) is { } attributes)
            {
                mProximityCheckRange = attributes._ProximityCheckRange;
                mBallReactionRange = attributes._BallReactionRange;
                mPercentageAppraoch = attributes._PercentageDifficulty;
            }
    }

    /// <summary>From now on he watches the ball.</summary>
    public void HandleOnKick() => mBallKicked = true;

    /// <summary>The ball has touched a part of his body.</summary>
    public void HandleOnTrigger(Collider ballCol, Collider bodyPart)
    {
        var body = ballCol.Body;
        if (!body || PowerupManager.PowerupIsActive(PowerupType.FireBall) || body.IsKinematic) return;
        if (Vector3.Dot(body.Velocity, Transform.Forward) >= 0) return;
        var share = PowerupManager.PowerupIsActive(PowerupType.MagnetBall) ? MagnetShare : 1;
        body.Velocity = Transform.Forward * (ballDeflectPower * share);
        var isBusyBlocking = _Blocking && Stationary && mDefenderApproach != ReactDirection.UP;
        if (didHitReact || isBusyBlocking) return;
        didHitReact = true;
        ReactToHit(bodyPart.Name);
    }

    private void HandleOnDefenderReacting(Defender reacting)
    {
        if (reacting == this) return;
        mBallKicked = false;
        if (initialized) reacting.StopAt(Transform.Position);
    }

    /// <summary>He slides no farther than to his neighbour's shoulder.</summary>
    private void StopAt(Vector3 neighbour)
    {
        var place = Transform.Position;
        if (MathF.Abs(neighbour.Z - place.Z) > ShoulderWidth) return;
        if (neighbour.X < place.X) leftEnd = Math.Clamp(neighbour.X + ShoulderWidth, leftEnd, place.X);
        else rightEnd = Math.Clamp(neighbour.X - ShoulderWidth, place.X, rightEnd);
    }

    private void PrepareToBlock()
    {
        _Blocking = mBallKicked = false;
        mDefenderApproach = ReactDirection.NONE;
        mApproachSpeed = _ApproachSpeed;
        target = Transform.Position;
        (leftEnd, rightEnd) = (float.NegativeInfinity, float.PositiveInfinity);
    }

    private void DecideBlock()
    {
        if (!ball) return;
        var way = Maths.Direction(Transform.ToLocal(ball.Position));
        if (way.Z < 0)
        {
            mBallKicked = _Blocking = false;
            return;
        }
        if (Vector3.Distance(ball.Position, Transform.Position) > _MinDistanceToDetect) return;
        if (ball.Position.Y > (Transform.Position + Transform.Up * mProximityCheckRange).Y) Block("JumpUp", ReactDirection.UP);
        else BlockAside(way.X);
    }

    /// <param name="side">Where the ball is, from -1 at his left to 1 at his right.</param>
    private void BlockAside(float side)
    {
        var reach = Transform.Right * mProximityCheckRange;
        var pastRight = ball.Position.X - (Transform.Position + reach).X;
        var pastLeft = ball.Position.X - (Transform.Position - reach).X;
        if (pastRight > 0 && side > 0) Block("HitRightLeg", ReactDirection.RIGHT);
        else if (pastRight < 0 && side > -mBallReactionRange) Watch("ReactToRight");
        else if (pastLeft < 0 && side < 0) Block("HitLeftLeg", ReactDirection.LEFT);
        else if (pastLeft > 0 && side < mBallReactionRange) Watch("ReactToLeft");
    }

    private void Block(string trigger, ReactDirection direction)
    {
        mDefenderApproach = direction;
        animator.Trigger(trigger);
        _Blocking = true;
        OnDefenderReactingToBall.Raise(this);
    }

    /// <summary>He turns after the ball but stays where he is.</summary>
    private void Watch(string trigger)
    {
        mApproachSpeed = 0;
        Block(trigger, mDefenderApproach);
    }

    /// <summary>Slides toward the ball, less with every step.</summary>
    private void ApproachBall()
    {
        var place = Transform.Position;
        if (ball) target = Maths.Lerp(place, ball.Position, mApproachSpeed * mPercentageAppraoch * Clock.StepLength);
        switch (mDefenderApproach)
        {
            case ReactDirection.UP:
                Transform.Position = place with { Y = place.Y * mApproachSpeed * Clock.StepLength };
                mApproachSpeed *= UpKeeps;
                break;
            case ReactDirection.LEFT:
                Transform.Position = place with { X = Math.Clamp(target.X, leftEnd, rightEnd) };
                mApproachSpeed *= LeftKeeps;
                break;
            case ReactDirection.RIGHT:
                Transform.Position = place with { X = Math.Clamp(target.X, leftEnd, rightEnd) };
                mApproachSpeed *= RightKeeps;
                break;
            default:
                mApproachSpeed = 0;
                break;
        }
    }

    private void ReactToHit(string part)
    {
        if (PowerupManager.ActivePowerups.Length > 0)
        {
            if (Is("calf"))
            {
                animator.Trigger("HitPowerupLow");
                return;
            }
            animator.Set("HitPowerupSel", (float)Chance.Range(0, 2));
            animator.Trigger("HitPowerup");
            return;
        }
        if (Is("spine")) animator.Trigger("HitCenter");
        if (Is("head")) animator.Trigger("HitHead");
        if (Is("l_clavicle")) animator.Trigger("HitLeft");
        if (Is("r_clavicle")) animator.Trigger("HitRight");
        if (Is("r_calf")) animator.Trigger("HitRightLeg");
        if (Is("l_calf")) animator.Trigger("HitLeftLeg");

        bool Is(string limb) => part.Contains(limb, StringComparison.OrdinalIgnoreCase);
    }
}
