using System.Diagnostics;
using System.Reflection;
using System.Text.Json;

namespace Ostrelle.Desktop.Tests;

/// <summary>The built game, which runs in its window, and somebody with a mouse who does what its lessons ask for.</summary>
internal sealed class PlayedGame : IDisposable
{
    /// <summary>A busy machine draws few frames.</summary>
    private static readonly TimeSpan patience = TimeSpan.FromMinutes(3);

    private static readonly string program = Assembly.GetExecutingAssembly().GetCustomAttributes<AssemblyMetadataAttribute>().First(static a => a.Key == "Program").Value!;

    private readonly VirtualScreen screen;
    private readonly Process process;
    private readonly List<string> story = [];
    private volatile Situation now = new("", "", null, null, []);
    private int flicks;

    public PlayedGame(VirtualScreen screen, string player)
    {
        this.screen = screen;
        // Half the frames leave the processor to the tests beside this one.
        process = Launch(screen, player, "--tell", "--fps", "30");
        process.OutputDataReceived += (_, e) => Hear(e.Data);
        process.ErrorDataReceived += (_, e) => Hear(e.Data);
        process.BeginOutputReadLine();
        process.BeginErrorReadLine();
    }

    public Situation Now => now;

    /// <summary>Starts the game once more in the same folder; the answer is its exit code.</summary>
    public static int StartAgain(VirtualScreen screen, string player, params string[] options)
    {
        using var second = Launch(screen, player, options);
        if (!second.WaitForExit(patience)) second.Kill();
        second.WaitForExit();
        return second.ExitCode;
    }

    /// <summary>Flicks the ball, clicks where a lesson points, and otherwise on what promises play.</summary>
    public void PlayUntil(Func<Situation, bool> isReached, string place)
    {
        for (var start = Stopwatch.StartNew(); !isReached(now);)
        {
            if (process.HasExited || start.Elapsed > patience) Fail(place);
            var seen = now;
            if (seen.Lesson is { } lesson) Click(lesson, "follows the lesson");
            else if (seen.Ball is { } ball) Flick(ball);
            else if (seen.Buttons.FirstOrDefault(static button => button.Name == "Continue" || button.Name.StartsWith("PLAY", StringComparison.Ordinal)) is { } play) Click(play.Place, "clicks on " + play.Name);
            // What he has done takes a moment to show; a lesson's text may want a second click.
            for (var wait = Stopwatch.StartNew(); ReferenceEquals(now, seen) && wait.ElapsedMilliseconds < 1500;) Thread.Sleep(20);
        }
    }

    /// <summary>By the window's X.</summary>
    public void Close()
    {
        Note("closes the window");
        screen.CloseWindows();
        AwaitEnd();
    }

    /// <summary>Its shell tells the game, and so does the system.</summary>
    public void CloseTerminal()
    {
        Note("closes the terminal");
        for (var i = 0; i < 2; i++)
        {
            _ = ProcessSignal.Send(process.Id, ProcessSignal.HangUp);
            // The second time comes when the window is gone, and the game still has to end its service.
            Thread.Sleep(150);
        }
        AwaitEnd();
    }

    public void Dispose()
    {
        if (!process.HasExited) process.Kill();
        process.WaitForExit();
        process.Dispose();
    }

    private void AwaitEnd()
    {
        if (!process.WaitForExit(patience) || process.ExitCode != 0) Fail("the end");
    }

    private static Process Launch(VirtualScreen screen, string player, params string[] options) => Process.Start(Prepare(screen, player, options))!;

    /// <summary>The program as it is built, on that screen.</summary>
    internal static ProcessStartInfo Prepare(VirtualScreen screen, string player, params string[] options)
    {
        // Whoever runs the tests may have shut his ears to a closing terminal, and what he starts would inherit that.
        var start = new ProcessStartInfo("env", ["--default-signal=HUP", "dotnet", program, "--player", player, .. options]) { RedirectStandardOutput = true, RedirectStandardError = true };
        // Nobody who runs the tests wants to hear it, or to see it on his own desktop.
        (start.Environment["DISPLAY"], start.Environment["SDL_VIDEO_DRIVER"], start.Environment["SDL_AUDIO_DRIVER"]) = (screen.Name, "x11", "dummy");
        return start;
    }

    private void Click(Place place, string why)
    {
        Note($"{why} at {place.X},{place.Y}");
        screen.MoveMouse(place.X, place.Y);
        Thread.Sleep(50);
        screen.PressButton();
        Thread.Sleep(50);
        screen.LetButtonGo();
    }

    /// <summary>Beside the wall, mostly on the right, and each time a little differently: a stroke that misses would miss again.</summary>
    private void Flick(Place ball)
    {
        const int steps = 12;
        int[] sides = [80, 100, 65, 90, -90], rises = [270, 300, 240];
        var (side, rise) = (sides[flicks % sides.Length], rises[flicks++ % rises.Length]);
        Note($"flicks the ball at {ball.X},{ball.Y} by {side},{rise}");
        screen.MoveMouse(ball.X, ball.Y);
        Thread.Sleep(50);
        screen.PressButton();
        for (var step = 1; step <= steps; step++)
        {
            Thread.Sleep(12);
            screen.MoveMouse(ball.X + side * step / steps, ball.Y - rise * step / steps);
        }
        screen.LetButtonGo();
    }

    private void Hear(string? line)
    {
        if (line is null) return;
        if (line.StartsWith(Teller.Opening, StringComparison.Ordinal)) now = JsonSerializer.Deserialize<Situation>(line.AsSpan(Teller.Opening.Length))!;
        Note(line);
    }

    private void Note(string line)
    {
        lock (story) story.Add($"{DateTime.Now:HH:mm:ss.f} {line}");
    }

    private void Fail(string place)
    {
        var picture = Path.Combine(AppContext.BaseDirectory, "played-game.png");
        File.WriteAllBytes(picture, screen.TakePicture());
        lock (story) Assert.Fail($"The player doesn't come to {place}. What he sees: {picture}\n{string.Join('\n', story.TakeLast(40))}");
    }
}
