namespace Ostrelle.Game;

/// <summary>One player's profile: the player's own, another's or a bot's.</summary>
public sealed partial class UiProfile : GuiPanel
{
    private const string mAssetPath = "profile.gpak/panel - profile";

    /// <summary>The player's name.</summary>
    public Label _GameID;
    public Label _ProfileTitle;
    public Label _BuddyCode;
    public Label _Cash;

    /// <summary>Around it; gone for who has won nothing yet.</summary>
    public SceneObject _Winnings;
    public Label _PlayerMedals;
    public TextureWidget _Nationality;
    public UIProfilePicture2D _AvPicture;

    /// <summary>His figures have all the room that the buttons below them leave.</summary>
    public WidgetTransform _Figures;

    /// <summary>What stands on their cards: larger where those are higher.</summary>
    public Transform[] _CardContents = [];

    /// <summary>What only the player himself can do.</summary>
    public SceneObject _PlayerOnlyGroup;

    /// <summary>What he can do with others.</summary>
    public SceneObject _OpponetOnlyGroup;

    private static UiProfile mInstance;

    private UserData mPlayer;

    /// <summary>Given with a bot, who has neither a record nor a picture elsewhere.</summary>
    private KOBotProfileStats? mBotProfileStats;
    private Texture mBotProfileImage;

    private bool IsOwn => Utilities.IsLocalPlayerID(GetPlayerID());

    /// <summary>Opens the profile of the player with this id.</summary>
    public static void ShowUi(string uuid)
    {
        if (uuid == UserData.pInstance.UUID) Open(UserData.pInstance);
        else WSBuddySystem.GetUserData(GuiManager.AwaitReply(reply => OnUserDataLoaded(reply, uuid), "webservice_failed"), uuid, null);
    }

    public static void ShowUiForBot(Texture botImage, UserData botUserdata, KOBotProfileStats profileStats) => Open(botUserdata, botImage, profileStats);

    public static void HideUi(bool animate = true)
    {
        if (mInstance) mInstance.Hide(animate);
    }

    public void OnClose() => Hide(true);

    protected override void OnWake()
    {
        base.OnWake();
        mInstance = this;
    }

    protected override void OnBegin()
    {
        base.OnBegin();
        UserData.AddListener(OnUserDataUpdated);
        // The account's name may come later than the account.
        FacebookManager.OnGetUserData.Add(this, _ => _GameID.Text = GetPlayerName());
    }

    protected override void OnShown()
    {
        base.OnShown();
        mPlayer ??= PlayerIOManager.UserData;
        _ProfileTitle.Text = Localization.Get(IsOwn ? "my_profile" : "player_profile_2");
        _PlayerOnlyGroup.SetActive(IsOwn);
        _OpponetOnlyGroup.SetActive(!IsOwn);
        _Figures.SizeRule = WidgetSize.Fill with { Height = Extent.Fill with { Units = IsOwn ? -268 : -140 } };
        foreach (var content in _CardContents) content.LocalScale = new Vector3(IsOwn ? 1 : 1.22f);
        ShowWays();
        ShowPlayerStats();
        if (mBotProfileStats is null) TakeLargePicture(GetPlayerID());
    }

    protected override void OnRemoved()
    {
        base.OnRemoved();
        UserData.RemoveListener(OnUserDataUpdated);
    }

    private static void Open(UserData player, Texture picture = null, KOBotProfileStats? stats = null) => GuiManager.Open<UiProfile>(
        mAssetPath, screen =>
        {
            (screen.mPlayer, screen.mBotProfileImage, screen.mBotProfileStats) = (player, picture, stats);
            // Who looks at somebody else's profile from here stays on the screen.
            if (screen.isShown) screen.OnShown();
        },
        name: "UiProfile", onFailed: static () => ZVDebug.LogError("Profile Panel failed to load"));

    private static void OnUserDataLoaded(string data, string id)
    {
        if (Utilities.Equals(data, "false")) return;
        if (UserData.Read(data) is { } player)
        {
            if (Utilities.IsGuestUser(id)) player.UUID = id;
            else player.FBID = id;
            Open(player);
        }
        else GuiManager.Instance.Popup.ShowPanel("webservice_failed", showCancel: false);
    }

    /// <summary>A player has two ids: his account's on the social network counts, if he has one.</summary>
    private string GetPlayerID()
    {
        if (mPlayer.UUID == UserData.pInstance.UUID) return FacebookManager.pUserID ?? mPlayer.UUID;
        return string.IsNullOrEmpty(mPlayer.FBID) ? mPlayer.UUID : mPlayer.FBID;
    }

    private string GetPlayerName() =>
        mBotProfileStats is not null || !Utilities.IsGuestUser(GetPlayerID()) ? mPlayer.PlayerName : "Guest-" + mPlayer.BuddyCode;

    private void ShowPlayerStats()
    {
        _GameID.Text = GetPlayerName();
        _Nationality.Texture = UserData.FindCountryFlag(mPlayer.Country);
        _Nationality.Object.Parent.SetActive(_Nationality.Texture);
        _BuddyCode.Text = string.Format(Localization.Get("buddy_code"), mPlayer.BuddyCode);
        // A guest is called by his code.
        _BuddyCode.Object.SetActive(!_GameID.Text.EndsWith(mPlayer.BuddyCode, StringComparison.Ordinal));
        ShowAccount();
        OnUserDataUpdated(UserData.pInstance);
        _OverAll.Value = true;
        OnTabChanege();
    }

    private void OnUserDataUpdated(UserData own)
    {
        if (mPlayer is null) return;
        _Cash.Text = Utilities.GetNumInUSFormat(mPlayer.GetTotalCashWinnings);
        _Winnings.SetActive(mPlayer.GetTotalCashWinnings > 0);
        _PlayerMedals.Text = Localization.Number(mPlayer.CurrentMedals);
        ShowPicture();
    }

    /// <summary>Somebody else may be looked at by now.</summary>
    private void TakeLargePicture(string id) => AvPhotoManager.Portray(id, IsOwn ? "Smile" : "Joy", picture =>
    {
        if (this && GetPlayerID() == id) _AvPicture.SetTexture(picture);
    });

    private void ShowPicture()
    {
        _AvPicture.UserID = GetPlayerID();
        if (mBotProfileStats is not null) _AvPicture.SetTexture(mBotProfileImage);
    }
}
