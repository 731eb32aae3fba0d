namespace Ostrelle.Cluster.Tests.Simulation;

/// <summary>Many players on several processes, one of which dies while they play.</summary>
internal static class Evening
{
    private static readonly TimeSpan longestDoubt = TimeSpan.FromSeconds(10);

    /// <summary>Throws if a match hangs, money comes or goes, or something is lost that had been answered.</summary>
    /// <returns>A line about it.</returns>
    public static async Task<string> PlayAsync(int players, int rounds)
    {
        using var cluster = await ServiceCluster.StartAsync(3);
        var all = Enumerable.Range(0, players).Select(i => new SimulatedPlayer(cluster, $"player{i}")).ToArray();
        await Task.WhenAll(all.Select(static player => player.JoinAsync()));
        var playing = Task.WhenAll(all.Select((player, i) => PlayAsync(all, i, rounds)));
        await Task.WhenAny(playing, Task.Delay(TimeSpan.FromSeconds(rounds)));
        while (all.Count(static player => player.Server?.StartsWith("2.", StringComparison.Ordinal) == true) < players / 20 && !playing.IsCompleted) await Task.Delay(10);
        cluster.Kill(2);
        try
        {
            await playing;
        }
        catch (InvalidOperationException e)
        {
            throw new InvalidOperationException($"{e.Message}\n\n{string.Join('\n', all.AsEnumerable())}");
        }
        return await CheckAsync(all);
    }

    /// <summary>Duels, cups, private matches and challenges, in an order of his own but for those that friends have to play together.</summary>
    private static async Task PlayAsync(SimulatedPlayer[] all, int number, int rounds)
    {
        var (player, friend, isHost) = (all[number], all[number ^ 1], number % 2 == 0);
        for (var round = 0; round < rounds; round++)
        {
            await player.PlayAsync(seats: 2);
            if (isHost) await player.ChallengeAsync(friend, $"{player.Name}-{round}");
            await player.PlayAsync(friend, isHost, $"{round}");
            await player.PlayAsync(seats: 4);
        }
    }

    private static async Task<string> CheckAsync(SimulatedPlayer[] all)
    {
        foreach (var player in all)
        {
            var kept = await player.FindKeptAsync();
            if (player.Balance != SimulatedPlayer.Cash + player.Matches.Values.Sum(static result => result ?? 0) || kept != player.Saved || kept != player.Balance)
                throw new InvalidOperationException($"{player.Name} has {player.Balance}, had saved {player.Saved}, and {kept} is kept");
        }
        var matches = all.SelectMany(static player => player.Matches).ToLookup(static match => match.Key, static match => match.Value);
        // Who had his result keeps it, also if another one hasn't heard it any more.
        var cancelled = matches.Count(static match => match.Contains(null));
        if (cancelled == 0) throw new InvalidOperationException("Nobody played where the process died");
        foreach (var match in matches)
            if (!match.Contains(null) && match.Sum() != 0) throw new InvalidOperationException($"In {match.Key} the players got {string.Join(", ", match)}");
        // While the servers agree on who has died, players on two of them may wait for each other; but not so many.
        var alone = matches.Count(static match => match.Count() == 1);
        if (alone > matches.Count / 4) throw new InvalidOperationException($"In {alone} of {matches.Count} matches nobody was found");
        var waits = all.SelectMany(static player => player.Cancellations).Max();
        if (waits > longestDoubt) throw new InvalidOperationException($"Somebody heard only after {waits.TotalSeconds:0.0} s that his match was cancelled");
        return $"{matches.Count} matches, {alone} of them alone, {cancelled} cancelled after {waits.TotalSeconds:0.0} s at most";
    }
}
