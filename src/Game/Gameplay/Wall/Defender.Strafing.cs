namespace Ostrelle.Game;

/// <summary>Steps to and fro across the shot. His clips move the model; the defender himself stays in the middle of the way.</summary>
public sealed partial class Defender
{
    private float mStrafeDistance;

    /// <summary>How far from the middle he turns next time.</summary>
    private float mStrafingVariation;

    private int curDir;
    private Vector3 leftPos;
    private Vector3 rightPos;
    private Vector3 initPos;
    private float initLocalZ;

    public void ChangeDir(int d)
    {
        mStrafingVariation = Chance.Range(0, mStrafeDistance / 2);
        animator.Set("Direction", d);
        OnDirectionChange.Raise(d);
        curDir = d;
    }

    private void LayStrafingPath(float distance, float normalizedPos)
    {
        mStrafeDistance = distance;
        mStrafingVariation = Chance.Range(0, distance / 2);
        rightPos = Transform.Position + Transform.Right * (distance / 2);
        leftPos = Transform.Position - Transform.Right * (distance / 2);
        initPos = Maths.Lerp(rightPos, leftPos, normalizedPos);
    }

    private void Strafe()
    {
        var model = animator.Transform;
        var x = model.LocalPosition.X;
        var direction = x > mStrafingVariation ? -1 : x < -mStrafingVariation ? 1 : curDir;
        model.LocalPosition = new Vector3(x, initPos.Y, initLocalZ);
        if (direction != curDir) ChangeDir(direction);
    }
}
