using System.Net.Sockets;
using System.Runtime.InteropServices;
using Microsoft.Data.Sqlite;
using Ostrelle.Backend;
using Ostrelle.Backend.Storage;

// The service on its own. "backup FILE" before the settings copies the database, also while a service runs on it.
GameService service;
try
{
    if (args is ["backup", var copy, .. var rest])
    {
        Database.Copy(ServiceOptions.Read(rest).Database, copy);
        return 0;
    }
    service = await GameService.StartAsync(ServiceOptions.Read(args));
}
catch (Exception e) when (e is SettingException or NewerDatabaseException or IOException or SocketException or SqliteException)
{
    Console.Error.WriteLine(e.Message);
    return 1;
}
await using var running = service;
Console.WriteLine($"The service listens on {service.Address}");

var end = new TaskCompletionSource();
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
await end.Task;
return 0;

void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    end.TrySetResult();
}
