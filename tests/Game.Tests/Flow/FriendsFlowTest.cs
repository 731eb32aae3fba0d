/*
 * Runs a real service on a database in the test's folder and lets one game at a time play against
 * it as Ann or Bob. StartServiceAsync comes first, since it makes the two players and their
 * friendship; Play then launches a game for one of them. PlayUntilKept looks straight into the
 * service's database, past anything that the game shows.
 */
using Ostrelle.Backend;
using Ostrelle.Backend.Storage;

namespace Ostrelle.Game.Tests;

/// <summary>Two friends of one service, one after the other on this machine.</summary>
public abstract class FriendsFlowTest : FlowTest
{
    private readonly ServiceOptions options;

    protected FriendsFlowTest() => options = new()
    {
        Secret = ProductSettings.pInstance._SecretKey, ScrambleKey = ProductSettings.pInstance._ScrambleKey, Database = Path.Combine(Folder, "service.db"),
    };

    protected static string Ann { get; } = new('a', 32);

    protected static string Bob { get; } = new('b', 32);

    /// <summary>
    /// Both inserts skip rows that exist, so a second start on the same database keeps what was
    /// there. A test that depends on the time of day passes its own clock.
    /// </summary>
    protected async Task<GameService> StartServiceAsync(TimeProvider clock = null)
    {
        var service = await GameService.StartAsync(options, clock);
        using var database = new Database(options.Database);
        foreach (var player in new[] { Ann, Bob })
            await database.WriteAsync("INSERT INTO players (id, is_guest, country, place, card) VALUES ($0, 1, '', 0, $1) ON CONFLICT DO NOTHING", player, $$"""{"_UUID":"{{player}}","_BuddyCode":"{{player[0]}}"}""");
        // Friendship is stored once for each direction, so that either player finds the other.
        await database.WriteAsync("INSERT INTO friends (player, friend) VALUES ($0, $1), ($1, $0) ON CONFLICT DO NOTHING", Ann, Bob);
        return service;
    }

    /// <summary>
    /// Each player has a folder, so progress survives when the same one plays again later. Returns
    /// only at an idle menu with the one friend loaded, as the friend tests need.
    /// </summary>
    protected void Play(GameService service, string player)
    {
        Launch(service.Address, () =>
        {
            UserFolder.Enter(Path.Combine(Folder, player));
            // The first launch takes the player's id as the device's, and later ones keep what the
            // file holds.
            File.WriteAllText("device-id", File.Exists("device-id") ? File.ReadAllText("device-id") : player);
        });
        PlayInRealTimeUntil(static () => IsAtMenu && !GuiManager.pProcessing && FriendManager.pFriends.Count == 1);
    }

    /// <summary>The guest becomes an account.</summary>
    protected void Connect()
    {
        FacebookManager.Login();
        PlayInRealTimeUntil(static () => Scenes.FindFirst<SocialDialog>() is { isInteractive: true });
        var question = Scenes.FindFirst<SocialDialog>();
        question._Name.Value = "Ann";
        question.Confirm();
        PlayInRealTimeUntil(static () => UserData.pIsAgreed && FacebookManager.pIsLoggedIn);
    }

    /// <summary>Until the service has written down what a game has sent.</summary>
    protected void PlayUntilKept(string query, params object[] values)
    {
        using var database = new Database(options.Database);
        PlayInRealTimeUntil(() => database.Read<string>(query, values) is not null);
    }
}
