using Ostrelle.Backend;

// The service on its own: settings come from the command line (--Secret …), the environment or appsettings.json.
await using var service = await GameService.StartAsync(ServiceOptions.Read(args));
Console.WriteLine($"The service listens on {service.Address}");
await service.WaitForShutdownAsync();
