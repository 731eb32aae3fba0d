/*
 * Takes the parts of two friends, Ann and Bob, in turn in one process, against a service that each
 * test starts for itself. A challenge is made, sent and awaited in the service's table before the
 * other friend fetches, accepts, completes and returns it; without that wait the next player could
 * ask too early. Some tests make calls fail through Transfer.Script, or stop the service, and
 * expect the lost message to arrive after a later step. Player, cash and script are static state,
 * so the order of the steps decides whose values are read.
 */
using static Ostrelle.Game.ZVChallengeData;

namespace Ostrelle.Game.Tests;

public sealed class ChallengeByPostTests : FriendsFlowTest
{
    /// <summary>
    /// The receiver changes with the state: a Waiting challenge is looked for under Bob, an
    /// Accepted or Completed one under Ann.
    /// </summary>
    private const string Copy = "SELECT id FROM challenges WHERE receiver = $0 AND state = $1";

    /// <summary>
    /// Searched anew at each read, so it turns false once the row is gone, and the waits below rely
    /// on that.
    /// </summary>
    private static UiChallengeItem Row => Scenes.FindFirst<UiChallengeItem>();

    private static UiChallengeResult Result => Scenes.FindFirst<UiChallengeResult>();

    /// <summary>Ann has scored 120 and Bob 150. He looks at the result twice, and is paid once.</summary>
    [Fact]
    public async Task Two_friends_settle_a_challenge_that_each_plays_in_his_time()
    {
        await using var service = await StartServiceAsync();
        Play(service, Ann);
        var sent = MakeChallenge();
        ChallengePost.Send(sent);
        PlayUntilKept(Copy, Bob, (int)ChallengeState.Waiting);
        // Read after sending, so that the comparison at the end covers only what her lost
        // challenge does to her cash.
        var annsCash = UserData.pInstance.SoftCurrency;

        Play(service, Bob);
        var cash = UserData.pInstance.SoftCurrency;
        List<ZVChallengeData> arrived = null;
        ChallengePost.Fetch(challenges => arrived = challenges);
        PlayInRealTimeUntil(() => arrived is not null);
        var played = ChallengeRules.Complete(ChallengePost.Accept(Assert.Single(arrived)), 150);
        // The 7 comes from MakeChallenge and shows that the scenarios survived the way through the
        // service.
        Assert.Equal(7, played.MatchData._Scenarios[0].MatchID);
        ChallengePost.Send(played);
        PlayUntilKept(Copy, Ann, (int)ChallengeState.Completed);
        Look(() => UiChallengeResult.ShowUI(played, null), static () => Result._StageName.Text == "Snowcliff");
        Look(() => UiChallengeResult.ShowUI(played, null));
        // Two looks add 450 once, not 900. The cash was read before Accept, so the sum also shows
        // that no stake of 250 was taken here. Bob's 150 beats 120, which counts as one win
        // against Ann.
        Assert.Equal((cash + 450, "W:1,L:0,D:0"), (UserData.pInstance.SoftCurrency, PWFStats.Load(Ann).ToString()));

        Play(service, Ann);
        GraskFSM.pInstance.ChangeState(States.ChallengeFriends);
        UiPlayWithFriends.ShowUI(UiPlayWithFriends.InboxTab);
        PlayInRealTimeUntil(() => Row && Row.pChallengeData?.ChallengeID == sent.ChallengeID);
        // The faces belong to the wait because the textures may come later than the panel: she
        // lost with 120, so hers is sad and his is joyful.
        Look(Row.OnClickReply, () => (FaceOn(Result._PlayerIcon), FaceOn(Result._OtherPlayerIcon.Get<TextureWidget>())) == ("Sad " + Ann, "Joy " + Bob));
        Assert.Equal((annsCash, "W:0,L:1,D:0"), (UserData.pInstance.SoftCurrency, PWFStats.Load(Bob).ToString()));
        // Holds for an empty list as well, so it is enough that her settled challenge has left the
        // inbox.
        PlayInRealTimeUntil(() => Scenes.FindAll<UiChallengeItem>().TrueForAll(row => row.pChallengeData?.ChallengeID != sent.ChallengeID));
        Assert.Null(PWFModeManager.GetSavedChallenges());
    }

    /// <summary>Ann would be told that he never played, and both would have won.</summary>
    [Fact]
    public async Task A_result_that_finds_no_service_reaches_the_owner_later()
    {
        // Declared outside the block because the result has to outlive the first service.
        ZVChallengeData played;
        await using (var service = await StartServiceAsync())
        {
            Play(service, Ann);
            ChallengePost.Send(MakeChallenge());
            PlayUntilKept(Copy, Bob, (int)ChallengeState.Waiting);
            Play(service, Bob);
            List<ZVChallengeData> arrived = null;
            ChallengePost.Fetch(challenges => arrived = challenges);
            PlayInRealTimeUntil(() => arrived is not null);
            played = ChallengeRules.Complete(ChallengePost.Accept(Assert.Single(arrived)), 150);
            // The acceptance must be kept before the service stops, so that only the result is
            // still to be delivered.
            PlayUntilKept(Copy, Ann, (int)ChallengeState.Accepted);
        }
        // Nothing is listening now, and the result isn't sent again below: it has to be kept and
        // delivered once Bob plays against the next service.
        ChallengePost.Send(played);
        await using var next = await StartServiceAsync();
        Play(next, Bob);
        PlayUntilKept(Copy, Ann, (int)ChallengeState.Completed);
    }

    /// <summary>Without a line she is a guest, and it was a guest's challenge: it never arrived, or his answer never reached her.</summary>
    [Fact]
    public async Task A_challenge_that_is_played_without_a_line_comes_from_the_players_account()
    {
        await using var service = await StartServiceAsync();
        Play(service, Ann);
        Connect();
        (Transfer.Script, ReachabilityVerifier.ForcedStatus) = (static call => Transfer.IsWeb(call.Address) ? TransferReply.Failure("cut") : null, ReachabilityStatus.Offline);
        StepSeconds(1);
        ChallengePost.Send(MakeChallenge());
        StepSeconds(5);
        (Transfer.Script, ReachabilityVerifier.ForcedStatus) = (null, ReachabilityStatus.NetVerified);
        StepSeconds(0.1f);
        ChallengePost.Fetch(static _ => { });
        // Asks for the sender instead of the state, since a challenge sent under a guest's ID
        // would arrive too but not match the connected account.
        PlayUntilKept("SELECT id FROM challenges WHERE receiver = $0 AND sender = $1", Bob, FacebookManager.pUserID);
    }

    /// <summary>It never reached him, and her stake was gone for a month.</summary>
    [Fact]
    public async Task What_a_guest_could_not_send_comes_from_the_account_that_she_connects()
    {
        await using var service = await StartServiceAsync();
        Play(service, Ann);
        // Only the sending fails; for other addresses the script returns null and so supplies no
        // reply of its own.
        Transfer.Script = static call => call.Address.EndsWith("/sendChallenge") ? TransferReply.Failure("cut") : null;
        ChallengePost.Send(MakeChallenge());
        StepSeconds(1);
        Transfer.Script = null;
        Connect();
        // Connecting must neither drop the unsent challenge nor double it: Single fails on none
        // and on two.
        Assert.Equal(Bob, Assert.Single(SentChallenges.All).Friend);
        ChallengePost.Fetch(static _ => { });
        PlayUntilKept("SELECT id FROM challenges WHERE receiver = $0 AND sender = $1", Bob, FacebookManager.pUserID);
    }

    /// <summary>He could play it again, for a second stake and no prize.</summary>
    [Fact]
    public async Task What_was_played_while_the_service_was_silent_does_not_wait_for_him_again()
    {
        await using var service = await StartServiceAsync();
        Play(service, Ann);
        var sent = MakeChallenge();
        ChallengePost.Send(sent);
        PlayUntilKept(Copy, Bob, (int)ChallengeState.Waiting);
        Play(service, Bob);
        List<ZVChallengeData> arrived = null;
        ChallengePost.Fetch(challenges => arrived = challenges);
        PlayInRealTimeUntil(() => arrived is not null);
        // Set after the fetch, so that Bob holds the challenge, but before Accept, so that neither
        // his acceptance nor his result gets through.
        Transfer.Script = static call => Transfer.IsWeb(call.Address) ? TransferReply.Failure("cut") : null;
        var played = ChallengeRules.Complete(ChallengePost.Accept(Assert.Single(arrived)), 150);
        ChallengePost.Send(played);
        StepSeconds(5);
        Look(() => UiChallengeResult.ShowUI(played, null));
        Transfer.Script = null;
        // Without this reset the wait would end at once on the list from the first fetch.
        arrived = null;
        ChallengePost.Fetch(challenges => arrived = challenges);
        PlayInRealTimeUntil(() => arrived is not null);
        // The service may still list the challenge as waiting, so FindWaiting has to leave out
        // what he has already played.
        Assert.DoesNotContain(ChallengeRules.FindWaiting(arrived), waiting => waiting.ChallengeID == sent.ChallengeID);
    }

    /// <summary>
    /// The score to beat is 120, so the 150 used above wins. The winner's 450 is what the cash
    /// checks count on.
    /// </summary>
    private static ZVChallengeData MakeChallenge() =>
        ChallengeRules.Make(Bob, "Bob", 120, new() { _Stage = (int)Stage.SnowCliff, _Scenarios = [new() { MatchID = 7 }] }, new() { _BetAmount = 250, _WinnerAmount = 450 });

    /// <summary>
    /// Null until a texture is there, which makes a comparison fail and lets the wait go on.
    /// </summary>
    private static string FaceOn(TextureWidget picture) => picture.Texture ? picture.Texture.Name : null;

    /// <summary>
    /// Without a condition, null != false is true and an interactive panel is enough. It returns
    /// only once the panel is gone, so that the next look can't find the old one.
    /// </summary>
    private void Look(Action open, Func<bool> isComplete = null)
    {
        open();
        PlayInRealTimeUntil(() => Result && Result.isInteractive && isComplete?.Invoke() != false);
        Result.OnClickBack();
        PlayInRealTimeUntil(static () => !Result);
    }
}
