using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;

namespace Harborside.Engine;

/// <summary>Keeps a data folder for one running game at a time. A second start brings the first game forward instead.</summary>
public sealed class DataFolderLock : IDisposable
{
    private const int Attempts = 5;
    private const int MillisecondsToAnswer = 1000;
    private const int LongestMessage = 2000;

    // A file that somebody holds: Linux, macOS, Windows.
    private static readonly int[] HeldCodes = [11, 35, unchecked((int)0x80070020)];

    private readonly FileStream? _file;
    private readonly CancellationTokenSource _releasing = new();
    private readonly Task _listening;

    private DataFolderLock(FileStream? file, string pipeName)
    {
        _file = file;
        _listening = ListenForSecondStarts(pipeName);
    }

    /// <summary>
    /// Somebody started the game again on this folder, perhaps with a message, and expects to see this one. Called on another thread; false
    /// when the game doesn't react.
    /// </summary>
    public Func<string, bool>? SecondStart { get; set; }

    /// <summary>Takes the folder for this process, or gives null when a running game has it. That one hears the message and comes forward.</summary>
    /// <exception cref="FileLockedException">A running game has the folder and doesn't answer.</exception>
    public static DataFolderLock? Take(string folder, string message = "")
    {
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                var file = Lock(folder);
                return new DataFolderLock(file, GetPipeName(folder));
            }
            catch (IOException exception) when (HeldCodes.Contains(exception.HResult))
            {
                if (AskToComeForward(GetPipeName(folder), message))
                    return null;
                // A game that is just quitting no longer answers; its last save may take a moment.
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
        catch (Exception exception) when (!HeldCodes.Contains(exception.HResult))
        {
            // Where nobody can write, nobody needs to be kept out. The player hears of it from the first save.
            Log.Warning($"[DataFolderLock] Can't lock '{folder}': {exception.Message}");
            return null;
        }
    }

    // The folder counts, not the way on which it was reached.
    private static string GetPipeName(string folder)
    {
        var id = SHA256.HashData(Encoding.UTF8.GetBytes(Resolve(Path.GetFullPath(folder))));
        return "Harborside-" + Convert.ToHexString(id, 0, 8);

        static string Resolve(string path)
        {
            if (Path.GetDirectoryName(path) is not { } parent || !Directory.Exists(path))
                return path;
            var place = Path.Combine(Resolve(parent), Path.GetFileName(path));
            return Directory.ResolveLinkTarget(place, returnFinalTarget: true) is { } target ? Resolve(target.FullName) : place;
        }
    }

    private static bool AskToComeForward(string pipeName, string message)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(
                ".", pipeName, PipeDirection.InOut, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            pipe.Connect(MillisecondsToAnswer);
            pipe.Write(Encoding.UTF8.GetBytes($"{message}\n"));
            // A connection may still be lost between two answers; only a byte tells that somebody heard.
            var answer = pipe.ReadAsync(new byte[1]).AsTask();
            return answer.Wait(MillisecondsToAnswer) && answer.Result == 1;
        }
        catch (Exception exception) when (exception is TimeoutException or IOException or UnauthorizedAccessException or AggregateException)
        {
            return false;
        }
    }

    // A line is the whole message, and one byte the whole answer.
    private async Task ListenForSecondStarts(string pipeName)
    {
        try
        {
            while (true)
            {
                await using var pipe = new NamedPipeServerStream(
                    pipeName, PipeDirection.InOut, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                await pipe.WaitForConnectionAsync(_releasing.Token).ConfigureAwait(false);
                await Answer(pipe).ConfigureAwait(false);
            }
        }
        catch (OperationCanceledException) when (_releasing.IsCancellationRequested)
        {
        }
        catch (Exception exception)
        {
            Log.Warning($"[DataFolderLock] Can't hear of a second start any more: {exception.Message}");
        }
    }

    private async Task Answer(Stream pipe)
    {
        try
        {
            using var patience = CancellationTokenSource.CreateLinkedTokenSource(_releasing.Token);
            patience.CancelAfter(MillisecondsToAnswer);
            var message = new byte[LongestMessage];
            var length = 0;
            while (length < message.Length && !message.AsSpan(0, length).EndsWith("\n"u8))
            {
                var read = await pipe.ReadAsync(message.AsMemory(length), patience.Token).ConfigureAwait(false);
                if (read == 0)
                    return;
                length += read;
            }
            if (SecondStart?.Invoke(Encoding.UTF8.GetString(message, 0, length).TrimEnd()) ?? true)
                pipe.WriteByte(1);
        }
        catch (Exception exception) when (exception is IOException or OperationCanceledException && !_releasing.IsCancellationRequested)
        {
            // Whoever asked gave up waiting, and asks again if it still matters.
        }
    }
}
