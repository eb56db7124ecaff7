using System.Net;
using System.Net.Sockets;
using System.Reflection;
using System.Security.Authentication;
using Microsoft.AspNetCore.Builder;
using Microsoft.AspNetCore.Hosting;
using Microsoft.AspNetCore.Server.Kestrel.Core;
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
    /// <summary>The name of the database with accounts, saves, and everything else that must not get lost.</summary>
    internal const string MainFile = "server.db";

    private const int MaxConnections = 10_000;

    // Options of TCP sockets in Linux for which .NET has no names.
    private const int LinuxUserTimeout = 18, LinuxNotSentLowWaterMark = 25;

    // How much of a response Linux buffers for each connection beyond what it has sent already.
    private const int MaxUnsentBytes = 16 << 10;

    // How much the server buffers for each connection of what clients send while their requests wait. The default is 1 MB. Linux buffers about as much again.
    private const int MaxUnreadBytes = 64 << 10;

    // How much of the reserved space to free before the start on a full disk. SQLite creates additional files beside each database.
    private const int BytesToStart = 1 << 20;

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
            // Otherwise the system buffers megabytes for each client that doesn't read its response, or that sends requests faster than they are handled.
            SendBufferSize = 4 * Router.ChunkBytes,
            ReceiveBufferSize = MaxUnreadBytes,
        };

        // The address [::] stands for all addresses. Without this option, clients with IPv4 couldn't connect to it.
        if (options.Address.Address.Equals(IPAddress.IPv6Any))
            _socket.DualMode = true;
        if (OperatingSystem.IsLinux() && !options.IsEmbedded)
            LimitUnreadResponses();
        _socket.Bind(options.Address);
        _socket.Listen(MaxConnections);
        Address = $"{(options.Certificates == null ? "http" : "https")}://{_socket.LocalEndPoint}";
    }

    /// <summary>Scheme, host and port, without a slash at the end.</summary>
    public string Address { get; }

    public ServerOptions Options { get; }

    /// <summary>The main database. The constructors of services can already use it.</summary>
    public Database Database => _database!;

    /// <summary>The database for analytics and other reports, which may get lost.</summary>
    public ReportDatabase Reports => _reports!;

    /// <summary>Whether a newer version of the game has upgraded the database. Then nobody can sign in until this game is updated.</summary>
    internal bool IsOutdated { get; private set; }

    internal DiskSpaceGuard Disk { get; }

    internal Maintenance Maintenance => _maintenance!;

    /// <summary>The folder in which large requests are buffered while they are received.</summary>
    internal string IncomingFolder => Path.Combine(Options.StorageFolder, "incoming");

    internal IReadOnlyList<IService> Services { get; private set; } = [];

    /// <summary>Returns a service. Don't call this in the constructor of another one, because not all exist yet.</summary>
    public T Get<T>()
        where T : IService =>
        Services.OfType<T>().Single();

    public void Report(Exception exception) => Options.Report(exception);

    public async Task StartAsync()
    {
        CreateFolders();
        if (!Options.IsEmbedded && !Disk.HasSpaceForLargeRequests())
            Disk.ReleaseReserve(BytesToStart);
        try
        {
            using var room = Disk.AllowWriting();
            OpenServices(MainFile);
        }
        catch (NewerDatabaseException exception) when (Options.IsEmbedded)
        {
            // Events and other services without accounts still work, with a database of their own.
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

    // Linux keeps what a client doesn't read for many minutes, even if the connection was closed. Without these limits, one address could fill the memory
    // that Linux has for all connections in less than a minute, with new connections that request a file and never read it.
    private void LimitUnreadResponses()
    {
        try
        {
            _socket.SetRawSocketOption((int)SocketOptionLevel.Tcp, LinuxNotSentLowWaterMark, BitConverter.GetBytes(MaxUnsentBytes));
            _socket.SetRawSocketOption(
                (int)SocketOptionLevel.Tcp, LinuxUserTimeout, BitConverter.GetBytes((int)Options.TransferTimeout.TotalMilliseconds));
        }
        catch (SocketException exception)
        {
            // Some systems run programs for Linux, but lack these options. The server works there too, without these limits.
            Report(exception);
        }
    }

    // The folder contains saves, password hashes and email addresses, so only its owner may open it.
    private void CreateFolders()
    {
        Directory.CreateDirectory(Options.StorageFolder);
        if (Options.IsEmbedded)
            return;
        if (!OperatingSystem.IsWindows())
            File.SetUnixFileMode(Options.StorageFolder, OwnerOnly);

        // A server that was killed has left incomplete requests.
        Directory.CreateDirectory(IncomingFolder);
        foreach (var file in Directory.EnumerateFiles(IncomingFolder))
            File.Delete(file);

        // The server's own user can't receive saves in a folder that root has created. So this user replaces the folder, and root keeps it.
        if (!Environment.IsPrivilegedProcess && !Directory.EnumerateFileSystemEntries(IncomingFolder).Any())
        {
            Directory.Delete(IncomingFolder);
            Directory.CreateDirectory(IncomingFolder);
        }
    }

    private void OpenServices(string file)
    {
        // An embedded server replaces a damaged main database, because the game has everything in it as well. A standalone server reports
        // it, so that its administrator can restore a backup.
        _database = Options.IsEmbedded ? OpenOrReplace(file) : new Database(Path.Combine(Options.StorageFolder, file), disk: Disk);
        _reports = Options.IsEmbedded ? new ReportDatabase(_database) : new ReportDatabase(OpenOrReplace("reports.db", Options.MaxReportBytes), Disk);
        _maintenance = new Maintenance(this);
        Services = [.. typeof(IService).Assembly.GetTypes()
            .Where(type => type.IsClass && type.IsAssignableTo(typeof(IService)))
            .Select(type => (IService)Activator.CreateInstance(type, BindingFlags.DoNotWrapExceptions, null, [this], null)!)];
    }

    // Replaces a damaged database with an empty one. An embedded server keeps the damaged files. A standalone one deletes them: they
    // contain reports, which must not be stored for longer than players were promised.
    private Database OpenOrReplace(string name, long? maxBytes = null)
    {
        var path = Path.Combine(Options.StorageFolder, name);
        try
        {
            return new Database(path, maxBytes);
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
            return new Database(path, maxBytes);
        }
    }

    private WebApplication Build()
    {
        var builder = WebApplication.CreateEmptyBuilder(new WebApplicationOptions());
        builder.WebHost.UseKestrelCore().ConfigureKestrel(Configure);
        builder.Services.Configure<SocketTransportOptions>(options =>
            (options.CreateBoundListenSocket, options.MaxReadBufferSize) = (_ => _socket, MaxUnreadBytes));
        if (Options.IsEmbedded)
            builder.Services.AddSingleton<IHostLifetime, EmbeddedLifetime>();
        builder.Services.Configure<HostOptions>(options => options.ShutdownTimeout = TimeSpan.FromSeconds(2));
        return builder.Build();
    }

    // Does nothing, so that the server doesn't react to signals such as Ctrl+C. The game handles them.
    private sealed class EmbeddedLifetime : IHostLifetime
    {
        public Task WaitForStartAsync(CancellationToken cancellationToken) => Task.CompletedTask;

        public Task StopAsync(CancellationToken cancellationToken) => Task.CompletedTask;
    }

    private void Configure(KestrelServerOptions kestrel)
    {
        (kestrel.AddServerHeader, kestrel.Limits.MaxConcurrentConnections) = (false, MaxConnections);
        kestrel.Limits.RequestHeadersTimeout = TimeSpan.FromSeconds(10);

        // Games close idle connections after a minute. If the server closed them first, a new request could fail.
        kestrel.Limits.KeepAliveTimeout = TimeSpan.FromSeconds(70);
        kestrel.Listen((IPEndPoint)_socket.LocalEndPoint!, listen =>
        {
            listen.Protocols = HttpProtocols.Http1;
            listen.Use(new ConnectionLimiter(Options.Proxy, MaxConnections).Guard);
            if (Options.Certificates is { } certificates)
            {
                listen.UseHttps(https =>
                {
                    (https.ServerCertificate, https.ServerCertificateChain) = (certificates.First(certificate => certificate.HasPrivateKey), certificates);

                    // With TLS 1.3, clients can change the keys of a connection any number of times without sending a request. One address could take all
                    // threads of the server in this way, and delay the requests of all others by seconds.
                    https.SslProtocols = SslProtocols.Tls12;
                });
            }
        });
    }
}
