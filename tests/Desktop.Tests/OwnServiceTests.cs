/*
 * Runs the game's own service against a database in a fresh temporary folder. The constructor
 * enters that folder, so the relative name "service.db" leads the tests' own connections to the
 * file that the service is to find there. Each test first puts the file into an awkward condition,
 * then starts the service and reads the outcome from static state, ProductConfig or
 * ReachabilityVerifier.
 */
using Microsoft.Data.Sqlite;

// The working folder, which this class changes, is the whole program's.
[assembly: CollectionBehavior(DisableTestParallelization = true)]

namespace Ostrelle.Desktop.Tests;

public sealed class OwnServiceTests : IDisposable
{
    private readonly string folder = Directory.CreateTempSubdirectory("ostrelle-service-").FullName;

    public OwnServiceTests()
    {
        GameCulture.Install();
        Startup.Prepare();
        UserFolder.Enter(folder);
    }

    public void Dispose()
    {
        Preferences.File = null;
        // The folder must not be the working folder any more when it is deleted, which some
        // systems refuse.
        Environment.CurrentDirectory = Path.GetTempPath();
        Directory.Delete(folder, recursive: true);
    }

    [Fact]
    public void A_newer_versions_database_is_left_alone_and_the_game_knows_why_it_is_offline()
    {
        // Without pooling, disposing of the connection really closes the file before the service
        // opens it.
        using (var newer = new SqliteConnection("Data Source=service.db;Pooling=False"))
        {
            newer.Open();
            using var command = newer.CreateCommand();
            command.CommandText = "PRAGMA user_version = 1000";
            command.ExecuteNonQuery();
        }
        using var service = new OwnService();
        service.Wait();
        Assert.Equal((false, true), (ProductConfig.HasService, ProductConfig.IsServiceNewer));
    }

    /// <summary>As a backup may hold it for a while.</summary>
    [Fact]
    public async Task A_database_that_somebody_holds_holds_up_no_game()
    {
        using var holder = new SqliteConnection("Data Source=service.db;Pooling=False");
        holder.Open();
        Execute("CREATE TABLE other(x)");
        // The exclusive lock is taken at once and lasts until the ROLLBACK below, so the service
        // starts against a locked file.
        Execute("BEGIN EXCLUSIVE");

        using var service = new OwnService();
        Assert.Equal(ReachabilityStatus.PendingVerification, ReachabilityVerifier.ForcedStatus);
        FrameLoop.Step(1.1f);
        service.Follow();
        Assert.Equal(ReachabilityStatus.Offline, ReachabilityVerifier.ForcedStatus);

        Execute("ROLLBACK");
        // Null means that no status is forced any more. Follow has to be called in each round,
        // because the test draws no frames that might do it.
        while (ReachabilityVerifier.ForcedStatus is not null)
        {
            await Task.Delay(10);
            service.Follow();
        }
        using var web = new HttpClient();
        Assert.Equal("Ostrelle", await web.GetStringAsync(service.Address));

        void Execute(string statement)
        {
            using var command = holder.CreateCommand();
            command.CommandText = statement;
            command.ExecuteNonQuery();
        }
    }
}
