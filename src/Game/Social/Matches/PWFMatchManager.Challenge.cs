using System.Collections;
using Arena = Ostrelle.Game.ZVMatchArenaSettings.ZVMatchAreana;

namespace Ostrelle.Game;

/// <summary>A challenge: the player is alone on the pitch, and plays against a score, or for one.</summary>
public sealed partial class PWFMatchManager
{
    /// <summary>The friend has played it already. None if the player is the first.</summary>
    private ZVChallengeData mChallengeData;

    /// <summary>What the player has paid to play alone, until he has played. The first match for the host is free.</summary>
    private StakeInDoubt challengeStake;

    /// <summary>What has become of the challenge that he has sent; none as long as it is on its way.</summary>
    private PopupData newsOfSent;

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
        if (challengeStake is not null)
        {
            challengeStake.IsSearching = false;
            UserData.Save();
        }
        if (mChallengeData is { IsFromHost: true }) HostLessons.EndFreeMatch();
        if (mChallengeData is not null) LocalPlayer.OnShotCompleted.Add(this, (player, _) =>
        {
            if (player.Score > mChallengeData.ChallengerScore) SetStatusEnded();
        });
    }

    protected override string DescribeResult(KOTournamentStageMatch match) => !IsAlone ? base.DescribeResult(match)
        : mChallengeData is null ? "challenge_played"
        : mChallengeData.HasLocalPlayerWonChallenge() ? "youWin"
        : mChallengeData.IsDraw ? "matchDraw" : Lost;

    protected override string ResultScreen => IsAlone ? null : base.ResultScreen;

    protected override void ShowPostMatchUI(KOTournamentStageMatch match)
    {
        if (!IsAlone) base.ShowPostMatchUI(match);
        else if (mChallengeData is null)
        {
            StartRoutine(TellWhetherItArrived());
            ReportPair("offline", friend._UUID);
        }
        else
        {
            UiChallengeResult.ShowUI(mChallengeData, OnContinueClicked);
            ReportMatch();
        }
    }

    /// <summary>It counts from the final whistle on: who closes his window while the result is shown has played.</summary>
    private void KeepResult(KOTournamentStageMatch match)
    {
        if (mChallengeData is null)
        {
            var challenge = ChallengeRules.Make(friend._UUID, friend.Name, OwnPoints, match.GetGeneratedMatchData(), mArena);
            ChallengePost.Send(challenge, hasArrived =>
            {
                if (this) newsOfSent = Describe(challenge, hasArrived);
                else ChallengePost.TellIfUnsent(hasArrived);
            });
        }
        else
        {
            mChallengeData = ChallengeRules.Complete(mChallengeData, OwnPoints);
            ChallengePost.Send(mChallengeData);
            ChallengeStakes.Settle(mChallengeData);
        }
        EndChallenge(isCalledOff: false);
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
        UiLoadingCursor.Show(true, this);
        CreatePrivateTournament(mArena, UserData.GetPlayerID() + Guid.NewGuid(), []);
    }

    /// <summary>The match knows the same record, and begins as soon as there is no seat left.</summary>
    private void PlayAlone()
    {
        (mArena._PlayersPerMatch, mArena._PlayersCount, mArena._PreMatchDuration) = (1, 1, 0);
        ShowRival();
        StartRoutine(AwaitPitch());
        if (mChallengeData is { IsFromHost: true } && HostLessons.HasFreeMatch)
        {
            mChallengeData.BetAmount = 0;
            return;
        }
        MatchStake.MakeRoom();
        challengeStake = new()
        {
            IsChallenge = true, IsSearching = true, Cash = UserData.pInstance.SubtractCurrency(Money.Cash, mArena._BetAmount) ? mArena._BetAmount : 0,
            Challenge = mChallengeData is { IsFromHost: false } ? Json.Write(mChallengeData) : "",
            // Older games give back a winning streak and a match that was counted, too. Here nothing of that was taken.
            Game = GameType.WithFriends, Arena = (int)Stage.FTUE, Streak = UserData.pInstance.PWFWinStreak,
        };
        MatchStake.Remember(challengeStake);
    }

    /// <summary>Until then nothing can be seen but that the match is loading, so nobody waits there for a line that may never be back.</summary>
    private IEnumerator AwaitPitch()
    {
        do yield return null;
        while (!HasPitch && !UIPlayerConnectivityIssue.IsLineDown);
        if (!HasPitch) GiveUp("match_unreachable");
    }

    /// <summary>Until the kick-off it comes back. Who leaves later has lost.</summary>
    private void EndChallenge(bool isCalledOff)
    {
        if (challengeStake is null) return;
        if (isCalledOff || challengeStake.IsSearching) MatchStake.GiveBack(challengeStake);
        else
        {
            MatchStake.Forget(challengeStake);
            UserData.Save();
        }
        challengeStake = null;
    }

    /// <summary>The friend has a card beside the player's, though he isn't here.</summary>
    private void ShowRival()
    {
        var rival = UiHudOneVsOne.Rival = mChallengeData is { } played
            ? new(played.ChallengerName, played.FriendsCountry, played.ChallengerScore) : new(friend.Name, friend._Country, Score: null);
        if (mChallengeData is { IsFromHost: true }) rival.Picture = HostSystem.GetHostIcon(rival.Name);
        else LoadPicture(mChallengeData?.Friend ?? friend._UUID, picture => rival.Picture = picture);
    }

    /// <summary>Who doesn't want to wait for it goes on.</summary>
    private IEnumerator TellWhetherItArrived()
    {
        var isPatient = true;
        GuiManager.Instance.OnPlayedOn.AddForNext(() => isPatient = false);
        UiLoadingCursor.Show(true, this);
        // The ribbon with its way out lies behind that, so the sign offers one.
        GuiManager.AllowNoInternetPopUp(true);
        while (isPatient && newsOfSent is null) yield return null;
        UiLoadingCursor.Show(false, this);
        if (newsOfSent is null) OnContinueClicked();
        else GuiManager.Instance.Popup.ShowPanel(newsOfSent, localize: false);
    }

    /// <param name="hasArrived">Null if there was no answer.</param>
    private static PopupData Describe(ZVChallengeData challenge, bool? hasArrived)
    {
        var (title, message) = hasArrived switch
        {
            true => ("challenge_sent_title", string.Format(Localization.Get("challeng_sent_descr"), challenge.ChallengerScore, challenge.OpponentName)),
            false => ("challenge_lost_title", ChallengeTexts.GetWithBet("challenge_lost", challenge)),
            null => ("no_internet", string.Format(Localization.Get("challenge_waits"), challenge.OpponentName)),
        };
        return new() { title = Localization.Get(title), message = message, okayText = Localization.Get("continue"), showOk = true, onOkayClicked = OnContinueClicked };
    }
}
