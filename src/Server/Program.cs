using Harborside.Server;

// Runs the server alone, as ./serve starts it.
if (ServerOptions.Parse(args) is not { } options)
{
    Console.Error.WriteLine($"Usage: {ServerOptions.Usage}");
    return 2;
}
await using var host = new GameHost(options);
await host.StartAsync();
Console.WriteLine($"The server of Harborside answers at {host.Address} and stores its data in {options.DataFolder}");
await host.WaitForShutdownAsync();
return 0;
