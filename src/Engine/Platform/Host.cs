using System.Diagnostics;

namespace Ostrelle.Engine;

/// <summary>What the game may ask of the system around it. This one only remembers, for runs without a window.</summary>
public class Host
{
    /// <summary>The addresses that the game has opened, the latest last.</summary>
    public List<string> Opened { get; } = [];

    public virtual string Clipboard { get; set; } = "";

    /// <summary>The game has the whole monitor.</summary>
    public virtual bool FillsScreen { get; set; }

    /// <summary>How often the game has called the player back.</summary>
    public int Calls { get; private set; }

    public virtual void Open(string address) => Opened.Add(address);

    /// <summary>The desktop shows that the window wants to be looked at.</summary>
    public virtual void CallPlayer() => Calls++;

    /// <summary>Tells the player what the game itself has no means to show, and waits until he has read it.</summary>
    public virtual void Tell(string text) => Log.Message(text);

    /// <summary>Gives an address to the desktop's own opener, as one argument and never through a shell.</summary>
    protected static void OpenWithSystem(string address)
    {
        var start = OperatingSystem.IsWindows()
            ? new ProcessStartInfo(address) { UseShellExecute = true }
            : new ProcessStartInfo(OperatingSystem.IsMacOS() ? "open" : "xdg-open")
            {
                ArgumentList = { address }, RedirectStandardOutput = true, RedirectStandardError = true,
            };
        try
        {
            if (Process.Start(start) is { } opener) _ = FollowAsync(opener, address);
        }
        catch (Exception e)
        {
            Miss(address, e.Message);
        }
    }

    /// <summary>Where no program is set up for an address, the opener comes, but soon goes with an error.</summary>
    private static async Task FollowAsync(Process opener, string address)
    {
        using (opener)
        {
            using var patience = new CancellationTokenSource(TimeSpan.FromSeconds(5));
            try
            {
                await opener.WaitForExitAsync(patience.Token).ConfigureAwait(false);
                if (!OperatingSystem.IsWindows() && opener.ExitCode != 0) Miss(address, $"the opener ended with {opener.ExitCode}");
            }
            catch (OperationCanceledException)
            {
                // It has become the program itself.
            }
        }
    }

    private static void Miss(string address, string reason)
    {
        Log.Warning($"Nothing on this system opens '{address}': {reason}");
        Notices.Add(() => Application.Unopened.Raise(address));
    }
}
