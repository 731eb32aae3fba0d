using System.Runtime.InteropServices;
using Ostrelle.Backend;

// The service on its own: settings come from the command line (--Secret …), the environment or appsettings.json.
await using var service = await GameService.StartAsync(ServiceOptions.Read(args));
Console.WriteLine($"The service listens on {service.Address}");

var end = new TaskCompletionSource();
using var interrupt = PosixSignalRegistration.Create(PosixSignal.SIGINT, End);
using var terminate = PosixSignalRegistration.Create(PosixSignal.SIGTERM, End);
await end.Task;

void End(PosixSignalContext signal)
{
    signal.Cancel = true;
    end.TrySetResult();
}
