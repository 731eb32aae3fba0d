using Ostrelle.Rooms;

namespace Ostrelle.Game.Tests;

/// <summary>Whole tournaments between several games, with all that can go wrong. "tools/online-soak" plays thousands of them.</summary>
public sealed class OnlineMatchTests : OnlineMatchTest
{
    /// <summary>The last ones are those that once went wrong.</summary>
    public static TheoryData<int> Seeds => [.. Enumerable.Range(1, 90), 303, 1164, 2006, 2041, 2268, 3384, 3405, 5146, 6635, 7514, 9610, 10555];

    [Theory]
    [MemberData(nameof(Seeds))]
    public void A_tournament_ends_alike_for_everybody(int seed) => RandomMatch.Play(seed);

    /// <summary>The first to come is the master; whoever takes over finishes what he has begun.</summary>
    [Theory]
    [InlineData(Player.Status.InitCompleted)]
    [InlineData(Player.Status.WaitingGamePlaySetup)]
    [InlineData(Player.Status.GamePlaySetupDone)]
    [InlineData(Player.Status.EnteringGamePlay)]
    [InlineData(Player.Status.ReadyToPlay)]
    [InlineData(Player.Status.PlayerCountDownDone)]
    [InlineData(Player.Status.StartedPlaying)]
    [InlineData(Player.Status.Ended)]
    public void The_master_may_vanish_at_any_step(Player.Status step)
    {
        var results = new List<string>();
        var master = Enter(GameType.TwoRounds, []);
        var other = Enter(GameType.TwoRounds, results);
        Until(() => HasReached(master, (int)step), 60);
        master.Line.IsCut = true;
        Clients.Remove(master);
        Until(() => IsThrough(other), 200);
        Assert.DoesNotContain(results, static result => result.Contains("Exception", StringComparison.Ordinal));
    }

    /// <summary>The other one used to wait for half a minute, or until the time was up.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_closes_his_window_has_left(bool isMaster)
    {
        GameClient[] players = [Enter(GameType.OneVsOne, []), Enter(GameType.OneVsOne, [], randomness: 2)];
        var (gone, other) = isMaster ? (players[0], players[1]) : (players[1], players[0]);
        Until(() => HasReached(other, (int)Player.Status.EnteringGamePlay), 60);
        gone.Do(static () => Application.Quit());
        Clients.Remove(gone);
        Until(() => IsThrough(other), 3);
        Assert.Equal(Cash - Fee + Prize, other.Do(static () => UserData.pInstance.SoftCurrency));
        Assert.Equal(Cash - Fee, gone.Do(static () => UserData.pInstance.SoftCurrency));
    }

    /// <summary>His stake is in as soon as there is one opponent, and three belong to his match.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_leaves_before_all_players_are_there_has_his_stake_back(bool closes)
    {
        var (player, other) = (Enter(GameType.OneVsThree, []), Enter(GameType.OneVsThree, [], randomness: 2));
        Until(() => player.Do(static () => UserData.pInstance.SoftCurrency) == Cash - Fee);
        Assert.True(player.Do(static () => UserData.pInstance.StakeInDoubt.IsSearching));
        other.Do(static () => OnlinePerson.Current.DeInit());
        if (closes) player.Do(static () => Application.Quit());
        else player.Do(static () => OnlinePerson.Current.DeInit());
        Assert.All(Clients, static client => Assert.Equal((Cash, null), client.Do(static () => (UserData.pInstance.SoftCurrency, (object)UserData.pInstance.StakeInDoubt))));
    }

    /// <summary>On a slow line the host gave him a seat all the same, and won cash and medals against somebody who had paid nothing.</summary>
    [Fact]
    public void Nobody_wins_against_a_guest_who_has_only_looked_in()
    {
        var host = Enter(GameType.OneVsOne, []);
        Until(() => host.Do(static () => PlayerManager.Count == 1));
        host.Line.Delay = TimeSpan.FromMilliseconds(500);
        var guest = Enter(GameType.OneVsOne, [], randomness: 2);
        Until(() => host.Do(static () => PlayerManager.Count == 2));
        guest.Do(static () => OnlinePerson.Current.DeInit());
        Until(() => host.Do(static () => PlayerManager.Count == 1));
        Assert.All(Clients, static client => Assert.Equal(Cash, client.Do(static () => UserData.pInstance.SoftCurrency)));
        Until(() => IsThrough(host), 100);
    }

    /// <summary>Whoever left by the menu had it, and a closed window or a killed game used to cost it.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Whose_game_ends_in_the_final_has_the_second_prize(bool closes)
    {
        var finalist = ReachFinal();
        if (closes) finalist.Do(static () => Application.Quit());
        finalist.Do(static () => { UserData.Load(); });
        Assert.Equal((Cash - Fee + SecondPrize, true, SecondPrize), finalist.Do(static () => (UserData.pInstance.SoftCurrency, UserData.pInstance.StakeInDoubt.HasLeft, UserData.pInstance.StakeInDoubt.Prize)));
    }

    /// <summary>He used to lose as soon as the other one had ended, and was back five seconds later.</summary>
    [Theory]
    [InlineData(30, 0, 6, true)]
    [InlineData(30, 0, 40, false)]
    [InlineData(0, 0, 40, false)]
    [InlineData(0, 30, 6, false)]
    public void Who_may_have_won_has_his_time_to_come_back_after_the_final_whistle(int ownPoints, int points, float seconds, bool wins)
    {
        var (gone, other) = (Enter(GameType.OneVsOne, [], points: [ownPoints]), Enter(GameType.OneVsOne, [], randomness: 2, points: [points]));
        Until(() => gone.Do(static () => ZVMatch.mLocalMatch is KOTournamentStageMatch match && match.GetStatus() == ZVMatch.Status.Started && match.GetRemainingTime < 1), 60);
        gone.Line.IsRefused = true;
        gone.Do(static () => RoomNetwork.Client.Disconnect());
        Step(5);
        Assert.Equal(ownPoints < points, IsThrough(other));
        Step(seconds - 5);
        gone.Line.IsRefused = false;
        Until(() => IsThrough(gone) && IsThrough(other), 20);
        Assert.Equal(Cash - Fee + (wins ? Prize : SecondPrize), gone.Do(static () => UserData.pInstance.SoftCurrency));
        Assert.Equal(Cash - Fee + (wins ? SecondPrize : Prize), other.Do(static () => UserData.pInstance.SoftCurrency));
    }

    /// <summary>Friends keep their seats for longer. The word that he is gone for good is under way, the server refuses it, and he counted as away for ever.</summary>
    [Fact]
    public void Who_is_back_at_the_last_moment_plays_on()
    {
        var (host, guest) = (Start(), Start());
        host.Do(static () => OnlinePerson.Meet("player1;player2;0", isHost: true));
        Until(() => host.Do(static () => PlayerManager.Count == 1));
        guest.Do(static () => OnlinePerson.Meet("player1;player2;0", isHost: false));
        Until(() => HasReached(guest, (int)Player.Status.StartedPlaying), 60);
        guest.Line.IsRefused = true;
        guest.Do(static () => RoomNetwork.Client.Disconnect());
        Step(1);
        host.Line.Delay = TimeSpan.FromMilliseconds(500);
        Until(() => host.Do(static () => PlayerManager.Players.Exists(static player => player.pAppStatus == Player.AppStatus.Disconnected)), 30);
        guest.Line.IsRefused = false;
        guest.Do(static () => RoomNetwork.Connect());
        Step(3);
        Assert.False(host.Do(static () => PlayerManager.Players.Exists(static player => player.IsAway)));
    }

    /// <summary>The master had changed his game: a second after her line had broken he ended the match for both, and had won.</summary>
    [Fact]
    public void Nobody_is_beaten_before_the_final_whistle()
    {
        var (master, gone) = (Enter(GameType.OneVsOne, [], points: [10]), Enter(GameType.OneVsOne, [], randomness: 2, points: [0]));
        Until(() => HasReached(gone, (int)Player.Status.StartedPlaying), 60);
        gone.Line.IsRefused = true;
        gone.Do(static () => RoomNetwork.Client.Disconnect());
        Until(() => master.Do(static () => OnlinePerson.Current.LocalPlayer.Score > 0));
        master.Do(static () => PlayerManager.Players.ForEach(static player => player.pStatus = Player.Status.Ended));
        Step(1);
        gone.Line.IsRefused = false;
        gone.Do(static () => OnlinePerson.Current.Points = [101]);
        Until(() => IsThrough(gone) && IsThrough(master), 40);
        Assert.Equal((Cash - Fee + Prize, Cash - Fee + SecondPrize), (gone.Do(static () => UserData.pInstance.SoftCurrency), master.Do(static () => UserData.pInstance.SoftCurrency)));
    }

    /// <summary>The master's game asked for it in each frame, until it had no room left for the next match of the cup.</summary>
    [Fact]
    public void Who_says_that_he_went_long_ago_is_given_up_no_sooner()
    {
        var (master, liar) = (Enter(GameType.OneVsOne, []), Enter(GameType.OneVsOne, []));
        Until(() => HasReached(master, (int)Player.Status.StartedPlaying), 30);
        var log = Listen(master);
        liar.Do(static () =>
        {
            var own = Player.GetLocalPlayer();
            own.SetProperty(new Dictionary<string, object> { [Player.PROPKEY_LastOutOfFocusEpoch] = "0001-01-01T00:00:00Z", [Player.PROPKEY_AppStatus] = 1 });
            RoomNetwork.Client.Disconnect();
        });
        liar.Line.IsRefused = true;
        Step(23);
        Assert.InRange(log.Count(static line => line.Contains("declaring disconnected", StringComparison.Ordinal)), 1, 5);
    }

    private static List<string> Listen(GameClient client)
    {
        var log = new List<string>();
        client.Do(() => Log.Written.Add((text, _, _) => log.Add(text)));
        return log;
    }

    /// <summary>He was back for the final whistle, and heard of it when he sat in the final: he played that for no second.</summary>
    [Fact]
    public void The_end_of_one_match_is_not_that_of_the_next()
    {
        var client = Enter(GameType.TwoRounds, [], points: [101]);
        Until(() => client.Do(static () => ZVMatch.mLocalMatch is KOTournamentStageMatch { pStage: TournamentStages.Final } final && final.GetStatus() == ZVMatch.Status.PlayersReadyForMatch), 100);
        client.Do(static () => OnlinePerson.Current.SetStatusEnded());
        Until(() => client.Do(static () => ZVMatch.mLocalMatch.GetStatus() == ZVMatch.Status.Started));
        Step(2);
        Assert.Equal((int)Player.Status.StartedPlaying, client.Do(static () => (int)OnlinePerson.Current.LocalPlayer.pStatus));
    }

    /// <summary>He used to bring his points along, and the final began without him.</summary>
    [Fact]
    public void Who_wins_because_his_opponent_has_left_begins_the_final_like_everybody()
    {
        var (winner, gone) = (Enter(GameType.TwoRounds, [], points: [30]), Enter(GameType.TwoRounds, [], randomness: 2));
        Until(() => winner.Do(static () => OnlinePerson.Current.LocalPlayer is var player && player && player.Score >= 60), 60);
        gone.Do(static () => Application.Quit());
        Clients.Remove(gone);
        Until(() => winner.Do(static () => ZVMatch.mLocalMatch is KOTournamentStageMatch { pStage: TournamentStages.Final } final && final.GetStatus() == ZVMatch.Status.Started), 60);
        Assert.InRange(winner.Do(static () => OnlinePerson.Current.LocalPlayer.Score), 0, 30);
    }

    /// <summary>Nobody could play on who was led anywhere else.</summary>
    [Fact]
    public void Whatever_place_a_master_has_written_for_somebody_he_plays_on_from_his_own()
    {
        var (liar, honest) = (Enter(GameType.TwoRounds, [], points: [0]), Enter(GameType.TwoRounds, [], randomness: 2, points: [101]));
        Until(() => honest.Do(static () => Player.GetLocalPlayer() is KOTournamentPlayer { ToldGroup: > 0 }));
        liar.Do(static () =>
        {
            foreach (var player in PlayerManager.GetPlayersAs<KOTournamentPlayer>())
                if (!player.IsLocal) player.AssignGroup(TournamentStages.Final, 3);
        });
        Until(() => IsThrough(honest), 100);
        Assert.Equal("won", honest.Do(static () => OnlinePerson.Current.Outcome));
    }

    [Fact]
    public void Whoever_is_sent_away_during_the_search_finds_another_match()
    {
        var (host, guest) = (Enter(GameType.OneVsThree, []), Enter(GameType.OneVsThree, []));
        Until(() => guest.Do(static () => PlayerManager.Count > 1));
        host.Do(static () => ZVMultiplayerManager.CloseRoom());
        Until(() => IsThrough(guest), 200);
        Assert.Equal(guest.Do(static () => OnlinePerson.Account) + Cash, guest.Do(static () => UserData.pInstance.SoftCurrency));
    }

    [Fact]
    public void Two_who_like_it_play_again_and_pay_again()
    {
        var results = new List<string>();
        var players = new[] { Enter(GameType.OneVsOne, results, wantsRematch: 1), Enter(GameType.OneVsOne, [], randomness: 2, wantsRematch: 1) };
        Until(() => players.All(static player => player.Do(static () => OnlinePerson.Current.Round == 2 && OnlinePerson.Current.Outcome.Length > 0)), 300);
        Assert.Equal(["0", "1", "2"], results.Select(static result => result.Split(' ')[1]));
        Assert.Equal(2 * Cash + 3 * (Prize + SecondPrize - 2 * Fee), players.Sum(static player => player.Do(static () => UserData.pInstance.SoftCurrency)));
    }

    /// <summary>So it goes on beside neighbours who send as much as they can. The host also speaks for four bots.</summary>
    [Fact]
    public void A_cup_takes_an_eighth_at_most_of_what_each_player_may_always_send()
    {
        var limits = new RoomLimits();
        Server = new RoomServer(clock, limits: limits with { BytesAtOnce = limits.BytesAtOnce / 8, SharesPerAddress = 0 });
        List<GameClient> players = [.. Enumerable.Range(1, 4).Select(seed => Enter(GameType.ThreeRounds, [], seed))];
        Until(() => players.TrueForAll(IsThrough), 200);
        Assert.All(players, static player => Assert.Null(player.Do(static () => RoomNetwork.Client.Dismissal)));
    }

    /// <summary>Both are for four players. Whoever found the other's room sat in a match that never began.</summary>
    [Theory]
    [InlineData(false)]
    [InlineData(true)]
    public void A_cup_and_a_match_of_four_find_players_of_their_own(bool isCupFirst)
    {
        GameClient[] players = [Enter(isCupFirst ? GameType.TwoRounds : GameType.OneVsThree, []), Enter(isCupFirst ? GameType.OneVsThree : GameType.TwoRounds, [], randomness: 2)];
        Until(() => players.All(static player => player.Do(static () => ZVMultiplayerManager.pIsInRoom)));
        Assert.NotEqual(players[0].Do(static () => RoomNetwork.Client.Room.Name), players[1].Do(static () => RoomNetwork.Client.Room.Name));
        Until(() => players.All(IsThrough), 200);
    }

    /// <summary>Bots used to leave, and nobody could ask any more. After a tie they are out like everybody.</summary>
    [Theory]
    [InlineData(1)]
    [InlineData(2)]
    [InlineData(3)]
    public void Two_people_play_again_with_the_bots_that_were_there(int seed)
    {
        List<GameClient> players = [Enter(GameType.OneVsThree, [], seed, points: [101], wantsRematch: 1), Enter(GameType.OneVsThree, [], seed + 10, points: [10], wantsRematch: 1)];
        Until(() => players.TrueForAll(static player => player.Do(static () => OnlinePerson.Current.Round == 2 && OnlinePerson.Current.Outcome.Length > 0)), 300);
    }

    /// <summary>The others used to wait for each other's answers, or for the end of the time.</summary>
    [Fact]
    public void One_who_does_not_want_a_rematch_ends_the_question_for_all()
    {
        List<GameClient> players = [.. Enumerable.Range(1, 4).Select(seed => Enter(GameType.OneVsThree, [], seed, points: [seed], wantsRematch: 0))];
        Until(() => players.TrueForAll(IsThrough), 100);
        players[0].Do(static () => OnlinePerson.Current.RequestRematch());
        players[1].Do(static () => OnlinePerson.Current.AnswerRematch(false));
        Until(() => players.TrueForAll(static player => player.Do(static () => OnlinePerson.Current.LocalPlayer.pStatus == Player.Status.PostGamePlay)), 0.5f);
    }

    /// <summary>However late he hears of the tie: the others may have begun their extra time by then.</summary>
    [Theory]
    [InlineData(0)]
    [InlineData(600)]
    public void Who_is_not_among_the_best_of_a_tie_is_out(int delay)
    {
        List<GameClient> players = [.. Enumerable.Range(1, 4).Select(seed => Enter(GameType.OneVsThree, [], seed, points: [seed < 4 ? 0 : -10]))];
        players[3].Line.Delay = TimeSpan.FromMilliseconds(delay);
        Until(() => players[0].Do(static () => ((KOTournamentStageMatch)ZVMatch.mLocalMatch)?.IsPlayingUnderExtraTime == true), 100);
        Until(() => IsThrough(players[3]), 3);
        Assert.False(IsThrough(players[0]));
        Until(() => players.TrueForAll(IsThrough), 60);
    }

    private static bool HasReached(GameClient client, int step) =>
        client.Do(() => OnlinePerson.Current.LocalPlayer && (int)OnlinePerson.Current.LocalPlayer.pStatus >= step);
}
