using System.Globalization;
using System.Net;

namespace Harborside.Server;

/// <summary>The settings of a server.</summary>
public sealed record ServerOptions
{
    public const string Usage = "./serve [--address 127.0.0.1:8080] [--data FOLDER] [--today 2027-05-01]";

    private const int DefaultPort = 8080;

    /// <summary>By default, all computers in the network can reach the server.</summary>
    public IPEndPoint Address { get; init; } = new(IPAddress.Any, DefaultPort);

    /// <summary>The folder with the database, and with files for the server that its operator adds, such as settings.properties.</summary>
    public string DataFolder { get; init; } = Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.DoNotVerify), "HarborsideServer");

    public TimeProvider Clock { get; init; } = TimeProvider.System;

    /// <summary>Whether the server runs inside a game. Then it has one player, who needs no password, and neighbours. It uses the clock of the game.</summary>
    public bool IsEmbedded { get; init; }

    /// <summary>Whether the server limits the requests of each address. An embedded server never does.</summary>
    public bool HasRateLimits { get; init; } = true;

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
                    // Without a port, the system would choose another one at each start, and no player would find the server again.
                    options = options with { Address = address.Port == 0 ? new(address.Address, DefaultPort) : address };
                    break;
                case "--data":
                    options = options with { DataFolder = Path.GetFullPath(value) };
                    break;

                // With new data, so that nothing of the players expires because of the wrong date.
                case "--today" when DateOnly.TryParseExact(value, "yyyy-MM-dd", CultureInfo.InvariantCulture, 0, out var today):
                    options = options with { Clock = new ShiftedTimeProvider(today), DataFolder = Directory.CreateTempSubdirectory("harborside-").FullName };
                    break;
                default:
                    return null;
            }
        }
        return arguments.IsEmpty ? options : null;
    }
}
