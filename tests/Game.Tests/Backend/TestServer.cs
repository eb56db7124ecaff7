using System.Net;
using System.Net.Sockets;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

/// <summary>A real server with a temporary folder.</summary>
internal sealed class TestServer : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("harborside-test-");

    /// <param name="time">The test whose clock the server uses; otherwise it uses the real time.</param>
    /// <param name="report">Receives internal errors, which are printed otherwise.</param>
    /// <param name="options">Options that differ from the defaults.</param>
    public TestServer(TestTime? time = null, Action<Exception>? report = null, ServerOptions? options = null)
    {
        options = (options ?? new() { HasRateLimits = false }) with { Address = new(IPAddress.Loopback, 0), DataFolder = _folder.FullName };
        if (time != null)
            options = options with { Clock = new SharedClock(time.Device) };
        Host = new GameHost(options with { Report = report ?? options.Report });
        Host.StartAsync().Wait();
    }

    public GameHost Host { get; }

    public string Address => Host.Address;

    public Database Database => Host.Database;

    /// <summary>Returns a port that no program uses.</summary>
    public static int FindPort()
    {
        using var listener = new TcpListener(IPAddress.Loopback, 0);
        listener.Start();
        return ((IPEndPoint)listener.LocalEndpoint).Port;
    }

    /// <summary>Returns the full path of a file in the server's data folder, where its operator puts settings.</summary>
    public string GetPath(string file)
    {
        var path = Path.Combine(_folder.FullName, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        return path;
    }

    /// <summary>Stops the server and keeps its files.</summary>
    public void Stop() => Host.DisposeAsync().AsTask().Wait();

    public void Dispose()
    {
        Stop();
        _folder.Delete(recursive: true);
    }

    private sealed class SharedClock(ManualTime time) : TimeProvider
    {
        public override DateTimeOffset GetUtcNow() => time.UtcNow;
    }
}
