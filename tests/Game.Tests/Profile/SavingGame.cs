using System.Diagnostics;

namespace Ostrelle.Game.Tests;

/// <summary>A <see cref="ProfileSaver"/> in a process of its own, which can be stopped and killed at any moment.</summary>
internal sealed class SavingGame : IDisposable
{
    private readonly string folder;
    private readonly Process process;
    private Task<string> nextLine;
    private int saved;

    public SavingGame(string folder)
    {
        this.folder = folder;
        var start = new ProcessStartInfo("dotnet") { ArgumentList = { typeof(ProfileSaver).Assembly.Location, "save", folder }, RedirectStandardOutput = true };
        start.Environment["TMPDIR"] = Path.GetDirectoryName(folder); // the killed leave what they have there
        process = Process.Start(start)!;
        nextLine = process.StandardOutput.ReadLineAsync();
    }

    /// <summary>Whether this system tells when all threads of a process stand still.</summary>
    public static bool CanStop => OperatingSystem.IsLinux();

    private bool IsStopped => Directory.GetDirectories($"/proc/{process.Id}/task").All(static thread => File.ReadAllText($"{thread}/stat").Split(") ")[^1][0] is 'T' or 'Z');

    /// <summary>Ends when something is saved.</summary>
    public async Task BeginAsync() => await nextLine;

    /// <summary>Copies the game's folder at one moment, and gives the last state that it knew to be on the disk.</summary>
    public async Task<int> CopyAsync(string target)
    {
        Assert.Equal(0, ProcessSignal.Send(process.Id, ProcessSignal.Stop));
        while (!IsStopped) await Task.Delay(1);
        // Whatever the game holds open: .NET's own copies respect that.
        using (var copying = Process.Start("cp", ["-r", folder, target])) await copying.WaitForExitAsync();
        // What it has told comes at once, and nothing else before it goes on.
        while (await Task.WhenAny(nextLine, Task.Delay(5)) == nextLine) await ListenAsync();
        Assert.Equal(0, ProcessSignal.Send(process.Id, ProcessSignal.Continue));
        return saved;
    }

    public async Task<int> KillAsync()
    {
        process.Kill();
        while (await nextLine is not null) await ListenAsync();
        await process.WaitForExitAsync();
        return saved;
    }

    public void Dispose()
    {
        if (!process.HasExited) process.Kill();
        process.Dispose();
    }

    /// <summary>A killed game may end in half a line.</summary>
    private async Task ListenAsync()
    {
        if (int.TryParse(await nextLine ?? throw new InvalidOperationException("The game has ended by itself."), out var state)) saved = Math.Max(saved, state);
        nextLine = process.StandardOutput.ReadLineAsync();
    }
}
