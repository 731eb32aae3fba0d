/*
 * Starts the built game on a screen of its own, with .NET told to do without the system's language
 * data, and lets it save a picture of its menu in German. The exit code, the error output and the
 * picture then tell whether it came that far.
 */
using System.Diagnostics;

namespace Ostrelle.Desktop.Tests;

public sealed class SystemLibrariesTests : IDisposable
{
    private readonly string player = Directory.CreateTempSubdirectory("ostrelle-bare-").FullName;

    public void Dispose() => Directory.Delete(player, recursive: true);

    /// <summary>Every developer's system has them, so nobody would notice.</summary>
    [ScreenFact]
    public void The_game_comes_to_its_menu_without_the_systems_tables_of_languages()
    {
        using var screen = new VirtualScreen();
        var picture = Path.Combine(player, "menu.png");
        var start = PlayedGame.Prepare(screen, player, "--png", picture, "--language", "Deutsch");
        start.Environment["DOTNET_SYSTEM_GLOBALIZATION_INVARIANT"] = "1";
        using var game = Process.Start(start)!;
        // Both outputs are pipes and must be read at the same time, or the game would stall on a
        // full one.
        game.OutputDataReceived += static (_, _) => { };
        game.BeginOutputReadLine();
        var errors = game.StandardError.ReadToEnd();
        game.WaitForExit();
        Assert.Equal(0, game.ExitCode);
        Assert.DoesNotContain("Exception", errors);
        Assert.True(File.Exists(picture));
    }
}
