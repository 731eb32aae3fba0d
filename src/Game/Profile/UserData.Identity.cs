using System.Collections;

namespace Ostrelle.Game;

/// <summary>The player's name, id, flag and picture, and whom the player has blocked.</summary>
public sealed partial class UserData
{
    private const string PictureFile = "Avatar.png";

    /// <summary>The preference that names the service which has the latest picture. Another one knows the player's face only when it has been sent there, too.</summary>
    private const string PictureKeptBy = "PictureKeptBy";

    /// <summary>The preference that stands while the avatar wears what its picture doesn't show. The game may be closed meanwhile.</summary>
    private const string PictureIsOld = "PictureIsOld";
    private const string CountryFlags = "CountryFlags.gpak/";

    /// <summary>Who isn't logged in yet sends his picture after that, and who is offline after the next login.</summary>
    private static readonly Upload mPictureUpload = new(static onAnswer =>
    {
        Preferences.Delete(PictureKeptBy);
        if (pIsAgreed && FileUtilities.ReadBytes(PictureFile) is { } file) WSBuddySystem.StoreUserImage(StoreUserImage + onAnswer, file, null);
        else onAnswer(WebServiceEvent.ERROR, null, null);
    });

    private Texture mCurrentPicture;
    private Texture mAvatarPicture;

    /// <summary>The avatar looks different from its picture.</summary>
    private bool mIsDirty = true;

    /// <summary>A picture of the avatar has been asked for and not been answered.</summary>
    public static bool pIsTakingPicture { get; private set; }

    /// <summary>Raised with a picture that was loaded or taken.</summary>
    public static readonly Signal<Texture> OnPlayerPicIsUpdated = new();

    /// <summary>The code by which friends find the player.</summary>
    public static string pBudyCode
    {
        get
        {
            if (instance is null) return Utilities.GetUniqueKey(useCached: true);
            if (string.IsNullOrEmpty(instance.BuddyCode)) instance.BuddyCode = Utilities.GetUniqueKey(useCached: true);
            return instance.BuddyCode;
        }
    }

    /// <summary>The social network's picture, unless the player prefers the avatar's.</summary>
    public static Texture pPicture
    {
        get
        {
            if (SocialUser is { } user)
            {
                if (user.Picture && !instance.UseAvatarPic) return user.Picture;
                instance.mCurrentPicture = instance.GetAvatarPicture();
            }
            if (!instance.mAvatarPicture || !instance.mCurrentPicture) instance.LoadPicture();
            return instance.mCurrentPicture;
        }
    }

    /// <summary>None as long as it has not been loaded.</summary>
    public static Texture pAvatarPicture => instance?.mAvatarPicture;

    private static bool IsPictureKept => Preferences.Has(PictureKeptBy) && Preferences.GetText(PictureKeptBy) == Device.Service;

    private static User SocialUser => FacebookManager.pIsLoggedIn ? FacebookManager.pCurrentUser : null;

    public static string GetName() => SocialUser?.FirstName ?? instance?.PlayerName ?? Utilities.GetGuestName(useCached: false);

    public static string GetPlayerID() => Utilities.GetUUID();

    public static string GetPictureURL() => SocialUser?.UrlToPicture ?? instance?.UUID;

    /// <summary>The code may come from another player, so it must not lead to anything but a flag.</summary>
    public static Texture GetCountryFlag(string country) =>
        ResourceManager.LoadAssetFromBundle<Texture>(CountryFlags + (string.IsNullOrEmpty(country) || !country.All(char.IsAsciiLetter) ? "NoCountry" : country));

    /// <summary>None if nobody knows where the player comes from.</summary>
    public static Texture FindCountryFlag(string country) => country is null or "" or "NoCountry" ? null : GetCountryFlag(country);

    /// <summary>The service takes a profile only from the player whom it names.</summary>
    internal static void ChangeID(string former, string id)
    {
        if (instance is null) return;
        if (instance.UUID == former) instance.UUID = id;
        if (instance.FBID == former) instance.FBID = id;
        SaveLocal();
    }

    /// <summary>Changes the list without saving the profile.</summary>
    public static void UpdateBlockedList(string uuid, bool isBlocked)
    {
        if (isBlocked) (instance.BlockedUsers ??= []).Add(uuid);
        else instance.BlockedUsers?.Remove(uuid);
    }

    public static bool IsBlocked(string uuid) => instance?.BlockedUsers?.Contains(uuid) == true;

    public Texture GetAvatarPicture()
    {
        if (!mAvatarPicture) LoadPicture();
        return mAvatarPicture;
    }

    /// <summary>Reads the avatar's picture from the device, or has one taken.</summary>
    public void LoadPicture()
    {
        var picture = !Preferences.Has(PictureIsOld) && FileUtilities.ReadBytes(PictureFile) is { } file ? Picture.Decode(file) : null;
        if (!picture)
        {
            UtBehaviour.RunRoutine(TakePlayerPic(force: false));
            return;
        }
        picture.Name = PictureFile;
        UsePicture(picture);
        SendPicture();
    }

    /// <param name="force">Also when the avatar has not changed.</param>
    public partial IEnumerator TakePlayerPic(bool force);

    private void OnPlayerPicDone(Texture inPicture)
    {
        mIsDirty = pIsTakingPicture = false;
        if (!inPicture) return;
        Preferences.Delete(PictureIsOld);
        var file = Picture.EncodePng(inPicture);
        try
        {
            FileUtilities.WriteToFile(PictureFile, file);
        }
        catch (Exception e) when (e is IOException or UnauthorizedAccessException)
        {
            ZVDebug.LogException(e);
        }
        mPictureUpload.Send();
        UsePicture(inPicture);
    }

    /// <summary>Nothing if the service has it.</summary>
    private static void SendPicture()
    {
        if (!IsPictureKept && !mPictureUpload.IsUnderWay) mPictureUpload.Send();
    }

    private void UsePicture(Texture picture)
    {
        mCurrentPicture = mAvatarPicture = picture;
        OnPlayerPicIsUpdated.Raise(picture);
    }

    private static void StoreUserImage(WebServiceEvent inEvent, string inData, object inUserData)
    {
        if (inEvent == WebServiceEvent.ERROR) ZVDebug.LogError("StoreUserImage failed : " + inData);
        if (inEvent != WebServiceEvent.COMPLETE) return;
        Preferences.Set(PictureKeptBy, Device.Service);
        if (Utilities.Equals(inData, "false")) ZVDebug.LogError("StoreUserImage Failed : " + inData);
    }

    private static void OnFBUserPicLoaded(Texture picture)
    {
        FacebookManager.OnUserPictureLoaded.Remove(OnFBUserPicLoaded);
        if (instance is not null) instance.mCurrentPicture = picture;
    }

    private static void OnGetUserData(User user)
    {
        FacebookManager.OnGetUserData.Remove(OnGetUserData);
        if (instance is null || user is null) return;
        instance.PlayerName = user.FirstName;
        instance.PlayerLastName = user.LastName;
        Save();
    }
}
