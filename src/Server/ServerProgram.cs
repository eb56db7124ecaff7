using System.Net.Sockets;
using System.Security.Cryptography;
using Microsoft.Data.Sqlite;

namespace Harborside.Server;

/// <summary>The server alone, as ./serve starts it.</summary>
internal static class ServerProgram
{
    public static async Task<int> Main(string[] words)
    {
        try
        {
            return await RunAsync(words);
        }
        catch (Exception exception) when (exception is SocketException or IOException or UnauthorizedAccessException or CryptographicException
            or SqliteException or UnusableDatabaseException)
        {
            Console.Error.WriteLine($"The server can't start: {exception.Message}");
            return 1;
        }
    }

    private static async Task<int> RunAsync(string[] words)
    {
        if (ServerOptions.Parse(words) is not { } options)
        {
            Console.Error.WriteLine($"Usage: {ServerOptions.Usage}");
            return 2;
        }

        // No clock that is wrong on purpose changes what players have.
        using var copy = options.Clock is ShiftedTimeProvider ? new TemporaryDatabase(options.DataFolder) : null;
        if (copy != null)
            options = options with { StorageFolder = copy.Folder };

        // Whoever writes waits for the disk on his thread. Those who only read need others.
        ThreadPool.SetMinThreads(64, 64);
        await using var host = new GameHost(options);
        await host.StartAsync();
        if (options.Administrator is not "" and var login)
        {
            if (host.Get<AdministrationService>().Appoint(login) is not { } player)
            {
                Console.Error.WriteLine($"Nobody has registered as {login} yet: only then can he become an administrator");
                return 1;
            }
            Console.WriteLine($"Whoever signs in as {login} plays as {player}, who is an administrator now");
        }
        Console.WriteLine($"Harborside answers at {host.Address} and keeps its data in {Path.GetFullPath(options.StorageFolder)}");
        await host.WaitForShutdownAsync();
        return 0;
    }
}
