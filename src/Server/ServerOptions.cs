using System.Globalization;
using System.Net;
using System.Security.Cryptography.X509Certificates;

namespace Harborside.Server;

/// <summary>The settings of a server.</summary>
public sealed record ServerOptions
{
    public const string Usage =
        "./serve [--address 0.0.0.0:8080] [--data FOLDER] [--certificate FILE] [--proxy ADDRESS] [--administrator NAME] [--today 2027-05-01]";

    public IPEndPoint Address { get; init; } = new(IPAddress.Loopback, 8080);

    /// <summary>The folder with all data of the server, and with files that its administrator adds, such as settings.properties.</summary>
    public string DataFolder { get; init; } =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "HarborsideServer");

    /// <summary>The folder in which the server writes: the data folder, unless another one is set.</summary>
    public string StorageFolder
    {
        get => field ?? DataFolder;
        init;
    }

    /// <summary>The certificate of the server and those of its issuers. If it is set, the server uses HTTPS.</summary>
    public X509Certificate2Collection? Certificates { get; init; }

    /// <summary>The address of the reverse proxy. Only its requests can name the address of the caller, in X-Forwarded-For.</summary>
    public IPAddress Proxy { get; init; } = IPAddress.Loopback;

    /// <summary>The login of a player who becomes an administrator when the server starts; empty for none.</summary>
    public string Administrator { get; init; } = "";

    /// <summary>The maximum size of the database with analytics and other reports.</summary>
    public long MaxReportBytes { get; init; } = 256 << 20;

    /// <summary>How many bytes of saves one household can add to the database in a month.</summary>
    public long MaxSaveBytesPerMonth { get; init; } = 512 << 20;

    /// <summary>How long receiving a request and waiting for its turn may take together, and how long sending the response. Games give up before.</summary>
    public TimeSpan TransferTimeout { get; init; } = TimeSpan.FromSeconds(20);

    /// <summary><see cref="TransferTimeout"/> for requests for files, such as asset packs. Sending gets extra time for large files.</summary>
    public TimeSpan FileTransferTimeout { get; init; } = TimeSpan.FromSeconds(30);

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Whether the server runs inside a game. Then it has one player, who needs no password, and uses the clock of the game.</summary>
    public bool IsEmbedded { get; init; }

    /// <summary>Receives unexpected exceptions. By default they are written to the error output.</summary>
    public Action<Exception> Report { get; init; } = exception => Console.Error.WriteLine(exception);

    /// <summary>Reads the arguments of the command line. Returns null if they are invalid.</summary>
    public static ServerOptions? Parse(ReadOnlySpan<string> arguments)
    {
        var options = new ServerOptions();
        while (arguments is [var name, var value, .. var rest])
        {
            arguments = rest;
            switch (name)
            {
                case "--address" when IPEndPoint.TryParse(value, out var address):
                    options = options with { Address = address };
                    break;
                case "--data":
                    options = options with { DataFolder = value };
                    break;
                case "--certificate" when File.Exists(value):
                    options = options with { Certificates = ReadCertificates(value) };
                    break;
                case "--proxy" when IPAddress.TryParse(value, out var proxy):
                    options = options with { Proxy = Caller.Normalize(proxy) };
                    break;
                case "--administrator":
                    options = options with { Administrator = value };
                    break;
                case "--today" when DateOnly.TryParseExact(value, "yyyy-MM-dd", CultureInfo.InvariantCulture, 0, out var today):
                    options = options with { Clock = new ShiftedTimeProvider(today) };
                    break;
                default:
                    return null;
            }
        }
        return arguments.IsEmpty ? options : null;
    }

    private static X509Certificate2Collection ReadCertificates(string file)
    {
        if (Path.GetExtension(file) is not ".pem")
            return X509CertificateLoader.LoadPkcs12CollectionFromFile(file, null);
        var certificates = new X509Certificate2Collection();
        certificates.ImportFromPemFile(file);

        // Some systems can't use a key directly from a .pem file, so it is converted to the format of .pfx files.
        certificates[0] = X509CertificateLoader.LoadPkcs12(X509Certificate2.CreateFromPemFile(file).Export(X509ContentType.Pkcs12), null);
        return certificates;
    }
}
