using System.Runtime.InteropServices;
using Microsoft.Win32;
using SkiaSharp;
using static SDL.SDL3;

namespace Harborside.Engine;

public enum DeviceType
{
    Unknown = 0,
    Handheld = 1,
    Console = 2,
    Desktop = 3,
}

/// <summary>Facts about the computer that the game runs on.</summary>
public static partial class Machine
{
    public static DeviceType Type => DeviceType.Desktop;

    public static string Model => OperatingSystem.IsMacOS() ? "Mac" : "PC";

    /// <summary>"Windows", "Linux" or "macOS".</summary>
    public static string Platform => SDL_GetPlatform() ?? "";

    /// <summary>Name and version of the operating system.</summary>
    public static string System => RuntimeInformation.OSDescription;

    /// <summary>
    /// A unique id of this computer, which doesn't depend on its name. The system keeps it secret, so only pass on a checksum of it.
    /// </summary>
    public static string Id => ReadId() is { Length: > 0 } id ? id : Environment.MachineName;

    public static string Processor => $"{RuntimeInformation.OSArchitecture}, {Environment.ProcessorCount} cores";

    /// <summary>Whether text can be drawn, with the fonts that come with the game or with others.</summary>
    public static bool HasFonts =>
        Directory.Exists(Path.Combine(AppContext.BaseDirectory, "fonts")) || SKFontManager.Default.FontFamilyCount > 0;

    /// <summary>The file that starts this program; null if it was started with the command "dotnet".</summary>
    public static string? Program =>
        Environment.ProcessPath is { } program && Path.GetFileNameWithoutExtension(program) != "dotnet" ? program : null;

    /// <summary>In megabytes.</summary>
    public static int Memory => SDL_GetSystemRAM();

    /// <summary>Whether all running programs together have nearly used up the memory, according to the last garbage collection.</summary>
    public static bool IsMemoryShort => GC.GetGCMemoryInfo() is { Index: > 0 } info && info.MemoryLoadBytes >= info.HighMemoryLoadThresholdBytes;

    /// <summary>The player's preferred language, as a code of two or three letters; empty if the system doesn't tell.</summary>
    public static string Language => GetPreferredLocale().Language;

    /// <summary>The country of the preferred language, as a code of two letters; empty if the system doesn't tell.</summary>
    public static string Country => GetPreferredLocale().Country;

    /// <summary>Returns free memory to the system, also between blocks that are in use, where replaced textures leave much of it.</summary>
    internal static void ReturnMemory()
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = malloc_trim(0);
        }
        catch (EntryPointNotFoundException)
        {
            // Other C libraries don't have this function.
        }
    }

    private static unsafe (string Language, string Country) GetPreferredLocale()
    {
        using var locales = SDL_GetPreferredLocales();
        return locales is { Count: > 0 }
            ? (Marshal.PtrToStringUTF8((nint)locales[0].language) ?? "", Marshal.PtrToStringUTF8((nint)locales[0].country) ?? "")
            : ("", "");
    }

    private static string? ReadId()
    {
        const string linuxId = "/etc/machine-id";
        if (OperatingSystem.IsWindows())
            return Registry.GetValue(@"HKEY_LOCAL_MACHINE\SOFTWARE\Microsoft\Cryptography", "MachineGuid", null)?.ToString();
        if (!OperatingSystem.IsMacOS())
            return File.Exists(linuxId) ? File.ReadAllText(linuxId).Trim() : null;
        var id = new byte[16];
        return gethostuuid(id, new nint[2]) == 0 ? Convert.ToHexString(id) : null;
    }

    [LibraryImport("libc")]
    private static partial int gethostuuid(byte[] id, nint[] longestWait);

    [LibraryImport("libc")]
    private static partial int malloc_trim(nint spare);
}
