using System.Net.Sockets;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>The program that runs the server alone, as ./serve starts it.</summary>
internal static class ServerProgram
{
    public static async Task<int> Main(string[] arguments)
    {
        try
        {
            return await RunAsync(arguments);
        }
        catch (Exception exception) when (exception is SocketException or IOException or UnauthorizedAccessException or CryptographicException
            or SqliteException or UnusableDatabaseException)
        {
            Console.Error.WriteLine($"The server can't start: {exception.Message}");
            return 1;
        }
    }

    private static async Task<int> RunAsync(string[] arguments)
    {
        if (ServerOptions.Parse(arguments) is not { } options)
        {
            Console.Error.WriteLine($"Usage: {ServerOptions.Usage}");
            return 2;
        }

        // With the option --today, the server uses a copy of its data, so that nothing expires because of the wrong date.
        using var copy = options.Clock is ShiftedTimeProvider ? new TemporaryDatabase(options.DataFolder) : null;
        if (copy != null)
            options = options with { StorageFolder = copy.Folder };

        // Requests that write block their threads until the disk has finished. Others need more threads meanwhile.
        ThreadPool.SetMinThreads(64, 64);
        await using var host = new GameHost(options);
        await host.StartAsync();
        if (options.Administrator is not "" and var login)
        {
            if (host.Get<AdministrationService>().Appoint(login) is not { } player)
            {
                Console.Error.WriteLine($"{login} can't become an administrator: no player has registered with this name yet");
                return 1;
            }
            Console.WriteLine($"The login {login} belongs to the player {player}, who is an administrator now");
        }
        Console.WriteLine($"The server of Harborside answers at {host.Address} and stores its data in {Path.GetFullPath(options.StorageFolder)}");
        await host.WaitForShutdownAsync();
        return 0;
    }
}
