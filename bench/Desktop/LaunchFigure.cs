/*
 * Starts the published game three times with one player folder, new at the first launch, and keeps
 * the smallest time the game reports. Launch reads that time from the game's output, right after
 * the text in line.
 */
namespace Ostrelle.Bench;

/// <summary>Milliseconds from the start of the program to something that it reports itself; the quickest of a player's first three launches.</summary>
internal abstract class LaunchFigure(string line, int seconds) : Figure
{
    public override double Measure()
    {
        var player = Directory.CreateTempSubdirectory("ostrelle-bench-");
        var quickest = Enumerable.Range(0, 3).Min(_ => Launch(player.FullName));
        player.Delete(recursive: true);
        return quickest;
    }

    private double Launch(string player)
    {
        var picture = Path.GetTempFileName();
        using var process = PublishedGame.Start("--player", player, "--png", picture, "--seconds", seconds.ToString());
        // Reading to the end before waiting keeps the game from blocking on a full pipe.
        var said = process.StandardOutput.ReadToEnd();
        process.WaitForExit();
        File.Delete(picture);
        var start = said.IndexOf(line, StringComparison.Ordinal);
        if (start < 0) throw new InvalidOperationException($"the game never said '{line}…': {said.Trim()}");
        start += line.Length;
        // With "First frame after " as line, "First frame after 812 ms" yields 812.
        return double.Parse(said.AsSpan(start, said.IndexOf(" ms", start, StringComparison.Ordinal) - start));
    }
}
