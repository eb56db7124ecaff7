using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;

namespace Harborside.Engine;

/// <summary>Reserves a data folder for one running game. A second start brings the window of the first game to the front instead.</summary>
public sealed class DataFolderLock : IDisposable
{
    private const int Attempts = 5;
    private const int ResponseMilliseconds = 1000;
    private const int MaxMessageBytes = 2000;

    // Error codes of a file that another process has locked: Linux, macOS, Windows.
    private static readonly int[] LockedCodes = [11, 35, unchecked((int)0x80070020)];

    private readonly FileStream? _file;
    private readonly CancellationTokenSource _releasing = new();
    private readonly Task _listening;

    private DataFolderLock(FileStream? file, string pipeName)
    {
        _file = file;
        _listening = ListenForSecondStarts(pipeName);
    }

    /// <summary>
    /// Called on another thread when the game is started again with this folder. Receives the message of that start, brings this game to
    /// the front, and returns false if the game doesn't respond.
    /// </summary>
    public Func<string, bool>? SecondStart { get; set; }

    /// <summary>
    /// Reserves the folder for this process. Returns null if a running game has it: that game receives the message and comes to the front.
    /// </summary>
    /// <exception cref="FileLockedException">A running game has the folder and doesn't respond.</exception>
    public static DataFolderLock? TryAcquire(string folder, string message = "")
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                var file = Lock(folder);
                return new DataFolderLock(file, GetPipeName(folder));
            }
            catch (IOException exception) when (LockedCodes.Contains(exception.HResult))
            {
                if (RequestActivation(GetPipeName(folder), message))
                    return null;
                // A game that is quitting doesn't respond any more, but its last save may take a moment.
                if (attempt == Attempts)
                    throw new FileLockedException(folder, exception);
            }
        }
    }

    public void Dispose()
    {
        _releasing.Cancel();
        _listening.Wait();
        _file?.Dispose();
    }

    private static FileStream? Lock(string folder)
    {
        try
        {
            Directory.CreateDirectory(folder);
            return new FileStream(Path.Combine(folder, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (Exception exception) when (!LockedCodes.Contains(exception.HResult))
        {
            // If the folder can't be written to, it needs no lock. The player is told when the first save fails.
            Log.Warning($"[DataFolderLock] Can't lock '{folder}': {exception.Message}");
            return null;
        }
    }

    // The name only depends on the folder itself, not on links in the path, nor on its case on Windows.
    private static string GetPipeName(string folder)
    {
        var path = Resolve(Path.GetFullPath(folder));
        var id = SHA256.HashData(Encoding.UTF8.GetBytes(OperatingSystem.IsWindows() ? path.ToUpperInvariant() : path));
        return "Harborside-" + Convert.ToHexString(id, 0, 8);

        static string Resolve(string path)
        {
            if (Path.GetDirectoryName(path) is not { } parent || !Directory.Exists(path))
                return path;
            var place = Path.Combine(Resolve(parent), Path.GetFileName(path));
            return Directory.ResolveLinkTarget(place, returnFinalTarget: true) is { } target ? Resolve(target.FullName) : place;
        }
    }

    private static bool RequestActivation(string pipeName, string message)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(
                ".", pipeName, PipeDirection.InOut, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            pipe.Connect(ResponseMilliseconds);
            // The connection may still be lost after this. Only the byte that the game sends back proves that it has received the message. On
            // Windows, writing also waits until the game reads, and a game that hangs never does.
            using var timeout = new CancellationTokenSource(ResponseMilliseconds);
            pipe.WriteAsync(Encoding.UTF8.GetBytes($"{message}\n"), timeout.Token).AsTask().Wait();
            return pipe.ReadAsync(new byte[1], timeout.Token).AsTask().Result == 1;
        }
        catch (Exception exception) when (exception is TimeoutException or IOException or UnauthorizedAccessException or AggregateException)
        {
            return false;
        }
    }

    // A message is one line of text, and the response is one byte.
    private async Task ListenForSecondStarts(string pipeName)
    {
        try
        {
            while (true)
            {
                await using var pipe = new NamedPipeServerStream(
                    pipeName, PipeDirection.InOut, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                await pipe.WaitForConnectionAsync(_releasing.Token).ConfigureAwait(false);
                await Respond(pipe).ConfigureAwait(false);
            }
        }
        catch (OperationCanceledException) when (_releasing.IsCancellationRequested)
        {
        }
        catch (Exception exception)
        {
            Log.Warning($"[DataFolderLock] Further starts with this folder can't reach this game: {exception.Message}");
        }
    }

    private async Task Respond(Stream pipe)
    {
        try
        {
            using var timeout = CancellationTokenSource.CreateLinkedTokenSource(_releasing.Token);
            timeout.CancelAfter(ResponseMilliseconds);
            var message = new byte[MaxMessageBytes];
            var length = 0;
            while (length < message.Length && !message.AsSpan(0, length).EndsWith("\n"u8))
            {
                var read = await pipe.ReadAsync(message.AsMemory(length), timeout.Token).ConfigureAwait(false);
                if (read == 0)
                    return;
                length += read;
            }
            if (SecondStart?.Invoke(Encoding.UTF8.GetString(message, 0, length).TrimEnd()) ?? true)
                pipe.WriteByte(1);
        }
        catch (Exception exception) when (exception is IOException or OperationCanceledException && !_releasing.IsCancellationRequested)
        {
            // The second start has stopped waiting. It tries again if it still needs to.
        }
    }
}
