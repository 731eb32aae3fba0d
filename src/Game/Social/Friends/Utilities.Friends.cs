namespace Ostrelle.Game;

public static partial class Utilities
{
    /// <summary>Whether a player's picture is that of his avatar: guests have no other.</summary>
    public static bool IsKnownByAvatar(string id) => IsGuestUser(id) || UseAvatarPic(id);

    /// <summary>Whether a player wants to be shown by the avatar's picture.</summary>
    public static bool UseAvatarPic(string id)
    {
        if (FriendManager.GetFriendByUUID(id) is { } friend) return friend._UseAvatarPic;
        return IsLocalPlayerID(id) && UserData.pInstance is { UseAvatarPic: true };
    }
}
