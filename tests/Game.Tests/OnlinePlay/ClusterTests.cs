namespace Ostrelle.Game.Tests;

/// <summary>Whole games that come to different servers of a cluster.</summary>
public sealed class ClusterTests : OnlineMatchTest
{
    /// <summary>By chance the first one waits long enough for the second, before his game takes a bot.</summary>
    private const int Patient = 5;

    private readonly Town town;

    public ClusterTests() => town = new Town(clock, 3);

    private protected override void Lead(GameClient client)
    {
        var route = town.RouteTo(Clients.Count);
        client.Do(() => RoomNetwork.Route = route);
    }

    private protected override void StepServers() => town.Step();

    [Theory]
    [InlineData(GameType.OneVsOne)]
    [InlineData(GameType.TwoRounds)]
    public void They_play_together_and_everybody_is_paid(GameType game)
    {
        var results = new List<string>();
        for (var i = 0; i < 2; i++) Enter(game, results, Patient);
        Until(() => Clients.TrueForAll(IsThrough), 200);
        Assert.All(Clients, static client => Assert.Equal(Cash + client.Do(static () => OnlinePerson.Account), Balance(client)));
        Assert.Single(results.Where(static result => result.Contains(" Final")).Distinct());
    }

    /// <summary>The others don't know at once that a server has ended. Who doesn't wait for that gets his stake back as well.</summary>
    /// <param name="doubts">So many come back before it is certain.</param>
    [Theory]
    [InlineData(false, 0)]
    [InlineData(false, 2)]
    [InlineData(true, 0)]
    [InlineData(true, 2)]
    public void Whose_server_ends_gets_his_stake_back_once_and_soon(bool leaves, int doubts)
    {
        for (var i = 0; i < 2; i++) Enter(GameType.OneVsOne, [], Patient);
        Until(() => Clients.TrueForAll(static client => client.Do(static () => ZVMatch.mLocalMatch?.GetStatus() == ZVMatch.Status.Started)), 60);
        Assert.All(Clients, static client => Assert.Equal(Cash - Fee, Balance(client)));
        // Whose line breaks as soon as it is there has to wait longer.
        Step(5);
        // The test runner's would take what waits to another thread.
        SynchronizationContext.SetSynchronizationContext(null);
        (town.IsCertain, town.Doubts) = (false, doubts);
        town.End(1);
        foreach (var client in Clients) client.Do(static () => RoomNetwork.Client.Disconnect());
        Step(1);
        if (leaves) foreach (var client in Clients) client.Do(static () => OnlinePerson.Current.DeInit());
        town.IsCertain = true;
        Step(3);
        Assert.All(Clients, static client => Assert.Equal(Cash, Balance(client)));
        Step(10);
        Assert.All(Clients, static client => Assert.Equal(Cash, Balance(client)));
    }

    private static int Balance(GameClient client) => client.Do(static () => UserData.pInstance.SoftCurrency);
}
