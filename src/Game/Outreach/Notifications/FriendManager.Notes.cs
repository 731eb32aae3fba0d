namespace Ostrelle.Game;

/// <summary>Each screen says whether notes about friends may lie over it.</summary>
public sealed partial class FriendManager
{
    /// <summary>Whether the screen allows notes about friends. A match doesn't.</summary>
    public static bool pAreNewsWelcome { get; private set; }

    /// <summary>Notes would hide what the store offers just now. Whether they may come after that is up to the screen below it.</summary>
    public static bool AreNotesInTheWay
    {
        get;
        set
        {
            field = value;
            if (value) HideNotes();
        }
    }

    /// <summary>Whether notes about friends may appear: the screen allows them, they hide no goods, and the player hasn't switched them off.</summary>
    public static bool pCanShowNotification
    {
        get => pAreNewsWelcome && !AreNotesInTheWay && Preferences.GetInt(GameConfig.FriendNotificationKey, 1) != 0;
        set
        {
            pAreNewsWelcome = value;
            if (!value) HideNotes();
        }
    }

    private static partial void HideNotes();
}
