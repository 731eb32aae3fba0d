using System.Globalization;

namespace Ostrelle.Game;

/// <summary>A row that shows one player: a friend, or a stranger who could become one. All but the name may be missing.</summary>
public sealed class UiFriendItem : BaseBehaviour
{
    [Optional] public SpriteWidget _BkgSprite;
    [Optional] public SpriteWidget _OnlineSprite;
    public string _OnlineSpriteName = "OnlineIcon";
    public string _OfflineSpriteName = "OfflineIcon";
    public string _BusySpriteName = "BusyIcon";
    public Color _BkgOnlineColor = new(0, 0, 1);
    public Color _BkgOfflineColor = new(0.5f, 0.5f, 0.5f);
    public Color _BkgBlockedColor = new(0.5f, 0.5f, 0.5f);
    public Label _Name;
    [Optional] public Label _Wins;
    [Optional] public Label _Losses;
    [Optional] public Label _Ties;

    /// <summary>Holds these numbers: to somebody against whom the player has never played they would say nothing.</summary>
    [Optional] public SceneObject _Results;

    /// <summary>What he has reached; the object around it goes with it while the row has other buttons.</summary>
    [Optional] public Label _Medals;
    [Optional] public Label _BuddyCode;

    /// <summary>Holds all that belongs to a player.</summary>
    [Optional] public SceneObject _Container;

    /// <summary>Shown instead when there is none.</summary>
    [Optional] public SceneObject _GapWidget;
    [Optional] public TextureWidget _CountryFlag;
    [Optional] public UIProfilePicture2D _Icon;
    [Optional] public SceneObject _BlockBtn;
    [Optional] public SceneObject _UnblockBtn;
    [Optional] public Button _ChallengeBtn;

    /// <summary>Lies on that button in a quieter colour while he can't play at once.</summary>
    [Optional] public SceneObject _Later;

    /// <summary>Holds the words about where he is. Upright the results have that line.</summary>
    [Optional] public SceneObject _Whereabouts;

    /// <summary>What he is doing, in the place of <see cref="_LastSeen"/> while he is there.</summary>
    [Optional] public Label _Presence;
    [Optional] public Label _LastSeen;

    /// <summary>Marks the row that is chosen in its list.</summary>
    [Optional] public SceneObject _Mark;

    /// <summary>Closes the gap that a hidden line leaves.</summary>
    [Optional] public Table _Table;

    private ZVPlayerInfo mFriendInfo;
    private bool mEditing;

    /// <summary>None for an empty row.</summary>
    public ZVPlayerInfo pFriendInfo => mFriendInfo;

    /// <param name="sentence">The key of the one that it stands in.</param>
    public static string DescribeLastSeen(TimeSpan ago, string sentence = "last_seen") =>
        string.Format(Localization.Get(sentence), TimeUtilities.GetRoughTime((long)ago.TotalSeconds));

    /// <param name="player">None for an empty row.</param>
    public void Init(ZVPlayerInfo player)
    {
        mFriendInfo = player;
        SetActive(_Container, player is not null);
        SetActive(_GapWidget, player is null);
        if (_Icon) _Icon.UserID = player?._UUID ?? "";
        if (player is not null) Refresh();
    }

    /// <summary>Shows what has changed about the player.</summary>
    public void Refresh()
    {
        _Name.Text = mFriendInfo.Name;
        if (_Icon) _Icon.PlayerName = mFriendInfo.Name;
        if (_CountryFlag) _CountryFlag.Texture = UserData.GetCountryFlag(mFriendInfo._Country);
        if (_Medals) _Medals.Text = Localization.Number(mFriendInfo._CurrentMedals);
        if (_BuddyCode) _BuddyCode.Text = mFriendInfo._BuddyCode;
        ShowState();
        ShowResults();
        ShowButtons();
        if (_Table) _Table.Reposition();
    }

    /// <summary>The list takes the row back.</summary>
    public void Reset() => Init(null);

    public void EnableEditMode(bool isEditing)
    {
        mEditing = isEditing;
        if (mFriendInfo is not null) ShowButtons();
    }

    /// <summary>Whatever screen the row stands on leads to the match.</summary>
    public void OnClickChallenge() => Object.SendUpwards("OnChallengeFriends", this, required: true);

    /// <summary>The row itself was pressed, not one of its buttons.</summary>
    public void OnClick()
    {
        if (mFriendInfo is not null) Object.SendUpwards("OnChooseFriend", this);
    }

    public void OnClickBlock() => Block(true);

    public void OnClickUnblock() => Block(false);

    public void OnClickShowProfile()
    {
        if (mFriendInfo is not null) UiProfile.ShowUi(mFriendInfo._UUID);
    }

    private void Block(bool isBlocked)
    {
        UserData.UpdateBlockedList(mFriendInfo._UUID, isBlocked);
        Refresh();
        FriendManager.OnFriendStatusChangedEvent.Raise();
        if (isBlocked) NotificationPanel.ShowUI(string.Format(Localization.Get("blocked"), mFriendInfo.Name));
    }

    private void ShowState()
    {
        var isThere = mFriendInfo._IsOnline || mFriendInfo._IsBusy;
        if (_OnlineSprite)
        {
            // Of strangers the rooms don't tell: one who plays next door would seem to be away.
            _OnlineSprite.Object.SetActive(FriendManager.IsFriendByUUID(mFriendInfo._UUID));
            _OnlineSprite.SpriteName = mFriendInfo._IsBusy ? _BusySpriteName : isThere ? _OnlineSpriteName : _OfflineSpriteName;
        }
        SetActive(_Later, !mFriendInfo._IsOnline || mFriendInfo._IsBusy);
        if (_BkgSprite) _BkgSprite.Color = mFriendInfo.pIsBlocked ? _BkgBlockedColor : isThere ? _BkgOnlineColor : _BkgOfflineColor;
        if (_Presence)
        {
            _Presence.Object.SetActive(isThere);
            _Presence.Text = Localization.Get(mFriendInfo._IsBusy ? "friend_busy" : "friend_here");
        }
        if (!_LastSeen) return;
        // Nobody knows since when somebody has been away who has no time.
        _LastSeen.Object.SetActive(!isThere && mFriendInfo._LastCheckinTime != default);
        var ago = ServerTime.pCurrentTime - mFriendInfo._LastCheckinTime;
        if (_LastSeen.Object.ActiveSelf) _LastSeen.Text = ago.TotalMinutes < 1 ? Localization.Get("last_seen_now") : DescribeLastSeen(ago);
    }

    private void ShowResults()
    {
        if (!_Wins && !_Losses && !_Ties) return;
        var results = PWFStats.Load(mFriendInfo._UUID);
        Write(_Wins, results.Wins);
        Write(_Losses, results.Losses);
        Write(_Ties, results.Draws);
        var hasPlayed = results.TotalMatchesPlayed > 0;
        SetActive(_Results, hasPlayed);
        SetActive(_Whereabouts, !hasPlayed || Screen.IsWide);
    }

    private void ShowButtons()
    {
        var isBlocked = mFriendInfo.pIsBlocked;
        SetActive(_BlockBtn, mEditing && !isBlocked);
        SetActive(_UnblockBtn, isBlocked);
        if (_Medals) _Medals.Object.Parent.SetActive(!_BlockBtn || !(mEditing || isBlocked));
        if (_ChallengeBtn) _ChallengeBtn.Object.SetActive(!mEditing && !isBlocked);
    }

    private static void Write(Label label, int number)
    {
        if (label) label.Text = number.ToString(CultureInfo.InvariantCulture);
    }

    private static void SetActive(SceneObject part, bool active)
    {
        if (part) part.SetActive(active);
    }
}
