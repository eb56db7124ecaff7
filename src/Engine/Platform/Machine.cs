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

/// <summary>Facts about the computer that the game runs on, and control over the memory that it takes.</summary>
public static partial class Machine
{
    // Options of the C library's allocator: M_TRIM_THRESHOLD and M_MMAP_MAX, with the values that the game uses normally.
    private const int TrimThreshold = -1;
    private const int MaxMappings = -4;
    private const int DefaultTrimThreshold = 1 << 25;
    private const int DefaultMaxMappings = ushort.MaxValue;

    private const int PageSize = 4096;

    // More threads don't clear memory faster.
    private const int PrefaultThreads = 4;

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
    public static unsafe string Language
    {
        get
        {
            using var locales = SDL_GetPreferredLocales();
            return locales is { Count: > 0 } ? Marshal.PtrToStringUTF8((nint)locales[0].language) ?? "" : "";
        }
    }

    /// <summary>
    /// Prepares a large block of memory on other threads, for textures of software renderers, which keep these in main memory. The system
    /// clears each page when it is first written to; on the main thread, that would take a third of the time in which a full town opens.
    /// </summary>
    internal static unsafe Task PrefaultMemory(long bytes)
    {
        // Other systems wouldn't keep the block.
        if (!OperatingSystem.IsLinux())
            return Task.CompletedTask;
        var block = nint.Zero;
        UsePrefaultedMemory(() => block = (nint)NativeMemory.Alloc((nuint)bytes));
        // Keeps the block in the program after it has been freed.
        SetMemory(TrimThreshold, int.MaxValue);
        var part = bytes / PrefaultThreads;
        return Task.WhenAll(Enumerable.Range(0, PrefaultThreads).Select(index => Task.Run(() => Touch(block + (nint)(index * part), part))))
            .ContinueWith(_ => NativeMemory.Free((void*)block), TaskScheduler.Default);
    }

    /// <summary>Lets large allocations use memory that the program already has.</summary>
    internal static void UsePrefaultedMemory(Action allocate)
    {
        SetMemory(MaxMappings, 0);
        allocate();
        SetMemory(MaxMappings, DefaultMaxMappings);
        SetMemory(TrimThreshold, DefaultTrimThreshold);
    }

    /// <summary>Returns free memory to the system, also between blocks that are in use, where replaced textures leave much of it.</summary>
    internal static void ReturnMemory()
    {
        SetMemory(TrimThreshold, DefaultTrimThreshold);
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

    private static unsafe void Touch(nint block, long bytes)
    {
        for (var offset = 0L; offset < bytes; offset += PageSize)
            ((byte*)block)[offset] = 0;
    }

    private static void SetMemory(int option, int value)
    {
        if (!OperatingSystem.IsLinux())
            return;
        try
        {
            _ = mallopt(option, value);
        }
        catch (EntryPointNotFoundException)
        {
            // Other C libraries don't have this function.
        }
    }

    [LibraryImport("libc")]
    private static partial int gethostuuid(byte[] id, nint[] longestWait);

    [LibraryImport("libc")]
    private static partial int mallopt(int name, int value);

    [LibraryImport("libc")]
    private static partial int malloc_trim(nint spare);
}
