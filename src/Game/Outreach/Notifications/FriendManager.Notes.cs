namespace Ostrelle.Game;

/// <summary>Each screen says whether notes about friends may lie over it.</summary>
public sealed partial class FriendManager
{
    /// <summary>Whether the screen allows notes about friends. A match doesn't.</summary>
    public static bool pAreNewsWelcome { get; private set; }

    /// <summary>Whether notes about friends may appear: the screen allows them, and the player hasn't switched them off.</summary>
    public static bool pCanShowNotification
    {
        get => pAreNewsWelcome && Preferences.GetInt(GameConfig.FriendNotificationKey, 1) != 0;
        set
        {
            pAreNewsWelcome = value;
            if (!value) HideNotes();
        }
    }

    private static partial void HideNotes();
}
