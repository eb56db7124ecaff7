using System.Numerics;
using System.Runtime.Versioning;
using System.Security;
using System.Text;
using Microsoft.Win32;

namespace Harborside.Engine;

/// <summary>An entry in the player's settings that starts the game whenever they sign in to the computer.</summary>
/// <param name="name">Distinguishes the entry from others.</param>
/// <param name="title">The program's name for people.</param>
/// <param name="arguments">The command-line arguments.</param>
internal sealed class AutostartEntry(string name, string title, IReadOnlyList<string> arguments)
{
    private const string WindowsKey = @"Software\Microsoft\Windows\CurrentVersion\Run";

    /// <summary>Returns the entry for a data folder of the game.</summary>
    /// <param name="arguments"><inheritdoc cref="AutostartEntry" path="/param[@name='arguments']"/></param>
    public static AutostartEntry Of(string folder, IReadOnlyList<string> arguments) => new(
        $"Harborside-{Path.GetFullPath(folder).Aggregate(0u, static (sum, letter) => BitOperations.Crc32C(sum, letter)):x8}", "Harborside", arguments);

    public void Add(string program) => Try(() =>
    {
        if (OperatingSystem.IsWindows())
            AddOnWindows(program);
        else
            Write(FilePath, OperatingSystem.IsMacOS() ? DescribeForMac(program) : DescribeForLinux(program));
    });

    public void Remove() => Try(() =>
    {
        if (OperatingSystem.IsWindows())
            RemoveOnWindows();
        else if (File.Exists(FilePath))
            File.Delete(FilePath);
    });

    /// <summary>Desktops ignore the entry if the program doesn't exist any more.</summary>
    internal string DescribeForLinux(string program) => DesktopEntry.Describe(title, program, string.Join(' ', arguments.Select(DesktopEntry.Quote)));

    /// <summary>AbandonProcessGroup lets the reminder program go on after the game, which has started it, has ended.</summary>
    internal string DescribeForMac(string program)
    {
        var words = string.Concat(arguments.Prepend(program).Select(static word => $"<string>{SecurityElement.Escape(word)}</string>"));
        return $"""
            <?xml version="1.0" encoding="UTF-8"?>
            <plist version="1.0"><dict>
            <key>Label</key><string>{SecurityElement.Escape(name)}</string>
            <key>ProgramArguments</key><array>{words}</array>
            <key>RunAtLoad</key><true/>
            <key>AbandonProcessGroup</key><true/>
            </dict></plist>
            """;
    }

    private string FilePath => OperatingSystem.IsMacOS()
        ? Path.Combine(Environment.GetFolderPath(Environment.SpecialFolder.UserProfile), "Library", "LaunchAgents", $"{name}.plist")
        : Path.Combine(
            Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify), "autostart",
            $"{name}.desktop");

    private static void Write(string path, string text)
    {
        if (File.Exists(path) && File.ReadAllText(path) == text)
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);
        SafeFile.Write(path, Encoding.UTF8.GetBytes(text));
    }

    private static void Try(Action change)
    {
        try
        {
            change();
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[AutostartEntry] Can't change what starts at the next sign-in: {exception.Message}");
        }
    }

    [SupportedOSPlatform("windows")]
    private void AddOnWindows(string program)
    {
        using var key = Registry.CurrentUser.CreateSubKey(WindowsKey);
        key.SetValue(name, string.Join(' ', arguments.Prepend(program).Select(Quote)));

        // A backslash before the last quote would escape it.
        static string Quote(string word) => $"\"{word}{(word.EndsWith('\\') ? "\\" : "")}\"";
    }

    [SupportedOSPlatform("windows")]
    private void RemoveOnWindows()
    {
        using var key = Registry.CurrentUser.OpenSubKey(WindowsKey, writable: true);
        key?.DeleteValue(name, throwOnMissingValue: false);
    }
}
