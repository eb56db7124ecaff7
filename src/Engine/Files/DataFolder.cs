using System.IO.Pipes;
using System.Security.Cryptography;
using System.Text;

namespace Harborside.Engine;

/// <summary>The folder that holds all that a player has. One running game at a time uses it.</summary>
public sealed class DataFolder : IDisposable
{
    private const int Attempts = 10;
    private const int MillisecondsToAnswer = 1000;

    // A file that somebody holds: Linux, macOS, Windows.
    private static readonly int[] HeldCodes = [11, 35, unchecked((int)0x80070020)];

    private readonly FileStream? _lock;
    private readonly CancellationTokenSource _closing = new();

    private DataFolder(string path, FileStream? fileLock)
    {
        Path = path;
        _lock = fileLock;
        _ = ListenForSecondStarts();
    }

    /// <summary>Somebody started the game again on this folder and expects to see this one. Raised on another thread.</summary>
    public event Action? SecondStart;

    /// <summary>Where the system keeps such folders for this player.</summary>
    public static string DefaultPath => System.IO.Path.Combine(
        Environment.GetFolderPath(Environment.SpecialFolder.LocalApplicationData, Environment.SpecialFolderOption.Create), "Harborside");

    public string Path { get; }

    /// <summary>Takes the folder for this process, or gives null when a running game has it; that one was then asked to come forward.</summary>
    public static DataFolder? Open(string path)
    {
        path = System.IO.Path.GetFullPath(path);
        for (var attempt = 1; ; attempt++)
        {
            try
            {
                return new DataFolder(path, Lock(path));
            }
            catch (IOException exception) when (HeldCodes.Contains(exception.HResult))
            {
                if (AskToComeForward(path))
                    return null;
                // A game that is just quitting no longer answers; its last save may take a moment.
                if (attempt == Attempts)
                    throw;
            }
        }
    }

    public void Dispose()
    {
        _closing.Cancel();
        _lock?.Dispose();
    }

    private static FileStream? Lock(string path)
    {
        try
        {
            Directory.CreateDirectory(path);
            return new FileStream(System.IO.Path.Combine(path, "lock"), FileMode.OpenOrCreate, FileAccess.ReadWrite, FileShare.None);
        }
        catch (Exception exception) when (exception is UnauthorizedAccessException || SafeFile.IsDiskFull(exception))
        {
            // Nobody can write here, so nobody needs to be kept out. The player hears of it from the first save.
            Log.Warning($"[DataFolder] Can't lock '{path}': {exception.Message}");
            return null;
        }
    }

    private static bool AskToComeForward(string path)
    {
        try
        {
            using var pipe = new NamedPipeClientStream(".", PipeName(path), PipeDirection.Out, PipeOptions.CurrentUserOnly);
            pipe.Connect(MillisecondsToAnswer);
            return true;
        }
        catch (Exception exception) when (exception is TimeoutException or IOException or UnauthorizedAccessException)
        {
            return false;
        }
    }

    private static string PipeName(string path) => "Harborside-" + Convert.ToHexString(SHA256.HashData(Encoding.UTF8.GetBytes(path)), 0, 8);

    // To connect is the whole message.
    private async Task ListenForSecondStarts()
    {
        try
        {
            while (true)
            {
                await using var pipe = new NamedPipeServerStream(
                    PipeName(Path), PipeDirection.In, 1, PipeTransmissionMode.Byte, PipeOptions.Asynchronous | PipeOptions.CurrentUserOnly);
                await pipe.WaitForConnectionAsync(_closing.Token).ConfigureAwait(false);
                SecondStart?.Invoke();
            }
        }
        catch (OperationCanceledException)
        {
        }
        catch (Exception exception)
        {
            Log.Warning($"[DataFolder] Can't hear of a second start any more: {exception.Message}");
        }
    }
}
