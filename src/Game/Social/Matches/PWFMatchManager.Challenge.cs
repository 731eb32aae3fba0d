using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>A challenge: the player is alone on the pitch, and plays against a score, or for one.</summary>
public sealed partial class PWFMatchManager
{
    /// <summary>The friend has played it already. None if the player is the first.</summary>
    private ZVChallengeData mChallengeData;

    /// <summary>What the player has paid to play alone.</summary>
    private int fee;

    public void Challenge(Arena arena, ZVPlayerInfo inFriend)
    {
        friend = inFriend;
        Enter(arena);
    }

    public void Answer(Arena arena, ZVChallengeData challenge)
    {
        mChallengeData = challenge;
        Enter(arena);
    }

    /// <summary>Both play the same shots. A friend whose game was changed may have sent none that can be played: then the match is called off.</summary>
    protected override void OnJoiningTournament()
    {
        base.OnJoiningTournament();
        if (mChallengeData is not null) mTournamentMatches[0].SetMatchData(mChallengeData.MatchData);
    }

    /// <summary>Who has beaten the friend's score has won.</summary>
    protected override void OnLocalPlayerMatchStarted(KOTournamentStageMatch match)
    {
        base.OnLocalPlayerMatchStarted(match);
        if (mChallengeData is { IsFromHost: true }) HostLessons.EndFreeMatch();
        if (mChallengeData is not null) LocalPlayer.OnShotCompleted.Add(this, (player, _) =>
        {
            if (player.Score > mChallengeData.ChallengerScore) SetStatusEnded();
        });
    }

    protected override string DescribeResult(KOTournamentStageMatch match) => !IsAlone ? base.DescribeResult(match)
        : mChallengeData is null ? "challenge_played"
        : LocalPlayer.Score > mChallengeData.ChallengerScore ? "youWin"
        : LocalPlayer.Score == mChallengeData.ChallengerScore ? "matchDraw" : Lost;

    protected override string ResultScreen => IsAlone ? null : base.ResultScreen;

    protected override void ShowPostMatchUI(KOTournamentStageMatch match)
    {
        if (!IsAlone) base.ShowPostMatchUI(match);
        else if (mChallengeData is null)
        {
            Send(ChallengeRules.Make(friend._UUID, friend.Name, LocalPlayer.Score, match.GetGeneratedMatchData(), mArena));
            ReportPair("offline", friend._UUID);
        }
        else
        {
            var completed = ChallengeRules.Complete(mChallengeData, LocalPlayer.Score);
            ChallengePost.Send(completed);
            UiChallengeResult.ShowUI(completed, OnContinueClicked);
            ReportMatch();
        }
    }

    private static void OnContinueClicked()
    {
        PWFModeManager.pInstance.End();
        UiPlayWithFriends.ShowUI(UiPlayWithFriends.InboxTab);
    }

    private void Enter(Arena arena)
    {
        mArena = arena.Clone();
        // Even if it comes to nothing: with the player's stake his friend gets his own one back.
        PlayAlone();
        if (!ZVMultiplayerManager.pIsConnected)
        {
            GiveUp("match_unreachable");
            return;
        }
        UiLoadingCursor.Show(true, this);
        CreatePrivateTournament(mArena, UserData.GetPlayerID() + Guid.NewGuid(), []);
    }

    /// <summary>The match knows the same record, and begins as soon as there is no seat left.</summary>
    private void PlayAlone()
    {
        (mArena._PlayersPerMatch, mArena._PlayersCount, mArena._PreMatchDuration) = (1, 1, 0);
        ShowRival();
        if (mChallengeData is { IsFromHost: true } && HostLessons.HasFreeMatch)
        {
            mChallengeData.BetAmount = 0;
            return;
        }
        if (UserData.pInstance.SubtractCurrency(Money.Cash, mArena._BetAmount)) fee = mArena._BetAmount;
    }

    /// <summary>The friend gets his stake back, too: he would win against somebody who couldn't play.</summary>
    private void ReturnFee()
    {
        if (fee == 0) return;
        UserData.pInstance.AddSoftCurrency(fee);
        fee = 0;
        if (mChallengeData is { IsFromHost: false }) ChallengePost.Send(ChallengeRules.Return(mChallengeData));
    }

    /// <summary>Nothing can be seen but that the match is loading, so nobody waits there for a line that may never be back.</summary>
    private void StopLoadingWithoutLine()
    {
        if (IsAlone && !HasPitch) GiveUp("match_unreachable");
    }

    /// <summary>The friend has a card beside the player's, though he isn't here.</summary>
    private void ShowRival()
    {
        var rival = UiHudOneVsOne.Rival = mChallengeData is { } played
            ? new(played.ChallengerName, played.FriendsCountry, played.ChallengerScore) : new(friend.Name, friend._Country, Score: null);
        if (mChallengeData is { IsFromHost: true }) rival.Picture = HostSystem.GetHostIcon(rival.Name);
        else LoadPicture(mChallengeData?.Friend ?? friend._UUID, picture => rival.Picture = picture);
    }

    /// <summary>Only what the service has confirmed is a challenge. Otherwise the player gets back what he has staked.</summary>
    private static void Send(ZVChallengeData challenge)
    {
        UiLoadingCursor.Show(true);
        WSChallengeSystem.SendChallenge((inEvent, _, _) =>
        {
            if (inEvent is not (WebServiceEvent.COMPLETE or WebServiceEvent.ERROR)) return;
            UiLoadingCursor.Show(false);
            var isSent = inEvent == WebServiceEvent.COMPLETE;
            if (isSent) PWFModeManager.SaveToSentChallenges(challenge);
            else ChallengeStakes.ReturnEarly(challenge);
            GuiManager.Instance.Popup.ShowPanel(new PopupData
            {
                title = Localization.Get(isSent ? "challenge_sent_title" : "challenge_lost_title"),
                message = isSent ? string.Format(Localization.Get("challeng_sent_descr"), challenge.ChallengerScore, challenge.OpponentName) : ChallengeTexts.GetWithBet("challenge_lost", challenge),
                okayText = Localization.Get("continue"), showOk = true, onOkayClicked = OnContinueClicked,
            }, localize: false);
        }, Json.Write(challenge), null);
    }
}
