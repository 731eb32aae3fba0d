using System.Diagnostics;

namespace Ostrelle.Game.Tests;

public class ProfileCrashTests : GameTest
{
    private const int Games = 8;
    private const int KillsEach = 25;

    [Fact]
    [Trait("Category", "Slow")]
    public async Task A_profile_is_whole_whenever_the_game_is_killed()
    {
        var folder = Directory.CreateTempSubdirectory("ostrelle-kills-").FullName;
        var home = Environment.CurrentDirectory;
        try
        {
            for (var round = 0; round < KillsEach; round++)
            {
                var saved = await Task.WhenAll(Enumerable.Range(0, Games).Select(game => SaveAndKill(Path.Combine(folder, $"{game}"))));
                for (var game = 0; game < Games; game++) Check(Path.Combine(folder, $"{game}"), saved[game]);
            }
        }
        finally
        {
            Preferences.File = null;
            Environment.CurrentDirectory = home;
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Gives the last state that the game knew to be on the disk.</summary>
    private static async Task<int> SaveAndKill(string folder)
    {
        var start = new ProcessStartInfo("dotnet") { ArgumentList = { typeof(ProfileSaver).Assembly.Location, "save", folder }, RedirectStandardOutput = true };
        start.Environment["TMPDIR"] = Path.GetDirectoryName(folder); // the killed leave what they have there
        using var game = Process.Start(start)!;
        var saved = int.Parse(await game.StandardOutput.ReadLineAsync() ?? "0");
        await Task.Delay(Random.Shared.Next(30));
        game.Kill();
        foreach (var line in (await game.StandardOutput.ReadToEndAsync()).Split('\n'))
            if (int.TryParse(line, out var later)) saved = Math.Max(saved, later);
        await game.WaitForExitAsync();
        return saved;
    }

    private void Check(string folder, int saved)
    {
        ClassState.Reset();
        UserFolder.Enter(folder);
        var user = UserData.Load();
        Assert.True(ProfileSaver.IsWhole(user), $"A torn profile at {user.Score}.");
        Assert.True(user.Score >= saved, $"{saved} was on the disk, {user.Score} is there.");
        Assert.Empty(Directory.GetFiles(folder, "*unreadable*"));
        Assert.False(Preferences.Has("playerData.json.bad"));
        Preferences.File = null;
    }
}
