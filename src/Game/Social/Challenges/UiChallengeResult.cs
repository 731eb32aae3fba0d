namespace Ostrelle.Game;

/// <summary>
/// One challenge, face to face: what the friend has scored and what it is about, to be taken up or declined; or how it has
/// ended, which is settled as soon as it is seen.
/// </summary>
public sealed class UiChallengeResult : GuiPanel
{
    private const string Template = "playwithfriends.gpak/Panel-ChallengeResult";

    public TextureWidget _PlayerIcon;
    public Label _MyName;
    public Label _MyScore;
    public UIProfilePicture2D _OtherPlayerIcon;
    public Label _OtherPlayerName;
    public Label _OtherPlayerScore;

    /// <summary>In the end the two scores stand in one line, and not below each player.</summary>
    public Label _Scores;
    public Label _StageName;

    public TextureWidget _Arena;

    /// <summary>Shines over the arena from both players as long as neither has won.</summary>
    public SceneObject _BothSides;
    public SpriteWidget _Frame;
    public ChallengeLook _Won;
    public ChallengeLook _Lost;
    public ChallengeLook _Even;

    /// <summary>What can be won, and what it costs to play; gone if that is nothing.</summary>
    public Label _Reward;
    public Label _StakeAmount;
    public SceneObject _Stake;

    /// <summary>What has become of the stake.</summary>
    public Label _BetAmount;
    public Label _BetFate;
    public SceneObject _Bet;

    /// <summary>What the player has won.</summary>
    public CountLabelAnimator _RewardCount;
    public Label _Title;
    public Label _ChallengeCompleteGroupResult;
    public Color _LossColor;

    /// <summary>What can be done before the player has played, and after it.</summary>
    public SceneObject _ReplyGroup;
    public SceneObject _ChallengeCompleteGroup;
    public Button _AcceptButton;
    public Button _ChallengeAgainButton;
    public Button _Continue;
    public SceneObject _PlayerWinEffects;
    public SceneObject _OpponentWinEffects;

    /// <summary>What the whole screen looks and sounds like when the player has won, and when he has lost.</summary>
    public SceneObject _Joy;
    public SceneObject _Grief;

    /// <summary>The two players, and their pictures.</summary>
    [Clips("Ends")] public Anim3D _Players;
    [Clips("Wins", "Loses")] public Anim3D _Own;
    [Clips("Wins", "Loses")] public Anim3D _Other;

    /// <summary>Seconds to count the prize.</summary>
    private const float PrizeTime = 1.2f;

    /// <summary>Degrees by which each turns to the other.</summary>
    private const float TurnToOther = 26;

    private ZVChallengeData mChallengeData;
    private Action OnCloseCallback;

    /// <summary>Whether the player has won; null as long as nobody has.</summary>
    private bool? HasWon => mChallengeData.State == ZVChallengeData.ChallengeState.Completed && !mChallengeData.IsDraw ? mChallengeData.HasLocalPlayerWonChallenge() : null;

    /// <summary>What it costs to play. The first match for the host is free.</summary>
    private int Price => mChallengeData.IsFromHost && HostLessons.HasFreeMatch ? 0 : mChallengeData.BetAmount;

    /// <param name="onClosed">The player has seen the end of it, and the challenge has left his list.</param>
    public static void ShowUI(ZVChallengeData challenge, Action onClosed) => GuiManager.Open<UiChallengeResult>(Template, panel => panel.InitUI(challenge, onClosed));

    public void InitUI(ZVChallengeData challenge, Action onClosed)
    {
        (mChallengeData, OnCloseCallback) = (challenge, onClosed);
        ShowPlayers();
        ShowFeelings();
        var stage = (Stage)challenge.MatchData._Stage;
        _StageName.Text = stage.GetArenaName();
        ResourceManager.Show($"views.gpak/{stage}", _Arena);
        _Reward.Text = Utilities.GetNumInUSFormat(challenge.RewardAmount);
        _ReplyGroup.SetActive(!challenge.IsComplete());
        _ChallengeCompleteGroup.SetActive(challenge.IsComplete());
        _ChallengeAgainButton.Object.SetActive(!challenge.IsFromHost);
        _Continue.Object.SetActive(challenge.IsFromHost);
        ShowOutcome();
        ShowBet();
        ChallengeStakes.Settle(challenge);
    }

    /// <summary>Who can't pay is led to the shop.</summary>
    public void OnClickAccept()
    {
        if (!isShown) return;
        Hide(true);
        if (UserData.pInstance.SoftCurrency < Price)
        {
            UiPurchase.SendForMore(Money.Cash, Price);
            return;
        }
        if (mChallengeData.IsFromHost) HostChallengeSystem.CountAnswer();
        // Until he is there the game may end, and a friend who has been told that he plays would have won.
        Departure.To(States.ChallengeFriends, () => PWFModeManager.pInstance.OnAcceptingAsyncChallenge(ChallengePost.Accept(mChallengeData)));
    }

    public void OnClickReject()
    {
        if (!isShown) return;
        ChallengePost.Send(ChallengeRules.Reject(mChallengeData));
        ChallengePost.Delete(mChallengeData, Close);
    }

    /// <summary>What has ended leaves the list with this. The screen goes also while the service is silent.</summary>
    public void OnClickBack()
    {
        if (!isShown) return;
        Hide(true);
        if (mChallengeData.CanDelete()) ChallengePost.Delete(mChallengeData, Close);
    }

    public void OnChallengeAgain()
    {
        if (!isShown) return;
        var friend = mChallengeData.Friend;
        ChallengePost.Delete(mChallengeData, () =>
        {
            Close();
            UiPlayWithFriends.ChallengeOfflineAgain(friend);
        });
    }

    protected override void OnAnimInComplete()
    {
        base.OnAnimInComplete();
        HostLessons.ShowAccept(_AcceptButton);
        if (!mChallengeData.IsComplete()) return;
        _Players.Play("Ends");
        _Own.Play(HasWon is false ? "Loses" : "Wins");
        _Other.Play(HasWon is true ? "Loses" : "Wins");
        if (HasWon is true) _RewardCount.StartCountAnimation(new(mChallengeData.RewardAmount, stringFormat: "+#,0"), PrizeTime);
    }

    private void Close()
    {
        if (this && isShown) Hide(true);
        OnCloseCallback?.Invoke();
        OnCloseCallback = null;
    }

    private void ShowPlayers()
    {
        var challenge = mChallengeData;
        var (mine, others) = challenge.IsOwn ? (challenge.ChallengerScore, challenge.OpponentScore) : (challenge.OpponentScore, challenge.ChallengerScore);
        _MyName.Text = Localization.Get("you");
        _PlayerIcon.Texture = UserData.pPicture;
        _MyScore.Text = "?";
        _OtherPlayerScore.Text = Utilities.GetNumInUSFormat(others);
        _Scores.Text = $"{WriteScore(mine, others)} : {WriteScore(others, mine)}";
        _Scores.Object.SetActive(challenge.State == ZVChallengeData.ChallengeState.Completed);
        _MyScore.Object.SetActive(!challenge.IsComplete());
        _OtherPlayerScore.Object.SetActive(!challenge.IsComplete());
        _OtherPlayerName.Text = challenge.IsOwn ? challenge.OpponentName : challenge.ChallengerName;
        if (challenge.IsFromHost) _OtherPlayerIcon.SetTexture(HostSystem.GetHostIcon(challenge.ChallengerName));
        else _OtherPlayerIcon.UserID = challenge.Friend;
    }

    /// <summary>Only the better one shines.</summary>
    private string WriteScore(long score, long against)
    {
        var text = Utilities.GetNumInUSFormat(score);
        return score < against ? $"[{_Lost._Words.ToString()[1..]}]{text}[-]" : text;
    }

    /// <summary>Who challenges is sure of himself. In the end one of them is glad, the other isn't; a draw neither minds.</summary>
    private void ShowFeelings()
    {
        var (own, other) = HasWon switch
        {
            true => ("Joy", "Sad"),
            false => ("Sad", "Joy"),
            null => ("Smile", mChallengeData.IsComplete() ? "Smile" : "Joy"),
        };
        AvPhotoManager.Portray(UserData.GetPlayerID(), own, picture => _PlayerIcon.Texture = picture, -TurnToOther);
        if (!mChallengeData.IsFromHost) AvPhotoManager.Portray(mChallengeData.Friend, other, _OtherPlayerIcon.SetTexture, TurnToOther);
    }

    /// <summary>Who has won only sees what he gets.</summary>
    private void ShowBet()
    {
        var bet = Utilities.GetNumInUSFormat(mChallengeData.BetAmount);
        _StakeAmount.Text = Utilities.GetNumInUSFormat(Price);
        _Stake.SetActive(Price > 0);
        _Bet.SetActive(mChallengeData.BetAmount > 0 && HasWon is not true);
        var (fate, amount, color) = HasWon is false ? ("challenge_stake_lost", "-" + bet, _LossColor) : ("challenge_stake_back", bet, _Even._Words);
        (_BetFate.Text, _BetAmount.Text, _BetAmount.Color) = (Localization.Get(fate), amount, color);
    }

    private void ShowOutcome()
    {
        var challenge = mChallengeData;
        var (hasWon, hasLost) = (HasWon is true, HasWon is false);
        _PlayerWinEffects.SetActive(hasWon);
        _OpponentWinEffects.SetActive(hasLost);
        _Joy.SetActive(hasWon);
        _Grief.SetActive(hasLost);
        _BothSides.SetActive(HasWon is null);
        var look = hasWon ? _Won : hasLost ? _Lost : _Even;
        (_ChallengeCompleteGroupResult.Color, _Frame.Color, _Arena.Color) = (look._Words, look._Frame, look._Light);
        _MyScore.Color = _Lost._Words;
        _Title.Text = !challenge.IsComplete() ? ChallengeTexts.Get("challenge_text", challenge.ChallengerName)
            : challenge.IsOwn ? ChallengeTexts.Get("challenge_complete_text", challenge.OpponentName) : Localization.Get("you_completed_challenge");
        _ChallengeCompleteGroupResult.Text = challenge.State == ZVChallengeData.ChallengeState.Rejected ? ChallengeTexts.Declined(challenge)
            : Localization.Get(hasWon ? "you_win" : hasLost ? "you_lose" : "matchDraw");
    }
}
