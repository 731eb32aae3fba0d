/*
 * Plays one bulge at a time: a goal trigger's name picks Location 1 to 3, and a timer sets it back
 * to 0.
 */
namespace Ostrelle.Game;

/// <summary>Bulges the net where the ball went in.</summary>
public sealed class NetAnimCollider : Component
{
    private const string Location = "Location";
    private const int Nowhere = -1;

    public List<CollisionAnnouncer> _Announcers = [];
    public float _ResetTimer = 0.2f;

    private float mResetTimer;
    private ClipMachine mAnimator;
    private int mAnimId = Nowhere;

    public void TriggerGoal(Collider other, Collider thisCollider)
    {
        // The first trigger wins until Reset, so a ball rolling from the centre to the left
        // doesn't switch the clip.
        if (mAnimId != Nowhere) return;
        mAnimId = thisCollider.Name switch
        {
            "LeftGoalTrigger" => 1,
            "CenterGoalTrigger" => 2,
            "RightGoalTrigger" => 3,
            _ => Nowhere,
        };
        if (mAnimId != Nowhere && mAnimator) mAnimator.Set(Location, mAnimId);
        mResetTimer = _ResetTimer;
    }

    public void Reset()
    {
        mResetTimer = 0;
        mAnimId = Nowhere;
        if (mAnimator) mAnimator.Set(Location, 0);
    }

    protected override void OnBegin()
    {
        mAnimator = Get<ClipMachine>();
        foreach (var relay in _Announcers) relay.OnTrigger.Add(TriggerGoal);
    }

    protected override void OnFrame()
    {
        // Zero means idle, so Reset runs once per countdown: 0.2 seconds at 0.016 a frame end on
        // the 13th frame.
        if (mResetTimer > 0 && (mResetTimer -= Clock.Delta) <= 0) Reset();
    }
}
