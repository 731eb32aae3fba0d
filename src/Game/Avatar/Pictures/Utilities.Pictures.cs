namespace Ostrelle.Game;

public static partial class Utilities
{
    /// <summary>Whether a player's picture is that of his avatar: guests have no other.</summary>
    public static bool IsKnownByAvatar(string id) => IsGuestUser(id) || UseAvatarPic(id);

    /// <summary>Whether a social network may have a photograph of a player. Who has an account elsewhere has only his avatar's picture, too.</summary>
    public static bool HasPhotograph(string id) => UIProfilePictureBase.SocialHost.Length > 0 && !IsKnownByAvatar(id);

    /// <summary>Whether a player wants to be shown by the avatar's picture.</summary>
    public static partial bool UseAvatarPic(string id);
}
