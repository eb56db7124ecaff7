using System.Globalization;
using System.Net;
using System.Security.Cryptography.X509Certificates;

namespace Harborside.Server;

/// <summary>How a server runs.</summary>
public sealed record ServerOptions
{
    public const string Usage =
        "./serve [--address 0.0.0.0:8080] [--data FOLDER] [--certificate FILE] [--proxy ADDRESS] [--administrator NAME] [--today 2027-05-01]";

    public IPEndPoint Address { get; init; } = new(IPAddress.Loopback, 8080);

    /// <summary>Where everything is kept, and whoever runs the server puts his own files.</summary>
    public string DataFolder { get; init; } =
        Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData), "HarborsideServer");

    /// <summary>Where the server itself writes.</summary>
    public string StorageFolder
    {
        get => field ?? DataFolder;
        init;
    }

    /// <summary>Makes the server speak HTTPS: its own certificate, and those that vouch for it.</summary>
    public X509Certificate2Collection? Certificates { get; init; }

    /// <summary>The computer whose word counts about where requests come from, because it hands on those of others.</summary>
    public IPAddress Proxy { get; init; } = IPAddress.Loopback;

    /// <summary>The player who may name other administrators; "" for nobody new.</summary>
    public string Administrator { get; init; } = "";

    /// <summary>How much room what games report may take.</summary>
    public long MaxReportBytes { get; init; } = 256 << 20;

    /// <summary>How much of the disk one household may fill with towns in a month.</summary>
    public long MaxSaveBytesPerMonth { get; init; } = 512 << 20;

    /// <summary>
    /// How long receiving a request and waiting for its turn may take together, and how long sending the response. Games give up before.
    /// </summary>
    public TimeSpan TransferTimeout { get; init; } = TimeSpan.FromSeconds(20);

    /// <summary>The same for requests for files, such as asset packs, for which games wait longer. Sending gets extra time for large files.</summary>
    public TimeSpan FilePatience { get; init; } = TimeSpan.FromSeconds(30);

    /// <summary>What time it is.</summary>
    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Whether a game started it for itself: it serves one player, whom it signs in without a question, by his own clock.</summary>
    public bool IsEmbedded { get; init; }

    /// <summary>Hears of faults; the program's error output when nobody else does.</summary>
    public Action<Exception> Report { get; init; } = exception => Console.Error.WriteLine(exception);

    /// <summary>Null when the words make no sense.</summary>
    public static ServerOptions? Parse(ReadOnlySpan<string> words)
    {
        var options = new ServerOptions();
        while (words is [var name, var value, .. var rest])
        {
            words = rest;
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
        return words.IsEmpty ? options : null;
    }

    private static X509Certificate2Collection ReadCertificates(string file)
    {
        if (Path.GetExtension(file) is not ".pem")
            return X509CertificateLoader.LoadPkcs12CollectionFromFile(file, null);
        var certificates = new X509Certificate2Collection();
        certificates.ImportFromPemFile(file);

        // Not every system can use a key that was never in a store.
        certificates[0] = X509CertificateLoader.LoadPkcs12(X509Certificate2.CreateFromPemFile(file).Export(X509ContentType.Pkcs12), null);
        return certificates;
    }
}
