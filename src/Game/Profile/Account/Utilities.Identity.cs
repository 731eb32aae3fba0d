namespace Ostrelle.Game;

/// <summary>Helpers that the whole game shares; each file holds those of one subject. Here: who the player is.</summary>
public static partial class Utilities
{
    private static string mUniqueCode;

    /// <summary>Seven random letters and digits: a buddy code, and the end of a guest's name.</summary>
    /// <param name="useCached">Gives the same key for the rest of the run.</param>
    public static string GetUniqueKey(bool useCached)
    {
        if (useCached && mUniqueCode is not null) return mUniqueCode;
        var key = FriendCode.Draw();
        if (useCached) mUniqueCode = key;
        return key;
    }

    public static string GetGuestName(bool useCached) => "Guest-" + GetUniqueKey(useCached);

    /// <summary>The device's id; the first call also notes that this device has played.</summary>
    public static string GetUniqueID()
    {
        if (!Preferences.Has(GameConfig.Guestkey)) Preferences.Set(GameConfig.Guestkey, Device.Id);
        return Device.Id;
    }

    /// <summary>The player's id: the social account's if he has one, with a line or without, else the device's; none before the first guest play.</summary>
    public static string GetUUID()
    {
        if (FacebookManager.HasAccount) return FacebookManager.pUserID;
        return Preferences.Has(GameConfig.Guestkey) ? GetUniqueID() : null;
    }

    public static bool IsGuestAccountCreated() => Preferences.Has(GameConfig.GuestCreatedkey);

    /// <summary>The device's stands for him also before he is online for the first time, and in what he did before he had an account.</summary>
    public static bool IsLocalPlayerID(string id) => id == UserData.GetPlayerID() || id == Device.Id;

    /// <summary>Social accounts have numbers for ids, guests the ids of their devices.</summary>
    public static bool IsGuestUser(string id) => string.IsNullOrEmpty(id) || !id.All(char.IsAsciiDigit);

    public static string GetName() =>
        FacebookManager.pIsLoggedIn && FacebookManager.pCurrentUser is { } user ? user.FirstName : UserData.GetName();

    public static string GetFirstName(string inName) => string.IsNullOrEmpty(inName) ? "" : inName.Split(' ')[0];
}
