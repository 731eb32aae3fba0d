namespace Ostrelle.Bench;

/// <summary>Megabytes that the game holds in its window, some time after it got where it was sent. Without a graphics card they include the pictures.</summary>
/// <param name="place">What the game is told to begin with.</param>
/// <param name="arrival">What its reports say once it is there.</param>
internal abstract class MemoryFigure(string[] place, string arrival) : Figure
{
    private static readonly TimeSpan patience = TimeSpan.FromMinutes(2);

    /// <summary>What was made ready and not needed has gone by then.</summary>
    private static readonly TimeSpan rest = TimeSpan.FromSeconds(25);

    public override double Measure()
    {
        var player = Directory.CreateTempSubdirectory("ostrelle-bench-");
        using var process = PublishedGame.Start(["--player", player.FullName, "--size", "1280x720", "--tell", .. place]);
        try
        {
            using var isThere = new ManualResetEventSlim();
            process.OutputDataReceived += (_, e) =>
            {
                if (e.Data?.Contains(arrival, StringComparison.Ordinal) == true) isThere.Set();
            };
            process.BeginOutputReadLine();
            if (!isThere.Wait(patience)) throw new InvalidOperationException($"the game never said '{arrival}'");
            Thread.Sleep(rest);
            process.Refresh();
            return process.WorkingSet64 / 1048576.0;
        }
        finally
        {
            process.Kill();
            process.WaitForExit();
            player.Delete(recursive: true);
        }
    }
}

/// <summary>Named as a state, the menu has no lessons for a new player.</summary>
internal sealed class MenuMb() : MemoryFigure(["--state", "MainMenu"], "Main menu after ")
{
    public override string Name => "menu-mb";

    public override double Aim => 400;
}

/// <summary>From the moment when the first ball may be kicked.</summary>
internal sealed class MatchMb() : MemoryFigure(["--level", "5"], "\"Ball\":{")
{
    public override string Name => "match-mb";

    public override double Aim => 550;
}
