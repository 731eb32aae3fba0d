using System.Runtime.InteropServices;
using Ostrelle.Backend;
using Ostrelle.Backend.Storage;

// The service on its own: settings come from the command line (--Secret …), the environment or appsettings.json.
GameService service;
try
{
    service = await GameService.StartAsync(ServiceOptions.Read(args));
}
catch (Exception e) when (e is ArgumentException or NewerDatabaseException or IOException)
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
