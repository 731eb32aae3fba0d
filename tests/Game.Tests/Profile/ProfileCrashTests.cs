namespace Ostrelle.Game.Tests;

[Collection(TestQueue.Long)]
public class ProfileCrashTests : GameTest
{
    private const int Games = 8;

    /// <summary>How often each game is killed, and stopped before that: what lies on the disk then is what a kill would leave, without a new start.</summary>
    private static readonly (int Kills, int Stops) each = SavingGame.CanStop ? (3, 8) : (25, 0);

    [Fact]
    [Trait("Category", "Slow")]
    public async Task A_profile_is_whole_whenever_the_game_is_killed()
    {
        var folder = Directory.CreateTempSubdirectory("ostrelle-kills-").FullName;
        var home = Environment.CurrentDirectory;
        try
        {
            for (var round = 0; round < each.Kills; round++)
            {
                var found = await Task.WhenAll(Enumerable.Range(0, Games).Select(game => SaveAndKill(Path.Combine(folder, $"{game}"), seed: round * Games + game)));
                foreach (var (place, saved) in found.SelectMany(static places => places)) Check(place, saved);
            }
        }
        finally
        {
            Preferences.File = null;
            Environment.CurrentDirectory = home;
            Directory.Delete(folder, recursive: true);
        }
    }

    /// <summary>Gives what was found on the disk, each with the last state that the game knew to be there.</summary>
    private static async Task<List<(string Folder, int Saved)>> SaveAndKill(string folder, int seed)
    {
        var chance = new Random(seed);
        List<(string, int)> found = [];
        using var game = new SavingGame(folder);
        await game.BeginAsync();
        for (var i = 0; i < each.Stops; i++)
        {
            await Task.Delay(chance.Next(30));
            var copy = $"{folder}-{seed}-{i}";
            found.Add((copy, await game.CopyAsync(copy)));
        }
        await Task.Delay(chance.Next(30));
        found.Add((folder, await game.KillAsync()));
        return found;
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
