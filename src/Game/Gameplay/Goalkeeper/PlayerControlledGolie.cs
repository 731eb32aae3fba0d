namespace Ostrelle.Game;

/// <summary>Lets a player steer the keeper by swipes, in turn-based matches.</summary>
public sealed class PlayerControlledGolie : SwipeRecognizer
{
    private GoalieController mGoalieController;
    private Swipe? mSwipeGesture;

    public void Init(GoalieController controller) => mGoalieController = controller;

    protected override void OnSwipe(Swipe gesture) => mSwipeGesture = gesture;

    /// <summary>Dives go to the side of the screen as his own; for the hands, the left of the screen is his right.</summary>
    protected override void OnPhysicsStep()
    {
        if (mSwipeGesture is not { } swipe) return;
        mSwipeGesture = null;
        switch (swipe.Direction)
        {
            case SwipeDirection.Right: mGoalieController.animator.Trigger("DiveRight"); break;
            case SwipeDirection.Left: mGoalieController.animator.Trigger("DiveLeft"); break;
            case SwipeDirection.Up: Reach(0, 1); break;
            case SwipeDirection.Down: Reach(1, 0); break;
            case SwipeDirection.UpLeft: Reach(1, 1); break;
            case SwipeDirection.UpRight: Reach(-1, 1); break;
            case SwipeDirection.DownRight: Reach(-1, -1); break;
            case SwipeDirection.DownLeft: Reach(1, -1); break;
        }
    }

    private void Reach(float x, float y)
    {
        mGoalieController.animator.Set("BallPosX", x);
        mGoalieController.animator.Set("BallPosY", y);
        mGoalieController.animator.Trigger("ReactToBall");
    }
}
