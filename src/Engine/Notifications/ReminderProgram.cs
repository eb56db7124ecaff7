using System.ComponentModel;
using System.Diagnostics;
using SkiaSharp;

namespace Harborside.Engine;

/// <summary>
/// Reminds the player while the game is closed: a small program that begins when the game ends and whenever the player signs in. It runs from a
/// <see cref="ReminderCopy"/>, so nobody finds the game in use who replaces or deletes it.
/// </summary>
/// <param name="folder">Where the game keeps everything. Each folder has a program of its own.</param>
/// <param name="arguments">What starts the game on this folder.</param>
public sealed class ReminderProgram(string folder, IReadOnlyList<string> arguments)
{
    /// <summary>What the game is told at a sign-in: to start this program, and nothing else.</summary>
    public const string Option = "--remind";

    private const int IconSize = 96;

    private readonly string _folder = Path.GetFullPath(folder);
    private readonly SignInEntry _entry = SignInEntry.Of(folder, [Option, .. arguments]);
    private bool _isExpected;

    internal NotificationSchedule Schedule { get; } = new(folder);

    /// <summary>To be called when the game has ended.</summary>
    public void TakeOver()
    {
        if (_isExpected)
            Start();
    }

    public void Start()
    {
        if (Machine.Program is { } game && File.Exists(game))
            Start(game, AppContext.BaseDirectory);
    }

    /// <param name="game">The program that a click starts.</param>
    /// <param name="gameFolder">Where its files lie.</param>
    internal void Start(string game, string gameFolder)
    {
        try
        {
            // Whoever reads what the game says needn't wait for this one. Windows keeps the folder in which a program works.
            using var process = Process.Start(new ProcessStartInfo(ReminderCopy.Make(gameFolder, _folder), [_folder, game, .. arguments])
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

    /// <summary>Sees that it begins when the game ends, and at the next sign-in.</summary>
    internal void Expect()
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
        _entry.Remove();
    }

    /// <param name="notifications">All that the player is to be told.</param>
    /// <param name="icon">What stands beside every text: a picture file of any size.</param>
    internal void Write(IReadOnlyList<ScheduledNotification> notifications, byte[]? icon)
    {
        using var original = icon == null ? null : PictureFile.Decode(icon);
        using var picture = original?.Resize(new SKSizeI(IconSize, IconSize), new SKSamplingOptions(SKCubicResampler.Mitchell));
        using var file = picture?.Encode(SKEncodedImageFormat.Png, quality: 100);
        Schedule.Write(notifications, file == null ? default : file.Span);
    }
}
