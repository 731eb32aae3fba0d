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
        Environment.CurrentDirectory = Path.GetTempPath();
        Directory.Delete(folder, recursive: true);
    }

    /// <summary>As a backup may hold it for a while.</summary>
    [Fact]
    public async Task A_database_that_somebody_holds_holds_up_no_game()
    {
        using var holder = new SqliteConnection("Data Source=service.db;Pooling=False");
        holder.Open();
        Execute("CREATE TABLE other(x)");
        Execute("BEGIN EXCLUSIVE");

        using var service = new OwnService();
        Assert.Equal(ReachabilityStatus.PendingVerification, ReachabilityVerifier.ForcedStatus);
        FrameLoop.Step(1.1f);
        service.Follow();
        Assert.Equal(ReachabilityStatus.Offline, ReachabilityVerifier.ForcedStatus);

        Execute("ROLLBACK");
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
