using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>Lets a player steer the keeper by swipes, in turn-based matches.</summary>
public sealed class PlayerControlledGolie : SwipeRecognizer
{
    private GoalieController mGoalieController;

    public void Init(GoalieController controller) => mGoalieController = controller;

    /// <summary>He moves in both games, for the one who kicks sees whether the ball is saved.</summary>
    protected override void OnSwipe(Swipe gesture)
    {
        if (Get<NetworkView>() is var view && view) view.Call(nameof(Follow), CallTarget.All, isBuffered: false, gesture.Direction);
        else Follow(gesture.Direction);
    }

    /// <summary>Dives go to the side of the screen as his own; for the hands, the left of the screen is his right.</summary>
    [Callable]
    private void Follow(SwipeDirection direction)
    {
        if (NetworkView.CurrentCall is { } call && call.Sender.Actor != Get<NetworkView>().OwnerId) return;
        switch (direction)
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
