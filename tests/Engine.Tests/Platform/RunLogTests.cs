/*
 * Checks the log files that RunLog keeps in a folder between Begin and End: how they are renamed
 * from run to run, what is struck out of them and how large they may grow.
 */
namespace Ostrelle.Engine.Tests;

public sealed class RunLogTests : EngineTest
{
    private readonly string folder = Directory.CreateTempSubdirectory("ostrelle").FullName;

    public override void Dispose()
    {
        // Ends the log before its folder is deleted, also after a failed test; a second End does
        // no harm.
        RunLog.End();
        base.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void The_last_three_runs_are_kept_without_what_speaks_of_the_player()
    {
        for (var run = 1; run <= 4; run++)
        {
            RunLog.Begin(folder);
            Log.Message($"Run {run} of Guest-1x7yii5, 9f17f693a359a6927add40e6f153e2c2, mia@example.org");
            Log.Error("Save failed : {\"PlayerName\":\"Mia\",\n\"Token\":1}");
            RunLog.End();
        }
        // After four runs latest.txt holds run 4, before.txt run 3 and earlier.txt run 2; run 1 is
        // gone.
        Assert.Equal(["before.txt", "earlier.txt", "latest.txt"], Directory.GetFiles(folder).Select(Path.GetFileName).Order());
        var latest = File.ReadAllText(Path.Combine(folder, "latest.txt"));
        Assert.Contains("Message: Run 4 of ..., ..., ...", latest);
        // All from the brace on is struck out, the second line of the message too.
        Assert.Contains("Error: Save failed : ...", latest);
        Assert.DoesNotContain("Mia", latest);
        Assert.Contains("Run 2 of", File.ReadAllText(Path.Combine(folder, "earlier.txt")));
    }

    [Fact]
    public void An_endless_log_stays_small()
    {
        RunLog.Begin(folder);
        for (var i = 0; i < 2000; i++) Log.Message(new string('x', 1000));
        RunLog.End();
        // Two million characters were logged, of which about a quarter may stay.
        Assert.InRange(new FileInfo(Path.Combine(folder, "latest.txt")).Length, 400_000, 600_000);
    }
}
