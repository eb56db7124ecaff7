using System.Runtime.Versioning;
using System.Text;
using Microsoft.Win32;
using SkiaSharp;

namespace Harborside.Engine;

/// <summary>
/// Registers this program for the links of a scheme, in the player's own settings. Existing entries are kept if they are correct, or if the
/// player has chosen another program.
/// </summary>
/// <param name="name">The scheme, without the colon.</param>
/// <param name="title">The program's name for people.</param>
/// <param name="icon">Its icon, as an encoded picture. Some Linux desktops only show an icon if it is registered.</param>
public sealed class UrlSchemeRegistration(string name, string title, byte[] icon)
{
    private const string Defaults = "[Default Applications]";

    public void Claim()
    {
        if (Machine.Program is not { } program)
            return;
        try
        {
            if (OperatingSystem.IsWindows())
            {
                ClaimOnWindows(program);
            }
            else if (OperatingSystem.IsLinux())
            {
                ClaimOnLinux(
                    program, Application.UserFolder,
                    Environment.GetFolderPath(Environment.SpecialFolder.ApplicationData, Environment.SpecialFolderOption.DoNotVerify));
            }
        }
        catch (Exception exception) when (exception is IOException or UnauthorizedAccessException)
        {
            Log.Warning($"[LinkScheme] The system can't open links with this program: {exception.Message}");
        }
    }

    /// <param name="program">The program that opens the links.</param>
    /// <param name="dataFolder">The folder in which the player's programs are described.</param>
    /// <param name="settingsFolder">The folder with the settings that say which of them opens what.</param>
    internal void ClaimOnLinux(string program, string dataFolder, string settingsFolder)
    {
        var type = $"x-scheme-handler/{name}";
        var iconPath = Path.Combine(dataFolder, "icons", $"{name}.png");
        if (!File.Exists(iconPath))
        {
            using var picture = ImageDecoder.Decode(icon)!;
            using var file = picture.Encode(SKEncodedImageFormat.Png, quality: 100);
            Directory.CreateDirectory(Path.GetDirectoryName(iconPath)!);
            SafeFile.Write(iconPath, file.Span);
        }
        Write(
            Path.Combine(dataFolder, "applications", $"{name}.desktop"),
            _ => DesktopEntry.Describe(title, program, "%u", $"Icon={iconPath}\nMimeType={type};\n"));
        Write(Path.Combine(settingsFolder, "mimeapps.list"), old =>
        {
            var lines = old.Split('\n').ToList();
            var start = lines.FindIndex(static line => line.Trim() == Defaults) + 1;
            if (start == 0)
                return $"{old}{(old is "" || old.EndsWith('\n') ? "" : "\n")}{Defaults}\n{type}={name}.desktop\n";
            if (!lines.Skip(start).TakeWhile(static line => !line.StartsWith('[')).Any(line => line.StartsWith($"{type}=", StringComparison.Ordinal)))
                lines.Insert(start, $"{type}={name}.desktop");
            return string.Join('\n', lines);
        });
    }

    private static void Write(string path, Func<string, string> change)
    {
        var exists = File.Exists(path);
        var old = exists ? File.ReadAllText(path) : "";
        if (change(old) is var text && text == old)
            return;
        Directory.CreateDirectory(Path.GetDirectoryName(path)!);

        // Some players keep their settings elsewhere, with only a link to them in this folder.
        var target = exists ? File.ResolveLinkTarget(path, returnFinalTarget: true)?.FullName : null;
        SafeFile.Write(target ?? path, Encoding.UTF8.GetBytes(text));
    }

    [SupportedOSPlatform("windows")]
    private void ClaimOnWindows(string program)
    {
        var (key, command) = ($@"HKEY_CURRENT_USER\Software\Classes\{name}", $"\"{program}\" \"%1\"");
        if (Registry.GetValue($@"{key}\shell\open\command", null, null) is string known && known == command)
            return;
        Registry.SetValue(key, null, $"URL:{title}");
        Registry.SetValue(key, "URL Protocol", "");
        Registry.SetValue($@"{key}\shell\open\command", null, command);
    }
}
