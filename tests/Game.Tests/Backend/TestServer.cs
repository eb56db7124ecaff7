using System.Net;
using Harborside.Server;

namespace Harborside.Game.Tests.Backend;

/// <summary>A real server with a folder of its own, for as long as a test needs it.</summary>
internal sealed class TestServer : IDisposable
{
    private readonly DirectoryInfo _folder = Directory.CreateTempSubdirectory("harborside-test-");

    /// <param name="time">Whose time it shares; otherwise it goes by the world's.</param>
    /// <param name="report">Hears of faults, which otherwise are printed.</param>
    /// <param name="options">What is otherwise than usual.</param>
    public TestServer(TestTime? time = null, Action<Exception>? report = null, ServerOptions? options = null)
    {
        options = (options ?? new()) with { Address = new(IPAddress.Loopback, 0), DataFolder = _folder.FullName };
        if (time != null)
            options = options with { Clock = new SharedClock(time.Device) };
        Host = new GameHost(options with { Report = report ?? options.Report });
        Host.StartAsync().Wait();
    }

    public GameHost Host { get; }

    public string Address => Host.Address;

    public Database Database => Host.Database;

    /// <summary>The whole name of a file in its folder, where those who run a server put their own.</summary>
    public string GetPath(string file)
    {
        var path = Path.Combine(_folder.FullName, file);
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        return path;
    }

    /// <summary>It dies, and keeps its files.</summary>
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
