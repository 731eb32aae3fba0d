/*
 * Reads the settings, then either copies the database and ends, or starts the service and waits
 * for its end. A failure caught on the way goes to standard error as one message, with exit code
 * 1.
 */
using System.Net.Sockets;
using Microsoft.Data.Sqlite;
using Ostrelle.Backend;
using Ostrelle.Backend.Storage;

// The service on its own. "backup FILE" before the settings makes a copy of its database, also while it runs.
var copy = args is ["backup", var file, ..] ? file : null;
ServiceOptions options;
GameService service;
try
{
    // Of "backup a.db X" only X is read as settings.
    options = ServiceOptions.Read(copy is null ? args : args[2..], runs: copy is null);
}
catch (SettingException e)
{
    return Fail(e.Message);
}
// A second try, because its handlers name settings that must have been read by then.
try
{
    if (copy is not null)
    {
        Database.Copy(options.Database, copy);
        return 0;
    }
    service = await GameService.StartAsync(options);
}
catch (SqliteException e)
{
    return Fail($"The database '{options.Database}' can't be {(copy is null ? "opened" : $"copied to '{copy}'")}: {e.Message}");
}
catch (SocketException e)
{
    return Fail($"Nobody can listen on {options.Listen}: {e.Message}");
}
catch (Exception e) when (e is NewerDatabaseException or IOException or UnauthorizedAccessException)
{
    return Fail(e.Message);
}
// Disposes of the service also when the wait throws; no handler above catches that.
await using var running = service;
await service.WaitForEndAsync();
return 0;

static int Fail(string why)
{
    Console.Error.WriteLine(why);
    return 1;
}
