namespace Ostrelle.Game;

/// <summary>A challenge in a list: whose it is, what it is about, how long it stands, and what the player can do.</summary>
public sealed class UiChallengeItem : BaseBehaviour
{
    /// <summary>Who it is, and what he has done or is to do.</summary>
    public Label _ChallengeText;
    public Label _ExpiryTimeText;

    /// <summary>What the winner gets; the object around it goes with it.</summary>
    public Label _PrizeText;

    /// <summary>Says so where no time stands beside it.</summary>
    public Label _PrizeName;

    /// <summary>Takes the place of text and prize when nothing is left to be played for.</summary>
    public Label _RefundText;

    /// <summary>The stake that comes back; the object around it goes with it.</summary>
    public Label _Refund;
    public UIProfilePicture2D _ProfilePic;

    /// <summary>Leads from the picture to the profile. A host has none.</summary>
    public Button _Profile;
    public TextureWidget _CountryIcon;

    /// <summary>All of a challenge, and the line above the player's own ones.</summary>
    public SceneObject _WidgetDetails;
    public SceneObject _AwaitingResponse;
    public Button _ReplyBtn;
    public Button _ResultBtn;

    /// <summary>Shines on the row whose result waits to be seen.</summary>
    public SceneObject _ResultsBG;
    public Button _NudgeBtn;

    /// <summary>Takes its place until the friend may be called again.</summary>
    public SceneObject _Reminded;
    public Button _OkayBtn;

    private Action<ZVChallengeData> onDeleted;
    private float mElapsedTime;

    public ZVChallengeData pChallengeData { get; private set; }

    /// <param name="challenge">None for the line above the player's own challenges.</param>
    /// <param name="onGone">Hears when the challenge has left the player's list.</param>
    public void Init(ZVChallengeData challenge, Action<ZVChallengeData> onGone)
    {
        (pChallengeData, onDeleted) = (challenge, onGone);
        _WidgetDetails.SetActive(challenge is not null);
        _AwaitingResponse.SetActive(challenge is null);
        // The line is lower than a row: the next one reaches into its place.
        Get<Widget>().TakesTouches = challenge is not null;
        if (challenge is null) return;
        ShowPlayer();
        ShowState();
        HostLessons.ShowReply(_ReplyBtn);
    }

    /// <summary>To answer a challenge, or to see how it has ended.</summary>
    public void OnClickReply()
    {
        var (challenge, onGone) = (pChallengeData, onDeleted);
        UiChallengeResult.ShowUI(challenge, () => onGone?.Invoke(challenge));
    }

    public void OnClickShowProfile() => UiProfile.ShowUi(pChallengeData.Friend);

    public void NudgeFriend()
    {
        ChallengePost.Buzz(pChallengeData);
        ShowState();
    }

    /// <summary>The player has seen that nothing came of it. If his own challenge has run out, he gets back what he has staked.</summary>
    public void DeleteChallenge()
    {
        var (challenge, onGone) = (pChallengeData, onDeleted);
        ChallengePost.Delete(challenge, () =>
        {
            if (challenge.HasExpired()) ChallengeStakes.ReturnBet(challenge);
            onGone?.Invoke(challenge);
        });
    }

    /// <summary>The list takes the row back.</summary>
    public void Reset()
    {
        (pChallengeData, onDeleted) = (null, null);
        _ProfilePic.UserID = "";
        _ProfilePic.SetTexture(null);
    }

    protected override void OnFrame()
    {
        if (pChallengeData?.IsComplete() != false || (mElapsedTime += Clock.Delta) < 1) return;
        ShowState();
    }

    private void ShowPlayer()
    {
        var challenge = pChallengeData;
        _Profile.Enabled = !challenge.IsFromHost;
        if (challenge.IsFromHost) _ProfilePic.SetTexture(HostSystem.GetHostIcon(challenge.ChallengerName));
        else _ProfilePic.UserID = challenge.Friend;
        _CountryIcon.Texture = UserData.GetCountryFlag(challenge.FriendsCountry);
    }

    private void ShowState()
    {
        mElapsedTime = 0;
        var challenge = pChallengeData;
        var isDone = challenge.State == ZVChallengeData.ChallengeState.Completed;
        var isVoid = !isDone && (challenge.IsComplete() || challenge.HasExpired());
        var isOpen = !isDone && !isVoid;
        _ChallengeText.Object.SetActive(!isVoid);
        _PrizeText.Object.Parent.SetActive(!isVoid);
        _RefundText.Object.SetActive(isVoid);
        _Refund.Object.Parent.SetActive(isVoid && challenge.IsOwn);
        _ExpiryTimeText.Object.Parent.SetActive(isOpen);
        _ReplyBtn.Object.SetActive(isOpen && !challenge.IsOwn);
        _NudgeBtn.Object.SetActive(isOpen && challenge.IsOwn && challenge.HasBuzzExpired());
        _Reminded.SetActive(isOpen && challenge.IsOwn && !challenge.HasBuzzExpired());
        _PrizeName.Object.SetActive(isDone);
        _ResultBtn.Object.SetActive(isDone);
        _ResultsBG.SetActive(isDone);
        _OkayBtn.Object.SetActive(isVoid);
        _NudgeBtn.Enabled = true;
        _PrizeText.Text = string.Format(Localization.Get("challenge_bet"), Utilities.GetNumInUSFormat(challenge.RewardAmount));
        _Refund.Text = Utilities.GetNumInUSFormat(challenge.BetAmount);
        if (isVoid) _RefundText.Text = challenge.IsComplete() ? ChallengeTexts.Declined(challenge, withBet: false) : ChallengeTexts.Expired(challenge, withBet: false);
        else _ChallengeText.Text = isDone ? ChallengeTexts.Get("challenge_complete_text", challenge.OpponentName.Stress())
            : challenge.IsOwn ? ChallengeTexts.Get("challenge_awaiting_text", challenge.OpponentName.Stress()) : ChallengeTexts.Get("challenge_text", challenge.ChallengerName.Stress());
        if (isOpen) _ExpiryTimeText.Text = ChallengeTexts.Get("expires_in", TimeUtilities.GetTimerStringShort((long)(challenge.ChallengeExpiryTime - ServerTime.pCurrentTime).TotalSeconds));
    }
}
