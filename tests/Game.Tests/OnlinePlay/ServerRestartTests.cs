namespace Ostrelle.Game.Tests;

/// <summary>A match can't go on without its server, and nobody has lost it.</summary>
public sealed class ServerRestartTests : OnlineMatchTest
{
    /// <summary>Matches of each kind that everybody had won in a row.</summary>
    private const int Streak = 3;

    /// <summary>Its time goes on while nobody is there.</summary>
    private protected override void StepServers() => Server.Step();

    /// <summary>After a long break the games have given up by then, and the players have left.</summary>
    [Theory]
    [InlineData(GameType.OneVsOne, 3)]
    [InlineData(GameType.OneVsOne, 60)]
    [InlineData(GameType.TwoRounds, 3)]
    [InlineData(GameType.TwoRounds, 60)]
    public void Everybody_gets_back_what_he_has_staked(GameType game, int seconds)
    {
        Begin(game);
        Restart(seconds);
        Reconnect();
        Assert.All(Clients, static client => Assert.Equal((Cash, 0, Streak), Account(client)));
        Restart(3);
        Reconnect();
        Assert.All(Clients, static client => Assert.Equal((Cash, 0, Streak), Account(client)));
    }

    /// <summary>The second prize is his already, and is less than his stake.</summary>
    [Theory]
    [InlineData(3)]
    [InlineData(60)]
    public void A_finalist_gets_back_the_rest_of_his_stake(int seconds)
    {
        var finalist = ReachFinal();
        Assert.Equal(Cash - Fee + SecondPrize, finalist.Do(static () => UserData.pInstance.SoftCurrency));
        Restart(seconds);
        Reconnect();
        Assert.Equal((Cash, 0, 0), Account(finalist));
    }

    /// <summary>
    /// The others have played on, and his seat was given up before the server ended. Who did it before the kick-off used to have everything back,
    /// while the other one won.
    /// </summary>
    [Theory]
    [InlineData(ZVMatch.Status.WaitingForPlayers)]
    [InlineData(ZVMatch.Status.Started)]
    public void Who_pulled_his_own_plug_before_has_lost(ZVMatch.Status status)
    {
        Begin(GameType.OneVsOne, status);
        Clients[0].Line.IsRefused = true;
        Clients[0].Do(static () => RoomNetwork.Client.Disconnect());
        Step(40);
        Assert.True(Clients[1].Do(static () => UserData.pInstance.SoftCurrency) > Cash);
        Restart(3);
        Reconnect();
        Assert.Equal((Cash - Fee + SecondPrize, 1, 0), Account(Clients[0]));
    }

    /// <summary>The server runs on, but no line leads there. Each used to have left the other alone, and both had lost.</summary>
    [Theory]
    [InlineData(35)]
    [InlineData(60)]
    public void Whom_an_outage_keeps_away_gets_it_back_as_well(int seconds)
    {
        Begin(GameType.OneVsOne);
        foreach (var client in Clients) client.Line.IsRefused = client.Line.IsCut = true;
        Step(seconds);
        foreach (var client in Clients) client.Line.IsRefused = client.Line.IsCut = false;
        Reconnect();
        Assert.All(Clients, static client => Assert.Equal((Cash, 0, Streak), Account(client)));
    }

    /// <summary>Two friends would gain with each match.</summary>
    [Fact]
    public void Who_pulls_his_plug_before_the_final_whistle_has_lost_even_if_the_winner_does_so_after_it()
    {
        var (loser, winner) = (Enter(GameType.OneVsOne, [], points: [0]), Enter(GameType.OneVsOne, [], randomness: 2, points: [30]));
        Until(() => loser.Do(static () => ZVMatch.mLocalMatch is KOTournamentStageMatch match && match.GetStatus() == ZVMatch.Status.Started && match.GetRemainingTime < 1), 60);
        loser.Line.IsRefused = loser.Line.IsCut = true;
        Until(() => IsThrough(winner), 20);
        winner.Line.IsRefused = winner.Line.IsCut = true;
        Step(60);
        foreach (var client in Clients) client.Line.IsRefused = client.Line.IsCut = false;
        Reconnect();
        Assert.Equal((Cash - Fee + SecondPrize, Cash - Fee + Prize), (Account(loser).Cash, Account(winner).Cash));
    }

    /// <summary>A machine that is off says nothing, and the game takes seconds to notice. The player may be faster.</summary>
    [Theory]
    [InlineData(true)]
    [InlineData(false)]
    public void Who_closes_his_window_meanwhile_gets_it_back_as_well(bool isNoticed)
    {
        Begin(GameType.OneVsOne);
        Clients[0].Line.IsRefused = Clients[0].Line.IsCut = true;
        if (isNoticed) Clients[0].Do(static () => RoomNetwork.Client.Disconnect());
        Step(3);
        Clients[0].Do(static () => Application.Quit());
        Restart(3);
        Reconnect();
        Assert.Equal((Cash, 0, Streak), Account(Clients[0]));
    }

    /// <summary>A match has begun as soon as it has all its players, and who had his result keeps it.</summary>
    [Theory]
    [InlineData(ZVMatch.Status.WaitingForPlayers, false)]
    [InlineData(ZVMatch.Status.BeginningMatch, false)]
    [InlineData(ZVMatch.Status.PlayersReadyToPlay, false)]
    [InlineData(ZVMatch.Status.Ended, true)]
    public void A_match_is_paid_out_once_or_not_at_all(ZVMatch.Status status, bool isPlayed)
    {
        var results = new List<string>();
        for (var i = 1; i <= 2; i++) Enter(GameType.OneVsOne, results, randomness: i);
        Until(() => AreAt(status), 60);
        Restart(3);
        Until(() => Clients.TrueForAll(IsThrough), 100);
        Step(10);
        Assert.Equal(isPlayed ? 2 : 0, results.Count);
        Assert.Equal(2 * Cash + (isPlayed ? Prize + SecondPrize - 2 * Fee : 0), Clients.Sum(static client => client.Do(static () => UserData.pInstance.SoftCurrency)));
    }

    private void Begin(GameType game, ZVMatch.Status status = ZVMatch.Status.Started)
    {
        for (var i = 1; i <= 2; i++) Enter(game, [], randomness: i).Do(static () => UserData.pInstance.VsGlobalWinStreak = UserData.pInstance.TournamentWinStreak = Streak);
        Until(() => AreAt(status), 60);
        Assert.All(Clients, static client => Assert.Equal(Cash - Fee, client.Do(static () => UserData.pInstance.SoftCurrency)));
    }

    private void Reconnect()
    {
        foreach (var client in Clients) client.Do(static () => ZVMultiplayerManager.Init(connectToServerOnInit: true));
        Until(() => Clients.TrueForAll(static client => client.Do(static () => ZVMultiplayerManager.mIsInLobby)), 20);
    }

    private bool AreAt(ZVMatch.Status status)
    {
        var step = (int)status;
        return Clients.TrueForAll(client => client.Do(() => ZVMatch.mLocalMatch is { IsFull: true } match && (int)match.GetStatus() == step));
    }

    private static (int Cash, int Matches, int Streak) Account(GameClient client) => client.Do(static () =>
    {
        var (user, game) = (UserData.pInstance, KOTournamentManager.CurrentGameType);
        return (user.SoftCurrency, user.GetTierInfoForMode(0, game).TotalMatches, game == GameType.OneVsOne ? user.VsGlobalWinStreak : user.TournamentWinStreak);
    });
}
