namespace Ostrelle.Game;

/// <summary>The friend who is best at a level.</summary>
public sealed class UIFriendAvatar : UIMapAvatar
{
    public static void SetSlot(MapSlot slot, string userId)
    {
        if (UIMapAvatarController.pInstance is { } controller && controller) controller.SetFriend(slot, userId);
    }
}
