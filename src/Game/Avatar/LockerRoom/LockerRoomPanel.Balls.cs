namespace Ostrelle.Game;

/// <summary>Balls are collected card by card, so a touch tells about one before it is used.</summary>
public sealed partial class LockerRoomPanel
{
    public CheckBox btnSelectBalls;
    public BallPopUp _BallPopUp;

    /// <summary>A ball whose last card has come is the player's.</summary>
    private static void TakeCompleteBalls()
    {
        var user = PlayerIOManager.UserData;
        foreach (var ball in LockerRoomLogic.articleCat.balls)
            if (!user.IsItemOwned(ball.ID) && CardManager.GetOwnedForItem(ball.ID) >= CardManager.GetRequiredQuantityForItem(ball.ID))
                user.AddToOwnedItems(ball.ID, 1, inSave: true);
    }

    private void ShowBall(ItemSlot slot) => _BallPopUp.SetupBallPopUp((BallStyle)slot.article, slot.iconTexture.Texture);
}
