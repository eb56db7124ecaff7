using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;

namespace Harborside.Engine;

/// <summary>Keeps a data folder for one running game at a time. A second start brings the first game forward instead.</summary>
public sealed class DataFolderLock : IDisposable
{
    private const int Attempts = 10;
    private const int MillisecondsToAnswer = 1000;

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

    /// <summary>Somebody started the game again on this folder and expects to see this one. Raised on another thread.</summary>
    public event Action? SecondStart;

    /// <summary>Takes the folder for this process, or gives null when a running game has it. That one is asked to come forward.</summary>
    /// <exception cref="IOException">A running game has the folder and doesn't answer.</exception>
    public static DataFolderLock? Take(string folder)
    {
        var id = SHA256.HashData(Encoding.UTF8.GetBytes(Path.GetFullPath(folder)));
        var pipeName = "Harborside-" + Convert.ToHexString(id, 0, 8);
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                return new DataFolderLock(Lock(folder), pipeName);
            }
            catch (IOException exception) when (HeldCodes.Contains(exception.HResult))
            {
                if (AskToComeForward(pipeName))
                    return null;
                // A game that is just quitting no longer answers; its last save may take a moment.
                if (attempt == Attempts)
                    throw;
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

    private static bool AskToComeForward(string pipeName)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(
                ".", pipeName, PipeDirection.In, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
            pipe.Connect(MillisecondsToAnswer);
            // A connection may still be lost between two answers; only a byte tells that somebody heard.
            var answer = pipe.ReadAsync(new byte[1]).AsTask();
            return answer.Wait(MillisecondsToAnswer) && answer.Result == 1;
        }
        catch (Exception exception) when (exception is TimeoutException or IOException or UnauthorizedAccessException or AggregateException)
        {
            return false;
        }
    }

    // To connect is the whole message, and one byte the whole answer.
    private async Task ListenForSecondStarts(string pipeName)
    {
        try
        {
            while (true)
            {
                await using var pipe = new NamedPipeServerStream(
                    pipeName, PipeDirection.Out, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                await pipe.WaitForConnectionAsync(_releasing.Token).ConfigureAwait(false);
                if (TryAnswer(pipe))
                    SecondStart?.Invoke();
            }
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception exception)
        {
            Log.Warning($"[DataFolderLock] Can't hear of a second start any more: {exception.Message}");
        }
    }

    private static bool TryAnswer(Stream pipe)
    {
        try
        {
            pipe.WriteByte(1);
            return true;
        }
        catch (IOException)
        {
            // Whoever asked gave up waiting, and asks again if it still matters.
            return false;
        }
    }
}
