using System.Net;
using Harborside.Server;

namespace Harborside.Game.Backend;

/// <summary>The server inside the game. It starts on a worker thread when its address is first requested.</summary>
internal sealed class EmbeddedServer(string dataFolder)
{
    private readonly Lock _lock = new();
    private GameHost? _host;
    private Task _starting = Task.CompletedTask;

    /// <summary>Requests to this address are answered as soon as the server has started.</summary>
    public string Address
    {
        get
        {
            lock (_lock)
            {
                if (_host == null)
                    Start(_host = CreateHost());
                return _host.Address;
            }
        }
    }

    /// <summary>Stops the server, and waits until it has ended.</summary>
    public void Stop()
    {
        _starting.Wait();
        if (_host is { } host)
            Task.Run(async () => await host.DisposeAsync()).Wait();
    }

    private GameHost CreateHost() => new(new ServerOptions
    {
        Address = new IPEndPoint(IPAddress.Loopback, 0),
        DataFolder = dataFolder,
        IsEmbedded = true,
        Report = Log.Exception,
    });

    private void Start(GameHost host) => _starting = Task.Run(async () =>
    {
        try
        {
            await host.StartAsync();
        }
        catch (Exception exception)
        {
            // Closes the socket of the server, so that requests fail at once instead of waiting for a response.
            Log.Exception(exception);
            await host.DisposeAsync();
        }
    });
}
