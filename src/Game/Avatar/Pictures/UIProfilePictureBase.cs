namespace Ostrelle.Game;

/// <summary>
/// Somebody's picture, wherever one is shown: set the user's id and it finds the picture. Rows of lists are used again,
/// so only the id that was set last counts.
/// </summary>
public abstract class UIProfilePictureBase : BaseBehaviour
{
    /// <summary>Stands in the ids of players who are none. Whoever shows one gives him a picture.</summary>
    public const string BotUUIDPrefix = "Ostrelle-Bot";

    /// <summary>The sizes that the social network has; their names go into its addresses.</summary>
    public enum PictureType
    {
        small, album, square, normal, large,
    }

    /// <summary>Raised when a load has ended, with whatever outcome; each listener hears it once.</summary>
    public readonly Signal OnPicLoaded = new();

    public PictureType _FBPictureType = PictureType.large;

    /// <summary>Shown when there is no picture to be had.</summary>
    protected Texture mDefault;

    private string mUserID = "";
    private string mPictureURL = "";

    /// <summary>What was shown last; none for the default picture.</summary>
    private Texture shown;

    /// <summary>The address or asset whose picture is held.</summary>
    private string held = "";

    /// <summary>Empty for nobody; a guest who has never been online has none, and sees himself.</summary>
    [Runtime]
    public string UserID
    {
        get => mUserID;
        set
        {
            if (mUserID == value) return;
            mUserID = value;
            // Until the new picture has come the old one would show somebody else.
            SetTexture(null);
            UpdatePicture();
        }
    }

    /// <summary>A picture of a bundle, or of an address on the web.</summary>
    [Runtime]
    public string PictureURL
    {
        get => mPictureURL;
        set
        {
            mPictureURL = value ?? "";
            if (mPictureURL.Length == 0) return;
            var address = mPictureURL;
            if (!Transfer.IsWeb(address)) ResourceManager.Load<Texture>(address, picture => OnImageLoaded(address, picture));
            else if (ConnectivityMonitor.pIsInternetAvailable) ResourceManager.LoadRaw<Texture>(address, picture => OnImageLoaded(address, picture));
        }
    }

    /// <summary>The place where the social network keeps pictures. Empty if it has none of its own.</summary>
    public static string SocialHost => GameDataConfig.GetString("SocialGraphHost", "");

    /// <summary>Where the social network keeps a user's picture: with the web service, if no other place is set. Empty without one.</summary>
    public static string GetQuery(string userID, PictureType size)
    {
        var host = SocialHost.Length > 0 ? SocialHost : ProductConfig.ServiceAddress;
        return host.Length > 0 ? $"{host}/{Uri.EscapeDataString(userID)}/picture?type={size}" : "";
    }

    /// <summary>Looks the user's picture up again.</summary>
    public void UpdatePicture()
    {
        if (mUserID == "") return;
        mPictureURL = "";
        if (Utilities.IsLocalPlayerID(mUserID)) Show(UserData.pPicture);
        else if (mUserID is null || mUserID.Contains(BotUUIDPrefix, StringComparison.Ordinal) || !ConnectivityMonitor.pIsInternetAvailable) return;
        else if (Utilities.IsKnownByAvatar(mUserID)) FriendManager.LoadFriendPic(mUserID, OnFriendPicLoaded);
        else PictureURL = GetQuery(mUserID, _FBPictureType);
    }

    /// <summary>None shows the default picture.</summary>
    public void SetTexture(Texture texture)
    {
        if (!this) return;
        shown = texture;
        Prepare();
        Draw(texture ? texture : mDefault);
    }

    /// <summary>Finds the default picture and its place. Called more than once, for screens are filled before they wake.</summary>
    protected abstract void Prepare();

    protected abstract void Draw(Texture texture);

    protected override void OnWake()
    {
        Prepare();
        ConnectivityMonitor.OnInternetStateChange.Add(this, OnInternetStateChanged);
    }

    /// <summary>Who was given a picture before he was seen keeps it.</summary>
    protected override void OnBegin()
    {
        if (shown) SetTexture(shown);
        else UpdatePicture();
    }

    protected override void OnRemoved() => LetGo();

    /// <summary>Who couldn't be looked up without a line can be now.</summary>
    private void OnInternetStateChanged(bool isThere)
    {
        if (isThere && !shown) UpdatePicture();
    }

    private void OnFriendPicLoaded(string id, Texture picture)
    {
        if (id == mUserID) Show(picture);
    }

    private void OnImageLoaded(string address, Texture picture)
    {
        if (!picture) ZVDebug.LogError($"UIProfilePictureBase: Profile Picture, {address} not loaded", priority: Priority.High);
        if (!this || address != mPictureURL)
        {
            if (picture) ResourceManager.Unload(address);
            return;
        }
        Show(picture);
        if (picture) held = address;
    }

    private void Show(Texture picture)
    {
        LetGo();
        SetTexture(picture);
        OnPicLoaded.Raise();
        OnPicLoaded.Clear();
    }

    private void LetGo()
    {
        if (held.Length > 0) ResourceManager.Unload(held);
        held = "";
    }
}
