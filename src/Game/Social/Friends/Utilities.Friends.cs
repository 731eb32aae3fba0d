/*
 * Takes a friend's own flag; any other id but the local player's gives false.
 */
namespace Ostrelle.Game;

public static partial class Utilities
{
    public static partial bool UseAvatarPic(string id)
    {
        if (FriendManager.GetFriendByUUID(id) is { } friend) return friend._UseAvatarPic;
        return IsLocalPlayerID(id) && UserData.pInstance is { UseAvatarPic: true };
    }
}
