using System.Net;
using System.Net.Sockets;
using System.Reflection;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.HttpOverrides;
using Microsoft.AspNetCore.Mvc;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Harborside.Server;

/// <summary>
/// Runs the server, embedded in the game or alone. <see cref="Address"/> is available before the start: requests that arrive before
/// <see cref="StartAsync"/> has finished wait for it.
/// </summary>
public sealed class GameHost : IAsyncDisposable
{
    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    // Enough for a hundred players. Each connection can take up to a few megabytes of memory.
    private const int MaxConnections = 500;

    private readonly Socket _socket;
    private WebApplication? _web;
    private Database? _database;
    private IReadOnlyList<IService> _services = [];

    public GameHost(ServerOptions options)
    {
        Options = options;
        _socket = SocketTransportOptions.CreateDefaultBoundListenSocket(options.Address);
        _socket.Listen();
        Address = $"http://{_socket.LocalEndPoint}";
    }

    /// <summary>Scheme, host and port, without a slash at the end.</summary>
    public string Address { get; }

    public ServerOptions Options { get; }

    /// <summary>The constructors of services can already use it.</summary>
    public Database Database => _database!;

    /// <summary>Returns a service. Don't call this in the constructor of another one, because not all exist yet.</summary>
    public T Get<T>()
        where T : IService =>
        _services.OfType<T>().Single();

    /// <exception cref="InvalidDataException">The database is damaged or from another version.</exception>
    public async Task StartAsync()
    {
        CreateFolder();
        _database = OpenDatabase(Path.Combine(Options.DataFolder, "server.db"));
        _services = [.. typeof(IService).Assembly.GetTypes()
            .Where(type => type.IsClass && type.IsAssignableTo(typeof(IService)))
            .Select(type => (IService)Activator.CreateInstance(type, BindingFlags.DoNotWrapExceptions, null, [this], null)!)];
        _web = Build();
        await _web.StartAsync();
    }

    public Task WaitForShutdownAsync() => _web!.WaitForShutdownAsync();

    public async ValueTask DisposeAsync()
    {
        if (_web != null)
            await _web.DisposeAsync();
        _socket.Dispose();
        _database?.Dispose();
    }

    // The folder contains saves, password hashes and email addresses, so only its owner may open it.
    private void CreateFolder()
    {
        if (OperatingSystem.IsWindows())
            Directory.CreateDirectory(Options.DataFolder);
        else
            Directory.CreateDirectory(Options.DataFolder, OwnerOnly);
    }

    // The database in the game only contains copies of what the game itself has, so a new one replaces it.
    private Database OpenDatabase(string path)
    {
        try
        {
            return new Database(path);
        }
        catch (InvalidDataException exception) when (Options.IsEmbedded)
        {
            var replaced = $"{path}.replaced";
            Console.Error.WriteLine($"{exception.Message}. A new one replaces it; the old one is now {replaced}");

            // The files beside it belong to it, so the new one must not find them.
            foreach (var suffix in (string[])["", "-wal", "-shm"])
            {
                File.Delete(replaced + suffix);
                if (File.Exists(path + suffix))
                    File.Move(path + suffix, replaced + suffix);
            }
            return new Database(path);
        }
    }

    private WebApplication Build()
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(kestrel =>
        {
            (kestrel.AddServerHeader, kestrel.Limits.MaxConcurrentConnections) = (false, MaxConnections);
            kestrel.Listen((IPEndPoint)_socket.LocalEndPoint!);
        });
        builder.Services.Configure<SocketTransportOptions>(options => options.CreateBoundListenSocket = _ => _socket);
        builder.Services.Configure<HostOptions>(options => options.ShutdownTimeout = TimeSpan.FromSeconds(2));
        builder.Services.AddRoutingCore().AddRateLimiter(RateLimits.Configure);
        if (Options.IsEmbedded)
            builder.Services.AddSingleton<IHostLifetime, EmbeddedLifetime>();
        var web = builder.Build();
        if (!Options.IsEmbedded && Options.HasRateLimits)
        {
            // Only the header of a reverse proxy on the same computer counts.
            web.UseForwardedHeaders(new ForwardedHeadersOptions { ForwardedHeaders = ForwardedHeaders.XForwardedFor });
            web.UseRateLimiter();
        }
        var handler = new RequestHandler(this);
        foreach (var route in _services.SelectMany(service => service.Routes))
        {
            web.Map(route.Path.EndsWith('/') ? $"{route.Path}{{**{RequestHandler.Subpath}}}" : route.Path, context => handler.HandleAsync(context, route))
                .RequireRateLimiting(route.ChecksSecret ? RateLimits.Secrets : RateLimits.Others)
                .WithMetadata(new RequestSizeLimitAttribute(route.MaxBodyBytes));
        }
        return web;
    }

    // Does nothing, so that the server doesn't react to signals such as Ctrl+C. The game handles them.
    private sealed class EmbeddedLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }
}
