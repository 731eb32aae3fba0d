using Ostrelle.Rooms;

namespace Ostrelle.Game;

/// <summary>Lets a player steer the keeper by swipes, in turn-based matches.</summary>
public sealed class PlayerControlledGolie : SwipeRecognizer
{
    /// <summary>In parts of his reach: nearly to the post, at the height of his chest.</summary>
    private const float DiveLength = 2;
    private const float DiveHeight = 0.2f;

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
            case SwipeDirection.Right: Move("DiveRight", DiveLength, DiveHeight); break;
            case SwipeDirection.Left: Move("DiveLeft", -DiveLength, DiveHeight); break;
            case SwipeDirection.Up: Move("ReactToBall", 0, 1); break;
            case SwipeDirection.Down: Move("ReactToBall", 1, 0); break;
            case SwipeDirection.UpLeft: Move("ReactToBall", 1, 1); break;
            case SwipeDirection.UpRight: Move("ReactToBall", -1, 1); break;
            case SwipeDirection.DownRight: Move("ReactToBall", -1, -1); break;
            case SwipeDirection.DownLeft: Move("ReactToBall", 1, -1); break;
        }
    }

    private void Move(string movement, float x, float y)
    {
        mGoalieController.animator.Set("BallPosX", x);
        mGoalieController.animator.Set("BallPosY", y);
        mGoalieController.animator.Trigger(movement);
    }
}
