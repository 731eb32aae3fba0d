/*
 * Follows challenges between two players through their whole life: making, sending as JSON,
 * reading, accepting or declining, and settling the stakes. ChallengeRules turns one challenge
 * into the next state, ChallengeStakes moves the money, and SentChallenges remembers what still
 * waits for an answer. The constructor sets a fixed noon and a balance of 100 for Ann, and the
 * expected sums count from there. FromAnn and FromBob make a challenge from either side, and Fetch
 * plays the service's reply through the real request path.
 */
using static Ostrelle.Game.ZVChallengeData;

namespace Ostrelle.Game.Tests;

/// <summary>Bob has challenged the player, Ann, or she has challenged him.</summary>
public sealed class ChallengeTests : GameTest
{
    private const string Bob = "bob";

    /// <summary>
    /// Making or accepting a challenge takes nothing from the balance in these tests, so from 100 a
    /// win gives 190, a draw 150 and a loss leaves 100.
    /// </summary>
    private static readonly ZVMatchArenaSettings.ZVMatchAreana arena = new() { _BetAmount = 50, _WinnerAmount = 90 };

    private readonly SetClock clock = new();
    private readonly UserData ann;

    public ChallengeTests()
    {
        Clock.Device = clock;
        clock.Now = new DateTimeOffset(2030, 6, 1, 12, 0, 0, TimeSpan.Zero);
        // Read only after the device clock has been replaced, so that server time starts at the
        // same noon.
        ServerTime.mStartTime = Clock.UtcNow;
        // No test passes this user on, yet Ann's name and country turn up in the challenges:
        // creating it is enough to make it the current one.
        ann = new UserData { PlayerName = "Ann", Country = "IN", SoftCurrency = 100, BlockedUsers = ["troll"] };
        Utilities.GetUniqueID();
    }

    [Fact]
    public void A_challenge_travels_in_the_form_that_every_game_reads()
    {
        var sent = ChallengeRules.Make(Bob, "Bob", 340, new() { _Stage = 2, _Scenarios = [new() { MatchID = 7, ScenarioID = 1 }] }, arena);
        // The text is compared whole, so the order of the members and the form of the dates count
        // as well; its line breaks are taken out first. ExpiryTime is in minutes: 1440 make one
        // day, hence the end at noon on 2 June.
        Assert.Equal(
            $$"""
            {"ChallengerName":"Ann","OpponentName":"Bob","ChallengeOwnerCountry":"IN","ChallengerScore":340,"OpponentScore":0,"BetAmount":50,"RewardAmount":90,
            "MatchData":{"_Stage":2,"_Scenarios":[{"MatchID":7,"ScenarioID":1}]},"ExpiryTime":1440,"Receivers":["bob"],
            "ChallengeOwnerUUID":"{{Device.Id}}","Challenger":"{{Device.Id}}","ChallengeID":"{{Guid.Parse(sent.ChallengeID)}}",
            "ChallengeExpiryTime":"2030-06-02T12:00:00Z","ChallengeCompletionTime":"0001-01-01T00:00:00","State":"Waiting","BuzzExpireTime":"2030-06-03T12:00:00Z"}
            """.ReplaceLineEndings(""),
            Json.Write(sent));
    }

    /// <summary>Minutes from now: the challenge's end, and by when he who has accepted has to have played.</summary>
    [Theory]
    [InlineData(ChallengeState.Waiting, 10, 0, Bob, "listed and waiting")]
    [InlineData(ChallengeState.Waiting, -1, 0, Bob, "")]
    [InlineData(ChallengeState.Waiting, 10, 0, "troll", "")]
    [InlineData(ChallengeState.Completed, 10, 0, Bob, "listed")]
    [InlineData(ChallengeState.Completed, -1, 0, Bob, "")]
    [InlineData(ChallengeState.Rejected, 10, 0, Bob, "listed")]
    [InlineData(ChallengeState.Accepted, 10, 1, Bob, "")]
    [InlineData(ChallengeState.Accepted, -10, -1, Bob, "listed as lost by the friend")]
    [InlineData(ChallengeState.Accepted, 10, -1, "troll", "")]
    public void The_player_sees_what_is_worth_a_look(ChallengeState state, int end, int deadline, string sender, string expected)
    {
        var challenge = FromBob();
        (challenge.State, challenge.Challenger, challenge.OpponentScore) = (state, sender, 70);
        (challenge.ChallengeExpiryTime, challenge.ChallengeCompletionTime) = (In(end), In(deadline));
        // Has to run before FindReceived, which may change the state of the challenge. Only one
        // that is in state Waiting, has time left and comes from a sender who isn't blocked counts
        // here.
        var isWaiting = ChallengeRules.FindWaiting([challenge]).Count > 0;
        // An accepted challenge whose deadline has passed is turned into a completed one with the
        // friend's score at 0 instead of 70; the assertion reads that from the same object. Before
        // the deadline it isn't listed.
        var isListed = ChallengeRules.FindReceived([challenge]).Count > 0;
        Assert.Equal(expected, (isListed ? "listed" : "") + (isWaiting ? " and waiting" : "")
            + (isListed && (challenge.State, challenge.OpponentScore) == (ChallengeState.Completed, 0) ? " as lost by the friend" : ""));
    }

    /// <summary>
    /// Replies that aren't a list may give null or an empty list, and both count as nothing. In the
    /// lists each entry lacks something: a receiver, its match data, or a reward that isn't
    /// negative.
    /// </summary>
    [Theory]
    [InlineData("")]
    [InlineData("true")]
    [InlineData("null")]
    [InlineData("[{")]
    [InlineData("""[null,{"ChallengeID":"1","Challenger":"bob","Receivers":[],"MatchData":{}},{"ChallengeID":"2","Challenger":"bob","Receivers":["ann"],"MatchData":null}]""")]
    [InlineData("""[{"ChallengeID":"3","Challenger":"bob","Receivers":["ann"],"MatchData":{},"RewardAmount":-5}]""")]
    public void What_cant_be_played_or_settled_is_left_out(string reply) => Assert.Empty(ChallengeRules.Read(reply) ?? []);

    [Fact]
    public void A_challenge_that_cant_be_read_hides_no_other()
    {
        var sound = FromBob();
        // The first entry has a number where match data belong, the second a state that can't be
        // read. Each may only take itself out, so the third remains.
        Assert.Equal(sound.ChallengeID, Assert.Single(ChallengeRules.Read($$"""[{"ChallengeID":"1","MatchData":5},{"State":"Won"},{{Json.Write(sound)}}]""")).ChallengeID);
    }

    /// <summary>A prize used to turn a balance round.</summary>
    [Fact]
    public void A_balance_stops_at_its_maximum()
    {
        // Ann's 100 against 0 makes her the winner, and a prize of int.MaxValue on top of her 100
        // can't fit into an int.
        var challenge = ChallengeRules.Complete(FromAnn(), 0);
        (challenge.Challenger, challenge.Receivers, challenge.RewardAmount) = (Bob, [Device.Id], int.MaxValue);
        ChallengeStakes.Settle(challenge);
        Assert.Equal((int.MaxValue, int.MaxValue), (ann.SoftCurrency, ann.GetTotalCashWinnings));
    }

    /// <summary>Whoever looks at a result twice, or gets another one for the same challenge, is paid once.</summary>
    [Theory]
    [InlineData(true, 100, 70, "190 W:1,L:0,D:0 streak 3")]
    [InlineData(true, 70, 70, "150 W:0,L:0,D:1 streak 2")]
    [InlineData(true, 60, 70, "100 W:0,L:1,D:0 streak 0")]
    [InlineData(false, 60, 70, "190 W:1,L:0,D:0 streak 3")]
    [InlineData(false, 100, 70, "100 W:0,L:1,D:0 streak 0")]
    public void A_result_is_settled_once(bool isOwn, int ownersScore, int friendsScore, string expected)
    {
        // Starting at 2 tells the outcomes apart: a win makes 3, a draw leaves 2 and a loss makes
        // 0.
        ann.PWFWinStreak = 2;
        // In her own challenge Ann has ownersScore, in Bob's she is the friend with 70. So 60 to
        // 70 is a loss in the one and a win in the other.
        var challenge = isOwn ? FromAnn() : ChallengeRules.Accept(FromBob());
        challenge.ChallengerScore = ownersScore;
        challenge = ChallengeRules.Complete(challenge, friendsScore);
        // Complete has run on Ann's device and names her as the sender; the sides are turned round
        // so that it reads as Bob's answer.
        if (isOwn) (challenge.Challenger, challenge.Receivers) = (Bob, [Device.Id]);
        Assert.True(ChallengeStakes.Settle(challenge));
        (challenge.ChallengerScore, challenge.OpponentScore) = (500, 500);
        // The scores now say draw, but the id is the same, so no further money, record or streak
        // may follow.
        Assert.False(ChallengeStakes.Settle(challenge));
        Assert.Equal(expected, $"{ann.SoftCurrency} {PWFStats.Load(Bob)} streak {ann.PWFWinStreak}");
        // Mode 2 is the _Stage that FromAnn puts into the match data.
        Assert.Equal(1, ann.GetTierInfoForMode(2, GameType.WithFriends).TotalMatches);
    }

    /// <summary>He has declined, or never answered: the bet returns, whichever of the two is seen first.</summary>
    [Fact]
    public void A_bet_that_nobody_has_played_for_returns_once()
    {
        var (sent, received) = (FromAnn(), FromBob());
        var declined = ChallengeRules.Reject(sent);
        Assert.True(ChallengeStakes.Settle(declined));
        // The id has been settled through the declined copy, so the challenge as first sent gives
        // nothing more.
        Assert.False(ChallengeStakes.ReturnBet(sent));
        // This one is Bob's, so there is no stake of Ann's to return.
        Assert.False(ChallengeStakes.ReturnBet(received));
        Assert.Equal(150, ann.SoftCurrency);
    }

    /// <summary>The service had taken the challenge, but its answer got lost: the owner was told that he has his stake back.</summary>
    [Theory]
    [InlineData(100, 190)]
    [InlineData(70, 150)]
    [InlineData(60, 100)]
    public void A_stake_that_came_back_too_early_is_played_for_all_the_same(int ownersScore, int expected)
    {
        var sent = FromAnn();
        sent.ChallengerScore = ownersScore;
        // Gives the 50 back at once, and the later result has to allow for it: a win adds only 40
        // to the 150, a draw adds nothing and a loss takes the 50 away again. The totals equal
        // those of a stake that never came back.
        ChallengeStakes.ReturnEarly(sent);
        Assert.Equal(150, ann.SoftCurrency);
        var answer = ChallengeRules.Complete(sent, 70);
        (answer.Challenger, answer.Receivers) = (Bob, [Device.Id]);
        Assert.True(ChallengeStakes.Settle(answer));
        Assert.Equal(expected, ann.SoftCurrency);
    }

    [Fact]
    public void The_device_remembers_a_challenge_until_it_is_answered()
    {
        var (first, second) = (FromAnn(), FromAnn());
        PWFModeManager.SaveToSentChallenges(first);
        PWFModeManager.SaveToSentChallenges(second);
        // A new challenge from Bob has an id of its own and answers neither of the two.
        SentChallenges.RemoveAnswered([FromBob()]);
        Assert.Equal(2, SentChallenges.All.Count);
        SentChallenges.RemoveAnswered([ChallengeRules.Reject(first)]);
        Assert.Equal(second.ChallengeID, Assert.Single(SentChallenges.All).ChallengeID);
        SentChallenges.RemoveAnswered([ChallengeRules.Reject(second)]);
        Assert.Empty(SentChallenges.All);
        // The last answer removes the whole entry from the preferences instead of leaving an empty
        // list.
        Assert.False(Preferences.Has("SentChallenges"));
    }

    /// <summary>Hundreds of them used to lie in the preferences, and were written with each save.</summary>
    [Theory]
    [InlineData("[]", 32, "150 cash, 0 kept")]
    [InlineData("[]", 30, "100 cash, 1 kept")]
    [InlineData("[RESULT]", 32, "100 cash, 1 kept")]
    [InlineData("true", 32, "100 cash, 1 kept")]
    [InlineData("<html>", 32, "100 cash, 1 kept")]
    public void What_nobody_can_answer_any_more_is_settled_once_the_service_knows_no_result(string reply, int days, string expected)
    {
        var sent = FromAnn();
        PWFModeManager.SaveToSentChallenges(sent);
        // After 30 days an answer may still come and the challenge is kept; after 32 the stake
        // returns, but only if the reply is a proper list without a result for it. A reply of true
        // or a web page proves nothing, so the challenge stays.
        clock.Now = clock.Now.AddDays(days);
        // Fetched twice, so that a stake paid back with each fetch would show in the sum.
        for (var i = 0; i < 2; i++) Fetch(reply.Replace("RESULT", Json.Write(Answer(ChallengeRules.Complete(sent, 70))), StringComparison.Ordinal));
        Assert.Equal(expected, $"{ann.SoftCurrency} cash, {PWFModeManager.GetSavedChallenges()?.Count ?? 0} kept");
        ChallengeStakes.ReturnBet(sent);
        // The same sum in all cases: a challenge still kept gets its 50 from the call above, one
        // already paid back gets nothing more.
        Assert.Equal(150, ann.SoftCurrency);
    }

    /// <summary>The service keeps the answer for a month, and the owner may not look at his list for longer.</summary>
    [Fact]
    public void The_stake_of_a_declined_challenge_returns_also_if_nobody_looks()
    {
        // Nothing settles or lists the challenge here, so the 50 can only come from the fetch
        // itself.
        Fetch($"[{Json.Write(Answer(ChallengeRules.Reject(FromAnn())))}]");
        Assert.Equal(150, ann.SoftCurrency);
    }

    [Fact]
    public void No_more_than_five_challenges_wait_for_a_friend()
    {
        var sent = Enumerable.Range(0, 5).Select(_ => FromAnn()).ToList();
        foreach (var challenge in sent)
        {
            Assert.True(SentChallenges.HasRoomFor(Bob));
            PWFModeManager.SaveToSentChallenges(challenge);
        }
        Assert.False(SentChallenges.HasRoomFor(Bob));
        // The limit is counted for each friend, so five for Bob leave room for someone else.
        Assert.True(SentChallenges.HasRoomFor("cleo"));
        SentChallenges.RemoveAnswered([ChallengeRules.Complete(sent[0], 70)]);
        Assert.True(SentChallenges.HasRoomFor(Bob));
    }

    [Fact]
    public void A_friend_is_reminded_now_and_then()
    {
        GameDataConfig.Use("BuzzResetTimer:30,60");
        var challenge = FromAnn();
        PWFModeManager.SaveToSentChallenges(challenge);
        clock.Now = clock.Now.AddMinutes(30);
        // Exactly 30 minutes is still too early, and one second more is enough.
        Assert.False(challenge.HasBuzzExpired());
        clock.Now = clock.Now.AddSeconds(1);
        Assert.True(challenge.HasBuzzExpired());
        SentChallenges.NoteReminder(challenge);
        // The second reminder takes the second number, 60 minutes from the present moment. Both
        // the object at hand and the saved copy must have it, or the wait would be lost on the
        // next load.
        Assert.Equal((In(60), In(60)), (challenge.BuzzExpireTime, PWFModeManager.GetSavedChallenges()[0].BuzzExpireTime));
    }

    /// <summary>The answer goes back to whoever has sent the challenge; all that both know stays.</summary>
    [Fact]
    public void An_answer_goes_back_under_the_same_id()
    {
        var challenge = FromBob();
        var answer = ChallengeRules.Accept(challenge);
        // The sender and receiver change places while the owner stays Bob. 43200 minutes are 30
        // days, the time an answer is kept.
        Assert.Equal((challenge.ChallengeID, Bob, Device.Id, 43200L, Bob), (answer.ChallengeID, answer.Receivers[0], answer.Challenger, answer.ExpiryTime, answer.ChallengeOwnerUUID));
        // Accepting gives five minutes to play. The last value shows that Accept works on a copy
        // and leaves the received challenge waiting.
        Assert.Equal((ChallengeState.Accepted, In(5), ChallengeState.Waiting), (answer.State, answer.ChallengeCompletionTime, challenge.State));
    }

    /// <summary>
    /// A value that isn't a number counts as 0 and the rest is still read; an unknown key is passed
    /// over. A part without a colon spoils the whole record, so even its W:2 is lost.
    /// </summary>
    [Theory]
    [InlineData("W:2,L:x,D:1", "W:2,L:0,D:1")]
    [InlineData("W:2,T:5", "W:2,L:0,D:0")]
    [InlineData("W:2,L", "W:0,L:0,D:0")]
    public void A_damaged_record_against_a_friend_is_read_as_far_as_it_goes(string stored, string expected)
    {
        UserData.AddData("Stats-bob", stored);
        Assert.Equal(expected, PWFStats.Load(Bob).ToString());
    }

    /// <summary>The game asks the service for challenges.</summary>
    private static void Fetch(string reply)
    {
        // Only the question for challenges gets the given reply; any other web request is answered
        // with true, and addresses that aren't on the web get null from the script.
        Transfer.Script = request => Transfer.IsWeb(request.Address)
            ? new TransferReply($$"""{"code":200,"message":"Success","data":{{(request.Address.EndsWith("/getChallenge", StringComparison.Ordinal) ? reply : "true")}}}""") : null;
        ProductConfig.ServiceAddress = "http://service";
        WebServiceConfig.SetDefaults();
        var hasAnswer = false;
        ChallengePost.Fetch(_ => hasAnswer = true);
        // The answer comes through a callback some frames later. The loop gives up after ten, and
        // the assertion then fails instead of the test hanging.
        for (var i = 0; i < 10 && !hasAnswer; i++) Step();
        Assert.True(hasAnswer);
    }

    /// <summary>As Bob's game sends it.</summary>
    private static ZVChallengeData Answer(ZVChallengeData challenge)
    {
        (challenge.Challenger, challenge.Receivers) = (Bob, [Device.Id]);
        // The challenge passed in is changed too, not copied, so a caller who needs it as it was
        // has to hand over another object.
        return challenge;
    }

    /// <summary>
    /// Counts from where the clock stands at the call, so after the clock is moved the same number
    /// gives another moment.
    /// </summary>
    private DateTime In(int minutes) => clock.Now.UtcDateTime.AddMinutes(minutes);

    /// <summary>
    /// Each call makes a challenge with an id of its own, with Ann's score at 100.
    /// </summary>
    private static ZVChallengeData FromAnn() => ChallengeRules.Make(Bob, "Bob", 100, new() { _Stage = 2 }, arena);

    /// <summary>
    /// Only the ids of owner, sender and receiver are turned round; score, stage and stakes stay as
    /// in Ann's challenge.
    /// </summary>
    private static ZVChallengeData FromBob()
    {
        var challenge = FromAnn();
        (challenge.ChallengeOwnerUUID, challenge.Challenger, challenge.Receivers) = (Bob, Bob, [Device.Id]);
        return challenge;
    }
}
