using System.ComponentModel;
using System.Diagnostics;
using SkiaSharp;

namespace Harborside.Engine;

/// <summary>
/// The program that shows notifications while the game is closed. It starts when the game ends, and whenever the player signs in. It runs
/// from a <see cref="ReminderCopy"/>, so that the game's own files can be replaced or deleted.
/// </summary>
/// <param name="folder">The game's data folder. Each has its own reminder program.</param>
/// <param name="arguments">The command line that starts the game with this folder.</param>
public sealed class ReminderProgram(string folder, IReadOnlyList<string> arguments)
{
    /// <summary>With this option, the game only starts the reminder program. Used when the player signs in.</summary>
    public const string Option = "--remind";

    private const int IconSize = 96;

    private readonly string _folder = Path.GetFullPath(folder);
    private readonly AutostartEntry _entry = AutostartEntry.Of(folder, [Option, .. arguments]);
    private bool _isExpected;

    internal NotificationSchedule Schedule { get; } = new(folder);

    /// <summary>Starts the program if notifications are scheduled. Call it when the game has ended.</summary>
    public void StartIfNeeded()
    {
        if (_isExpected)
            Start();
    }

    public void Start()
    {
        if (Machine.Program is { } game && File.Exists(game))
            Start(game, AppContext.BaseDirectory);
    }

    /// <param name="game">The program that starts when a notification is clicked.</param>
    /// <param name="gameFolder">The folder in which the game is installed.</param>
    internal void Start(string game, string gameFolder)
    {
        try
        {
            // Separate streams, because a program that reads the game's output would wait for this one, too. A separate working directory,
            // because Windows locks that of a running program.
            using var process = Process.Start(new ProcessStartInfo(ReminderCopy.Create(gameFolder, _folder), [_folder, game, .. arguments])
            {
                WorkingDirectory = _folder,
                RedirectStandardInput = true,
                RedirectStandardOutput = true,
                RedirectStandardError = true,
            });
        }
        catch (Exception exception)
            when (exception is IOException or UnauthorizedAccessException or Win32Exception or BadImageFormatException)
        {
            Log.Warning($"[ReminderProgram] Can't start, so the closed game shows no notifications: {exception.Message}");
        }
    }

    /// <summary>Lets the program start when the game ends, and at the next sign-in.</summary>
    internal void Enable()
    {
        if (Machine.Program is not { } game)
            return;
        _entry.Add(game);
        _isExpected = true;
    }

    internal void Cancel()
    {
        _isExpected = false;
        Schedule.Clear();

        // macOS tells the player about each new entry, so it isn't removed only to be added again soon. The reminder program removes it when
        // nothing is due any more.
        if (!OperatingSystem.IsMacOS())
            _entry.Remove();
    }

    /// <param name="notifications">All notifications to show.</param>
    /// <param name="icon">The picture beside every text, as an encoded picture of any size.</param>
    internal void Write(IReadOnlyList<ScheduledNotification> notifications, byte[]? icon)
    {
        using var original = icon == null ? null : ImageDecoder.Decode(icon);
        using var picture = original?.Resize(new SKSizeI(IconSize, IconSize), new SKSamplingOptions(SKCubicResampler.Mitchell));
        using var file = picture?.Encode(SKEncodedImageFormat.Png, quality: 100);
        Schedule.Write(notifications, file == null ? default : file.Span);
    }
}
