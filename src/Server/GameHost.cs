using System.Net;
using System.Net.Sockets;
using System.Reflection;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Server.Kestrel.Core;
using Microsoft.AspNetCore.Server.Kestrel.Transport.Sockets;
using Microsoft.Extensions.DependencyInjection;
using Microsoft.Extensions.Hosting;

namespace Harborside.Server;

/// <summary>
/// The server behind the game. Its address is there as soon as the object is: who asks before <see cref="StartAsync"/> has finished is
/// answered right after.
/// </summary>
public sealed class GameHost : IAsyncDisposable
{
    /// <summary>Accounts, towns, and all else that must not get lost.</summary>
    internal const string MainFile = "server.db";

    private const int MaxConnections = 10_000;

    // SQLite makes files beside each of its own.
    private const int RoomToStart = 1 << 20;

    private const UnixFileMode OwnerOnly = UnixFileMode.UserRead | UnixFileMode.UserWrite | UnixFileMode.UserExecute;

    private readonly Socket _socket;
    private WebApplication? _web;
    private Database? _database;
    private ReportDatabase? _reports;
    private Maintenance? _maintenance;

    public GameHost(ServerOptions options)
    {
        Options = options;
        Disk = new DiskSpaceGuard(options.StorageFolder, options.Report);
        _socket = new Socket(options.Address.AddressFamily, SocketType.Stream, ProtocolType.Tcp)
        {
            // Otherwise the system keeps megabytes for each of those who don't read.
            SendBufferSize = 4 * Router.Piece,
        };
        _socket.Bind(options.Address);
        _socket.Listen(MaxConnections);
        Address = $"{(options.Certificates == null ? "http" : "https")}://{_socket.LocalEndPoint}";
    }

    /// <summary>Scheme, host and port, without a slash at the end.</summary>
    public string Address { get; }

    public ServerOptions Options { get; }

    /// <summary>There for the services from their constructors on.</summary>
    public Database Database => _database!;

    /// <summary>Where goes what may get lost.</summary>
    public ReportDatabase Reports => _reports!;

    /// <summary>A newer version keeps the accounts here, and nobody can sign in before the game is updated.</summary>
    internal bool IsOutdated { get; private set; }

    internal DiskSpaceGuard Disk { get; }

    internal Maintenance Maintenance => _maintenance!;

    /// <summary>Large requests lie there until they are complete.</summary>
    internal string IncomingFolder => Path.Combine(Options.StorageFolder, "incoming");

    internal IReadOnlyList<IService> Services { get; private set; } = [];

    /// <summary>Another service. Constructors can't count on the others; requests can.</summary>
    public T Get<T>()
        where T : IService =>
        Services.OfType<T>().Single();

    public void Report(Exception exception) => Options.Report(exception);

    public async Task StartAsync()
    {
        CreateFolders();
        if (!Options.IsEmbedded && !Disk.IsPlenty())
            Disk.GiveUp(RoomToStart);
        try
        {
            using var room = Disk.Open();
            OpenServices(MainFile);
        }
        catch (NewerDatabaseException exception) when (Options.IsEmbedded)
        {
            // What is on can be seen without an account.
            Report(exception);
            IsOutdated = true;
            _database!.Dispose();
            OpenServices("meanwhile.db");
        }
        _web = Build();
        _web.Run(new Router(this).HandleAsync);
        await _web.StartAsync();
    }

    public Task WaitForShutdownAsync() => _web!.WaitForShutdownAsync();

    public async ValueTask DisposeAsync()
    {
        if (_web != null)
            await _web.DisposeAsync();
        if (_maintenance != null)
            await _maintenance.DisposeAsync();
        _socket.Dispose();
        _reports?.Database.Dispose();
        _database?.Dispose();
    }

    // What lies there is nobody else's business: towns, passwords, addresses.
    private void CreateFolders()
    {
        Directory.CreateDirectory(Options.StorageFolder);
        if (Options.IsEmbedded)
            return;
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(Options.StorageFolder, OwnerOnly);

        // A server that was killed leaves halves behind.
        if (Directory.Exists(IncomingFolder))
            Directory.Delete(IncomingFolder, recursive: true);
        Directory.CreateDirectory(IncomingFolder);
    }

    private void OpenServices(string file)
    {
        // Inside a game there are only copies of what the game has itself. Alone, the server leaves the file to those who run it.
        _database = Options.IsEmbedded ? OpenOrReplace(file) : new Database(Path.Combine(Options.StorageFolder, file), disk: Disk);
        _reports = Options.IsEmbedded ? new ReportDatabase(_database) : new ReportDatabase(OpenOrReplace("reports.db", Options.MaxReportBytes), Disk);
        _maintenance = new Maintenance(this);
        Services = [.. typeof(IService).Assembly.GetTypes()
            .Where(type => type.IsClass && type.IsAssignableTo(typeof(IService)))
            .Select(type => (IService)Activator.CreateInstance(type, BindingFlags.DoNotWrapExceptions, null, [this], null)!)];
    }

    // A damaged one is laid aside; but reports may not be kept for longer than was promised.
    private Database OpenOrReplace(string name, long? mostBytes = null)
    {
        var path = Path.Combine(Options.StorageFolder, name);
        try
        {
            return new Database(path, mostBytes);
        }
        catch (DamagedDatabaseException exception)
        {
            Report(exception);
            foreach (var file in Directory.GetFiles(Options.StorageFolder, $"{name}*"))
            {
                if (Options.IsEmbedded)
                    File.Move(file, Path.Combine(Options.StorageFolder, $"damaged_{Path.GetFileName(file)}"), overwrite: true);
                else
                    File.Delete(file);
            }
            return new Database(path, mostBytes);
        }
    }

    private WebApplication Build()
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(Configure);
        builder.Services.Configure<SocketTransportOptions>(options => options.CreateBoundListenSocket = _ => _socket);
        if (Options.IsEmbedded)
            builder.Services.AddSingleton<IHostLifetime, GuestLifetime>();
        builder.Services.Configure<HostOptions>(options => options.ShutdownTimeout = TimeSpan.FromSeconds(2));
        return builder.Build();
    }

    // Only the game decides when its program ends: signals from outside are its business.
    private sealed class GuestLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }

    private void Configure(KestrelServerOptions kestrel)
    {
        (kestrel.AddServerHeader, kestrel.Limits.MaxConcurrentConnections) = (false, MaxConnections);
        kestrel.Limits.RequestHeadersTimeout = TimeSpan.FromSeconds(10);

        // Per connection, for what clients send while their requests wait. The default is 1 MB.
        kestrel.Limits.MaxRequestBufferSize = 64 << 10;

        // Games let go of a connection after a minute: sooner, and a request could meet the end of its own.
        kestrel.Limits.KeepAliveTimeout = TimeSpan.FromSeconds(70);
        kestrel.Listen((IPEndPoint)_socket.LocalEndPoint!, listen =>
        {
            listen.Protocols = HttpProtocols.Http1;
            listen.Use(new ConnectionLimiter(Options.Proxy, MaxConnections).Guard);
            if (Options.Certificates is { } certificates)
            {
                listen.UseHttps(https =>
                    (https.ServerCertificate, https.ServerCertificateChain) = (certificates.First(certificate => certificate.HasPrivateKey), certificates));
            }
        });
    }
}
