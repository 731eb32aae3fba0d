/*
 * Checks how Preferences keeps values in a JSON file: reading them back, putting off work until a
 * frame needs it, and getting over broken files and full disks. Each test has a folder of its own.
 * Assigning Preferences.File, even with the same path, reads the file anew and so stands for a
 * restart. Save only asks for a write, which WriteIfWanted or a frame then starts beside the game,
 * whereas Flush writes before it returns.
 */
using System.Diagnostics;
using System.Text;

namespace Ostrelle.Engine.Tests;

public sealed class PreferencesTests : EngineTest
{
    private readonly string folder = Directory.CreateTempSubdirectory("ostrelle").FullName;

    private string FileName => Path.Combine(folder, "preferences.json");

    public override void Dispose()
    {
        base.Dispose();
        Directory.Delete(folder, true);
    }

    [Fact]
    public void Values_come_back_after_a_restart()
    {
        Preferences.File = FileName;
        // The last character is half of a surrogate pair, which UTF-8 cannot hold, so it comes
        // back as the replacement character U+FFFD.
        Preferences.Set("text", "zwölf \"Bälle\" \n😀" + "😀"[0]);
        Preferences.Set("whole", int.MinValue);
        Preferences.Set("fraction", 0.1f);
        Preferences.Set("round", 3f);
        Preferences.Set("empty", "");
        Preferences.Set("gone", 1);
        Preferences.Delete("gone");
        Preferences.Flush();
        Preferences.File = FileName;

        Assert.Equal("zwölf \"Bälle\" \n😀\uFFFD", Preferences.GetText("text"));
        Assert.Equal(int.MinValue, Preferences.GetInt("whole"));
        Assert.Equal(0.1f, Preferences.GetFloat("fraction"));
        Assert.Equal(3f, Preferences.GetFloat("round"));
        Assert.True(Preferences.Has("empty"));
        Assert.False(Preferences.Has("gone"));
        // A text that is asked for as a whole number gives the caller's default.
        Assert.Equal(7, Preferences.GetInt("text", 7));
    }

    [Fact]
    public void A_text_that_changes_often_is_made_once_a_frame()
    {
        Preferences.File = FileName;
        Preferences.Set("profile", "old");
        var made = 0;
        // The function is kept instead of a text, and each new one replaces the last. Only one of
        // the 14 runs, at the write, and it gets "old".
        for (var i = 0; i < 14; i++) Preferences.Set("profile", old => $"{old} and {++made}");
        Preferences.Save();
        Preferences.WriteIfWanted();
        Assert.Equal("old and 1", Preferences.GetText("profile"));

        Preferences.Set("profile", old => $"{old} and {++made}");
        // Reading makes the waiting text at once, from the value that the last write left.
        Assert.Equal("old and 1 and 2", Preferences.GetText("profile"));
        Preferences.Set("profile", old => $"{old} and {++made}");
        // A plain value drops the function that still waits, so nothing is added to "new".
        Preferences.Set("profile", "new");
        Preferences.Flush();
        Preferences.File = FileName;
        Assert.Equal("new", Preferences.GetText("profile"));
    }

    [Fact]
    public void An_unreadable_file_is_kept_aside()
    {
        // The text breaks off within a string, as after a write that was cut short.
        File.WriteAllText(FileName, "{ \"profile\": \"half a");
        Preferences.File = FileName;
        Preferences.Set("new", 1);
        Preferences.Flush();
        var aside = Assert.Single(Directory.GetFiles(folder, "*.unreadable-*"));
        Assert.Equal("{ \"profile\": \"half a", File.ReadAllText(aside));
        Assert.Contains("new", File.ReadAllText(FileName));
    }

    [Fact]
    public void A_value_that_is_none_counts_as_empty()
    {
        File.WriteAllText(FileName, """{"key":null,"other":"kept"}""");
        Preferences.File = FileName;
        Preferences.Set("key", "value");
        Assert.Equal(("value", "kept"), (Preferences.GetText("key"), Preferences.GetText("other")));
    }

    [Fact]
    public void A_failed_save_loses_nothing_and_is_tried_again()
    {
        Preferences.File = FileName;
        Preferences.Set("key", "value");
        // A folder in the place of the file that is written first makes the save fail, and Flush
        // must not throw.
        Directory.CreateDirectory(FileName + ".new");
        Preferences.Flush();
        Assert.False(File.Exists(FileName));
        Directory.Delete(FileName + ".new");
        // Nothing was set since the failure, so this writes only if the change still counts as
        // unsaved.
        Preferences.Flush();
        Assert.Contains("value", File.ReadAllText(FileName));
    }

    [Fact]
    public void A_full_disk_is_told_once_and_tried_again_now_and_then_until_there_is_room()
    {
        List<string> errors = [];
        Log.ToConsole = false;
        Log.Written.Add((text, _, kind) => { if (kind == LogKind.Error) errors.Add(text); });
        Preferences.File = FileName;
        var obstacle = Directory.CreateDirectory(FileName + ".new");
        Preferences.Set("key", "value");
        Preferences.Save();
        Step();
        // The write runs on another thread, so its failure shows some time after the frame.
        Assert.True(SpinWait.SpinUntil(static () => Preferences.Trouble is not null, TimeSpan.FromMinutes(1)));
        for (var i = 0; i < 10; i++)
        {
            // Six seconds are enough for another try, so each round fails anew, yet the log may
            // get no second error.
            StepSeconds(6);
            Preferences.Set("key", i);
            Preferences.Flush();
        }
        obstacle.Delete();
        Preferences.Save();
        StepSeconds(2);
        // Gives a write that was wrongly begun on the other thread time to show itself.
        Thread.Sleep(50);
        Assert.False(File.Exists(FileName));
        // The next try is due later than two seconds after the request and at most six.
        StepSeconds(4);
        Assert.True(SpinWait.SpinUntil(() => File.Exists(FileName), TimeSpan.FromMinutes(1)));
        Assert.Single(errors);
    }

    [Fact]
    public void Saving_a_large_profile_does_not_hold_up_the_frame()
    {
        var profile = new StringBuilder();
        while (profile.Length < 100_000) profile.Append("{\"Name\":\"Ball\",\"Count\":").Append(profile.Length).Append("},");
        Preferences.File = FileName;
        var best = TimeSpan.MaxValue;
        for (var i = 0; i < 20; i++)
        {
            // The added space makes each text a new one, so there is something to save in each
            // round.
            Preferences.Set("profile", profile.Append(' ').ToString());
            var start = Stopwatch.GetTimestamp();
            Preferences.Save();
            Preferences.WriteIfWanted();
            var time = Stopwatch.GetElapsedTime(start);
            // The best of 20 rounds counts, so that other work on the machine does not fail the
            // test.
            if (time < best) best = time;
        }
        Assert.True(best.TotalMilliseconds < 2, $"{best.TotalMilliseconds} ms");
        Preferences.Flush();
        Preferences.File = FileName;
        Assert.Equal(profile.ToString(), Preferences.GetText("profile"));
    }
}
