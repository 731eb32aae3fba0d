using System.Diagnostics;

namespace Ostrelle.Cluster.Tests.Simulation;

/// <summary>For the bench, which runs in a process of its own.</summary>
internal static class Measurements
{
    /// <summary>The processor time that matches take on three processes, for each second that they take on one. What the same players take while they wait doesn't count.</summary>
    public static async Task<double> CompareWithOneAsync()
    {
        var (one, three) = (new List<double>(), new List<double>());
        using var single = await ServiceCluster.StartAsync(1);
        using var cluster = await ServiceCluster.StartAsync(3);
        // In turns, so that other work on the machine disturbs both alike. The first turn compiles their code.
        for (var run = 0; run < 6; run++)
        {
            one.Add(await MeasureAsync(single, run));
            three.Add(await MeasureAsync(cluster, run));
        }
        return Middle(three[1..]) / Middle(one[1..]);
    }

    /// <summary>Milliseconds from PLAY to an opponent, for the one in the middle of so many, who press it in the course of ten seconds.</summary>
    public static async Task<double> FindOpponentAsync(int players)
    {
        using var cluster = await ServiceCluster.StartAsync(3);
        var all = await JoinAsync(cluster, players, "");
        await Task.WhenAll(all.Select(async (player, i) =>
        {
            await player.WaitAsync(Task.Delay(TimeSpan.FromSeconds(10) * i / players));
            await player.PlayAsync(seats: 2);
        }));
        return Middle([.. all.Select(static player => player.Searches[0].TotalMilliseconds)]);
    }

    private static double Middle(IReadOnlyCollection<double> values) => values.Order().ElementAt(values.Count / 2);

    private static async Task<double> MeasureAsync(ServiceCluster cluster, int run)
    {
        var all = await JoinAsync(cluster, 600, $"{run}-");
        var playing = await LoadAsync(all.Select(static async player =>
        {
            for (var match = 0; match < 3; match++) await player.PlayAsync(seats: 2);
        }));
        // As long as they have played: what disturbs a shorter wait would count several times.
        var waiting = await LoadAsync(all.Select(player => player.WaitAsync(Task.Delay(playing.Time))));
        foreach (var player in all) player.Leave();
        return (playing.Processor - waiting.Processor).TotalSeconds;

        async Task<(TimeSpan Processor, TimeSpan Time)> LoadAsync(IEnumerable<Task> doings)
        {
            var (start, begin) = (Stopwatch.GetTimestamp(), cluster.ProcessorTime);
            await Task.WhenAll(doings);
            return (cluster.ProcessorTime - begin, Stopwatch.GetElapsedTime(start));
        }
    }

    private static async Task<SimulatedPlayer[]> JoinAsync(ServiceCluster cluster, int count, string prefix)
    {
        var all = Enumerable.Range(0, count).Select(i => new SimulatedPlayer(cluster, $"{prefix}{i}")).ToArray();
        // All at once they would only wait for this one process, which plays them all.
        var (there, waiting) = (new TaskCompletionSource(), new List<Task>());
        foreach (var some in all.Chunk(50))
        {
            await Task.WhenAll(some.Select(static player => player.JoinAsync()));
            waiting.AddRange(some.Select(player => player.WaitAsync(there.Task)));
        }
        there.SetResult();
        await Task.WhenAll(waiting);
        return all;
    }
}
